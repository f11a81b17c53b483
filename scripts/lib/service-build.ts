import { readFile, rename } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { build } from 'esbuild';
import { ROOT } from './prepare.mjs';

/**
 * Bundles the local service into one script. It starts in half the time that its hundreds of sources take, and each
 * journey starts one of its own.
 */
export async function buildService(): Promise<string> {
  const script = join(ROOT, 'build', 'service', 'main.cjs');
  const unfinished = `${script}.${process.pid}`;
  await build({
    entryPoints: [join(ROOT, 'local-service', 'main.ts')],
    outfile: unfinished,
    bundle: true,
    platform: 'node',
    packages: 'external',
    sourcemap: 'inline',
    logLevel: 'error',
    plugins: [
      {
        // Files that lie beside a source are read from where that source is.
        name: 'folder of the source',
        setup: ({ onLoad }) =>
          onLoad({ filter: /[\\/]local-service[\\/].*\.ts$/ }, async ({ path }) => ({
            loader: 'ts',
            contents: (await readFile(path, 'utf8')).replaceAll('__dirname', JSON.stringify(dirname(path))),
          })),
      },
    ],
  });
  await rename(unfinished, script);
  return script;
}
