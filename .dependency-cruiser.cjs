// Imports run one way, down the list of layers: a folder may import itself and what stands before it.
const layers = [
  'geometry|model|libraries|codegen',
  'lines',
  'nodes',
  'canvas',
  'views',
  'workspace|runner|style|templates|site|guides|icons',
]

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
      },
    })),
    {
      name: 'base-stands-alone',
      severity: 'error',
      from: { path: '^src/(base|plugins)/' },
      to: { path: '^src/', pathNot: '^src/(base|plugins|model/events)' },
    },
    {
      name: 'drawings-know-no-screen',
      comment: 'what draws works without router, session and web client',
      severity: 'error',
      from: { path: '^src/(geometry|model|libraries|codegen|lines|nodes|canvas|views)/' },
      to: { path: '^src/(shell|main)[/.]' },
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
