/** @jest-environment node */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { checkFirstScript } from './check';

const FEATURE = 'src/teams/shop/features/gifts';

/**
 * Writes a small project to a temporary folder and checks it. Between the tests only the text of
 * the route list differs.
 */
async function problemsWith(routes: string) {
  const files = {
    'tsconfig.json': JSON.stringify({ compilerOptions: { paths: { '@platform/*': ['./platform/*'] } } }),
    'index.ts': `import './${FEATURE}/routes';`,
    [`${FEATURE}/routes.ts`]: routes,
    [`${FEATURE}/screens/Gift.tsx`]: `import '@platform/map'; export interface Params {}`,
    [`${FEATURE}/state.ts`]: 'export const slice = createSlice({});',
    [`${FEATURE}/rules.ts`]: 'export const LIMIT = 5;',
    'platform/map/index.web.ts': `import 'leaflet';`,
    'platform/device/index.ts': `import 'expo-device';`,
    'platform/device/index.web.ts': '',
  };
  const root = mkdtempSync(join(tmpdir(), 'first-script-'));
  try {
    for (const [file, source] of Object.entries(files)) {
      mkdirSync(dirname(join(root, file)), { recursive: true });
      writeFileSync(join(root, file), source);
    }
    return await checkFirstScript(root);
  } finally {
    // Also runs when the check throws, so no folder stays behind.
    rmSync(root, { recursive: true });
  }
}

test.each([
  [`import './screens/Gift';`, 'A screen', `${FEATURE}/screens/Gift.tsx`],
  [`require('./state');`, 'A slice or a set of endpoints', `${FEATURE}/state.ts`],
  [`export { LIMIT } from './rules';`, `Code of ${FEATURE}`, `${FEATURE}/rules.ts`],
  [`import '@platform/map';`, 'The kit platform/map', 'platform/map/index.web.ts'],
  [`import 'zod/mini';`, 'The package zod', 'npm:zod/mini'],
])('%s in a route list is reported once, with its chain', async (routes, intruder, last) => {
  expect(await problemsWith(routes)).toEqual([
    `${intruder} loads before the first screen:\n  index.ts\n  → ${FEATURE}/routes.ts\n  → ${last}`,
  ]);
});

// The type import is erased, `import()` isn't followed, and the device kit resolves to its empty
// web file. The kit itself must be on the allowed list for this to hold.
test('types, lazy screens and the phone side of a kit are not in the first script', async () => {
  const routes = `
    import '@platform/device';
    import type { Params } from './screens/Gift';
    export const load = (_: Params) => import('./screens/Gift');`;
  expect(await problemsWith(routes)).toEqual([]);
});
