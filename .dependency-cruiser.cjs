// Imports run one way: each folder of the page uses only those that stand before it here. README says what is in them.
const folders = [
  ...['plugins', 'base', 'ui', 'model', 'geometry', 'codegen', 'lines', 'nodes', 'canvas', 'views', 'icons'],
  ...['style', 'shell', 'templates', 'workspace', 'runner', 'guides', 'site', 'dev'],
]
const inFolders = (names) => `^src/(${names.join('|')})/`
const entry = '^src/[^/]+$'

module.exports = {
  forbidden: [
    {
      name: 'no-circles',
      severity: 'error',
      from: {},
      to: { circular: true, viaOnly: { dependencyTypesNot: ['type-only'] } },
    },
    ...folders.map((folder, i) => ({
      name: `${folder}-uses-what-stands-before-it`,
      severity: 'error',
      from: { path: inFolders([folder]) },
      to: {
        path: [
          '^(service|host|scripts|tests)/',
          entry,
          ...folders.slice(i + 1).map((one) => inFolders([one])),
        ],
      },
    })),
    {
      name: 'every-folder-has-its-place',
      severity: 'error',
      from: { path: '^src/', pathNot: [inFolders(folders), entry] },
      to: {},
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
