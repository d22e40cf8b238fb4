// Imports run one way, down the list of layers: a folder may import itself and what stands before it.
const layers = [
  'geometry|model|libraries',
  'lines',
  'nodes',
  'canvas',
  'views',
  'workspace|codegen|style|templates|site|guides|icons',
]
const leaves =
  '^src/(shell/(bus|storage|keys|merge|settings|config|ids|timing|linkedList|rotation|fullScreen|confirm|toast|permissions|pointer)|plugins/locales/)'

module.exports = {
  forbidden: [
    {
      name: 'no-circles',
      severity: 'error',
      from: {},
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    ...layers.slice(0, -1).map((layer, i) => ({
      name: `${layer.replace('|', '-')}-imports-down`,
      severity: 'error',
      from: { path: `^src/(${layer})/` },
      to: {
        path: `^src/(${[...layers.slice(i + 1), 'main'].join('|')})[/.]`,
        dependencyTypesNot: ['type-only'],
      },
    })),
    {
      name: 'shell-leaves-only',
      comment: 'below the screens only the leaf modules of the shell are open',
      severity: 'error',
      from: { path: '^src/(geometry|model|libraries|lines|nodes|canvas|views)/' },
      to: { path: '^src/shell/', pathNot: leaves },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    exclude: { path: '\\.test\\.ts$' },
    enhancedResolveOptions: { extensions: ['.ts', '.vue', '.js', '.json'] },
  },
}
