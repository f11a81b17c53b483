const path = require('node:path');
const { buildSync } = require('esbuild');
const { getDefaultConfig } = require('expo/metro-config');
const { withMergedChunks } = require('./scripts/first-script/merge-chunks');
const { withOptimizedScripts } = require('./scripts/first-script/serializer');
const { writeNotices } = require('./scripts/lib/open-source-notices');

/** Marks a phone's bundle, so that crash reports find the source map that its native build uploads. */
function addDebugId({ graph, premodules, debugId }) {
  if (!process.env.SENTRY_AUTH_TOKEN || graph.transformOptions.platform === 'web') return premodules;
  const { unstableBeforeAssetSerializationDebugIdPlugin } = require('@sentry/react-native/metro');
  return unstableBeforeAssetSerializationDebugIdPlugin({ premodules, debugId });
}

const config = getDefaultConfig(__dirname, { unstable_beforeAssetSerializationPlugins: [addDebugId] });
config.transformer.minifierPath = require.resolve('./scripts/lib/minifier');

// What the tools write is no source.
const built = path.join(__dirname, 'build', path.sep).replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
config.resolver.blockList = [config.resolver.blockList ?? []].flat().concat(new RegExp(`^${built}`));

/**
 * This bundler takes a package in whole. Of what a file `….ahead.ts` passes on, the browser build gets only the parts
 * that it names: they are bundled here, ahead.
 */
function bundleAhead(entry) {
  const outfile = path.join(__dirname, 'node_modules', '.cache', 'ahead', `${path.basename(entry, '.ts')}.js`);
  buildSync({ entryPoints: [entry], outfile, bundle: true, minify: true, format: 'esm', logLevel: 'error' });
  return outfile;
}
const ahead = new Map(
  [
    path.join(__dirname, 'platform', 'crash-reporting', 'browser-kit.ahead.ts'),
    path.join(__dirname, 'platform', 'secure-reveal', 'barcode-writers.ahead.ts'),
    path.join(__dirname, 'platform', 'validation', 'zod.ahead.ts'),
  ].map((entry) => [entry, bundleAhead(entry)]),
);

/** Of views and texts there are thousands on a page, so the browser build has leaner ones than its library. */
const browserViews = new Map(
  Object.entries({
    'exports/Text': 'Text',
    'exports/View': 'View',
    'modules/useElementLayout': 'use-element-layout',
    'modules/useHover': 'use-hover',
    'modules/useMergeRefs': 'use-merge-refs',
    'modules/usePlatformMethods': 'use-platform-methods',
    'modules/useResponderEvents': 'use-responder-events',
  }).map(([theirs, ours]) => [
    require.resolve(`react-native-web/dist/${theirs}/index.js`),
    path.join(__dirname, 'platform', 'browser-views', `${ours}.ts`),
  ]),
);

/** Expo's transformer breaks classes with these. */
const PRIVATE_MEMBERS = ['method', 'accessor', 'static-method', 'static-accessor', 'brand-check'];
const supported = Object.fromEntries(PRIVATE_MEMBERS.map((kind) => [`class-private-${kind}`, false]));

/** Packages of many small modules, each of which would cost time at the start and stay in memory, and very large ones. */
const inOnePiece = new Map(
  [
    'axios/index.js',
    '@react-navigation/native/lib/module/index.js',
    'pdfjs-dist/legacy/build/pdf.mjs',
    'pdfjs-dist/legacy/build/pdf.worker.min.mjs',
  ].map((file) => {
    const entry = path.join(__dirname, 'node_modules', file);
    const outfile = path.join(__dirname, 'node_modules', '.cache', 'ahead', `${file.replaceAll('/', '-')}`);
    buildSync({
      entryPoints: [entry],
      outfile,
      bundle: true,
      format: 'esm',
      logLevel: 'error',
      define: { 'process.env.NODE_ENV': 'process.env.NODE_ENV' },
      external: ['react', 'react-dom', 'react-native', 'use-latest-callback'],
      supported,
    });
    return [entry, outfile];
  }),
);

const emptyNotices = path.join(__dirname, 'src/teams/operations/features/account/open-source-notices.ts');
const notices = writeNotices(path.join(__dirname, 'node_modules', '.cache', 'ahead', 'open-source-notices.js'));

config.resolver.resolveRequest = (context, name, platform) => {
  const found = context.resolveRequest(context, name, platform);
  if (found.filePath === emptyNotices) return { type: 'sourceFile', filePath: notices };
  const replaced =
    platform === 'web' &&
    (ahead.get(found.filePath) ?? inOnePiece.get(found.filePath) ?? browserViews.get(found.filePath));
  return replaced ? { type: 'sourceFile', filePath: replaced } : found;
};

config.serializer.customSerializer = withOptimizedScripts(withMergedChunks(config.serializer.customSerializer));

module.exports = config;
