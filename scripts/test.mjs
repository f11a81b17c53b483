import { prepare } from './lib/prepare.mjs';

await prepare();
await import('tsx');
const { test } = await import('./tasks/test.ts');
await test(process.argv.slice(2));
