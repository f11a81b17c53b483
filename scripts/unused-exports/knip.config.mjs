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

export default {
  entry: [
    'index.ts!',
    'local-service/main.ts!',
    'local-service/subsystems/game/clips/make-clips.ts!',
    // Loaded by `app.config.ts`.
    'core/src/services/config/app-constants.ts!',
    // Read name by name.
    'local-service/subsystems/pictures/subjects/*.ts!',
    '{src,core,travel-core,concierge-mobile}/**/demo-params.ts!',
    // Chosen by the bundler.
    '{src,core,travel-core,concierge-mobile,design-system,platform}/**/*.{web,ios,android,ahead}.{ts,tsx}!',
    'platform/browser-views/*.ts!',
    'platform/pdf/pdf-worker.ts!',
  ],
  project: [
    '{src,core,travel-core,concierge-mobile,design-system,platform,local-service}/**/*.{ts,tsx}!',
    '!**/*.{test,type-test}.{ts,tsx}!',
    '!**/{testing/**,test-support.tsx,fixtures.ts,service-for-tests.ts}!',
  ],
  // The kit's lists of public names, and its gallery.
  ignore: ['design-system/**/index.ts', 'design-system/gallery/**'],
  ignoreExportsUsedInFile: true,
  compilers: { ts: read, tsx: read },
  // What a plug-in would add are the tools' own files, and reading their settings takes seconds.
  ...Object.fromEntries(
    ['babel', 'biome', 'expo', 'jest', 'metro', 'node', 'react-native', 'tsx', 'typescript'].map((tool) => [
      tool,
      false,
    ]),
  ),
};
