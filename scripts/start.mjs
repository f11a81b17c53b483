/*
 * Prepares, loads tsx for the TypeScript import, then runs the start task.
 */
import { prepare } from './lib/prepare.mjs';

await prepare();
await import('tsx');
const { start } = await import('./tasks/start.ts');
await start();
