/** What the check reads of a file. */
function read(source, path) {
  // The gallery shows every component, also those that no screen uses.
  if (path.includes('/design-system/gallery/')) return '';
  // Knip takes the names in `export const { useTripQuery } = tripApi` for uses of them. This makes it
  // `export const useTripQuery = 0; void tripApi`.
  return source.replace(
    /^export const \{([^}]*)\} =/gm,
    (_, names) => `${names.replace(/(?:\w+: )?(\w+),?/g, 'export const $1 = 0;')}void`,
  );
}

const sources = [
  '{src,core,travel-core,concierge-mobile,design-system,platform,local-service}/**/*.{ts,tsx}!',
  '!**/*.{test,type-test}.{ts,tsx}!',
  '!**/{testing/**,test-support.tsx,fixtures.ts,service-for-tests.ts}!',
];

export default {
  project: sources,
  // With every file an entry, an unused one is reported by its exports, and what only it uses isn't reported too.
  entry: ['index.ts!', ...sources],
  includeEntryExports: true,
  ignoreExportsUsedInFile: true,
  compilers: { ts: read, tsx: read },
  // Exports that no import shows.
  ignore: [
    '**/*.{web,ios,android,ahead}.{ts,tsx}',
    '**/demo-params.ts',
    'core/src/services/config/app-constants.ts',
    'design-system/**/index.ts',
    'design-system/gallery/**',
    'local-service/subsystems/pictures/subjects/*.ts',
    'platform/browser-views/*.ts',
  ],
  // What a plug-in would add are the tools' own files, and reading their settings takes seconds.
  ...Object.fromEntries(
    ['babel', 'biome', 'expo', 'jest', 'metro', 'node', 'react-native', 'tsx', 'typescript'].map((tool) => [
      tool,
      false,
    ]),
  ),
};
