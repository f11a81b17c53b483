/*
 * Runs the look task after preparing and loading tsx, which lets Node import TypeScript.
 */
import { prepare } from './lib/prepare.mjs';

await prepare();
await import('tsx');
const { look } = await import('./tasks/look.ts');
await look(process.argv.slice(2));
