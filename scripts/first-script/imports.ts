import { build } from 'esbuild';

const WEB_EXTENSIONS = ['.web.tsx', '.web.ts', '.tsx', '.ts', '.web.js', '.js', '.json'];
const PROJECT_PATH = /^(\.|@(app|core|travel|concierge|kit|platform|service)(\/|$))/;
const ASSET = /\.(png|jpg|webp|svg|ttf|css)$/;

/**
 * Follows the browser build's static imports from `index.ts`, without bundling the packages. Returns each project file
 * and each package import (as `npm:<name>`) with the shortest chain of imports that leads to it.
 */
export async function findStaticImports(root: string): Promise<Map<string, string[]>> {
  const { metafile } = await build({
    absWorkingDir: root,
    entryPoints: ['./index.ts'],
    bundle: true,
    write: false,
    metafile: true,
    format: 'esm',
    jsx: 'automatic',
    logLevel: 'silent',
    resolveExtensions: WEB_EXTENSIONS,
    // Like Metro, keeps a module even when nothing of it is used.
    treeShaking: false,
    plugins: [
      {
        name: 'static project imports',
        setup: ({ onResolve }) =>
          onResolve({ filter: /./ }, ({ path, kind }) => {
            const isFollowed = kind !== 'dynamic-import' && PROJECT_PATH.test(path) && !ASSET.test(path);
            return isFollowed ? undefined : { external: true };
          }),
      },
    ],
  });

  const chains = new Map([['index.ts', ['index.ts']]]);
  // A map's iterator also visits what is added on the way, which makes this a breadth-first search.
  for (const [file, chain] of chains) {
    for (const { path, kind, external } of metafile.inputs[file]?.imports ?? []) {
      if (kind === 'dynamic-import' || ASSET.test(path)) continue;
      // An import that only types need is listed as external, under the path as it was written.
      if (external && PROJECT_PATH.test(path)) continue;
      const name = external ? `npm:${path}` : path;
      if (!chains.has(name)) chains.set(name, [...chain, name]);
    }
  }
  return chains;
}
