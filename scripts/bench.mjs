import { prepare } from './lib/prepare.mjs';

await prepare();
await import('tsx');
const { bench } = await import('./tasks/bench.ts');
await bench(process.argv.slice(2));
