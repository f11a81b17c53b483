import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';

const ROOT = join(dirname(fileURLToPath(import.meta.url)), '../..');
const require = createRequire(join(ROOT, 'package.json'));

/** The storage library's own in-memory version, kept in the `DISK` that the bundle is started with. */
const storageInMemory = {
  name: 'storage-in-memory',
  setup(bundler) {
    const path = require.resolve('react-native-mmkv').replace(/lib\/.*$/, 'lib/createMMKV/createMockMMKV.js');
    bundler.onResolve({ filter: /^react-native-mmkv$/ }, () => ({ path: 'mmkv', namespace: 'memory' }));
    bundler.onLoad({ filter: /.*/, namespace: 'memory' }, () => ({
      contents: `
        import { createMockMMKV } from ${JSON.stringify(path)};
        export const createMMKV = ({ id }) => DISK.get(id) ?? DISK.set(id, createMockMMKV({ id })).get(id);`,
      resolveDir: ROOT,
    }));
  },
};

/**
 * Bundles app modules as the browser gets them, to run in Node. Each call of the returned function is a fresh start of
 * the app; pass the same `disk` to keep what it has stored.
 */
export async function bundleApp(entry) {
  const { outputFiles } = await build({
    stdin: { contents: entry, resolveDir: ROOT, loader: 'ts' },
    absWorkingDir: ROOT,
    bundle: true,
    write: false,
    format: 'cjs',
    platform: 'browser',
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
    alias: { 'react-native': 'react-native-web' },
    loader: { '.js': 'jsx', '.png': 'empty', '.ttf': 'empty' },
    jsx: 'automatic',
    define: { 'process.env.NODE_ENV': '"production"', __DEV__: 'false' },
    plugins: [storageInMemory],
    logLevel: 'error',
  });
  const evaluate = new Function('module', 'exports', 'require', 'DISK', outputFiles[0].text);
  return (disk = new Map()) => {
    const module = { exports: {} };
    evaluate(module, module.exports, require, disk);
    return module.exports;
  };
}
