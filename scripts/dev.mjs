/*
 * Runs the dev task; dynamic imports wait for `prepare()`, and tsx must be loaded before the
 * TypeScript file.
 */
import { prepare } from './lib/prepare.mjs';

await prepare();
await import('tsx');
const { dev } = await import('./tasks/dev.ts');
await dev();
