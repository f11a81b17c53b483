/**
 * Knip takes the names in `export const { useTripQuery } = tripApi` for uses of them, so it reads
 * `export const useTripQuery = 0; void tripApi`.
 */
const splitExports = (source) =>
  source.replace(
    /^export const \{([^}]*)\} =/gm,
    (_, names) => `${names.replace(/(?:\w+: )?(\w+),?/g, 'export const $1 = 0;')}void`,
  );

export default {
  entry: [
    'index.ts!',
    'local-service/main.ts!',
    'local-service/subsystems/game/clips/make-clips.ts!',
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
  // The kit's lists of public names.
  ignore: ['design-system/**/index.ts'],
  ignoreExportsUsedInFile: true,
  compilers: { ts: splitExports, tsx: splitExports },
  // What a plug-in would add are the tools' own files, and reading their settings takes seconds.
  ...Object.fromEntries(
    ['babel', 'biome', 'expo', 'jest', 'metro', 'node', 'react-native', 'tsx', 'typescript'].map((tool) => [
      tool,
      false,
    ]),
  ),
};
