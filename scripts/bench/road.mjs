/**
 * What the road of a request costs and what it stands: `node scripts/bench/road.mjs`.
 * The app's own modules run here against the local service, in the form that the browser gets.
 */
import { mkdir, rm, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { build } from 'esbuild';

const ROOT = join(dirname(fileURLToPath(import.meta.url)), '../..');
const require = createRequire(join(ROOT, 'package.json'));

const entry = `
  export { coreFetcher } from '@app/teams/platform/features/network/fetcher';
  export { sessionManager } from '@app/teams/platform/features/session/session-manager';
  export { tokenManager } from '@app/teams/platform/features/session/token-manager';
  export { verifyAuthPwdPublic } from '@core/features/auth-mobile/actions';
  export { createAppStore } from '@core/features/store/create-store';
  export { setStore } from '@core/features/store/current-store';
  export { submit } from '@core/services/submission/submission';
  export { currentUserProfile } from '@core/services-query/current-user';
  export { createHttpClient } from '@platform/http';
`;

/** The storage library's own stand-in for places without a browser. */
const storageInMemory = {
  name: 'storage-in-memory',
  setup(bundler) {
    const path = require.resolve('react-native-mmkv').replace(/lib\/.*$/, 'lib/createMMKV/createMockMMKV.js');
    bundler.onResolve({ filter: /^react-native-mmkv$/ }, () => ({ path: 'mmkv', namespace: 'memory' }));
    bundler.onLoad({ filter: /.*/, namespace: 'memory' }, () => ({
      contents: `export { createMockMMKV as createMMKV } from ${JSON.stringify(path)};`,
      resolveDir: ROOT,
    }));
  },
};

async function loadApp() {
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
  const folder = join(ROOT, 'node_modules/.cache');
  const file = join(folder, `road-${process.pid}.cjs`);
  await mkdir(folder, { recursive: true });
  await writeFile(file, outputFiles[0].text);
  try {
    return (await import(pathToFileURL(file))).default;
  } finally {
    await rm(file);
  }
}

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/** The two take turns, so that whatever else the machine does falls on both. */
async function timeBoth(rounds, one, other) {
  const times = [[], []];
  for (let round = 0; round < rounds; round += 1) {
    for (const [index, call] of [one, other].entries()) {
      const started = performance.now();
      await call();
      times[index].push(performance.now() - started);
    }
  }
  return times.map((values) => median(values.slice(rounds / 10)));
}

const encode = (value) => Buffer.from(JSON.stringify(value)).toString('base64url');
const expiredToken = () => `${encode({})}.${encode({ iat: 1, exp: 2 })}.x`;

async function main() {
  await import('tsx');
  const { startService } = await import('../lib/service.ts');
  process.env.NODE_ENV = 'test';
  const service = await startService({});
  const origin = `http://127.0.0.1:${service.port}`;
  process.env.EXPO_PUBLIC_SERVICE_ORIGIN = origin;

  const control = async (method, path, body) => {
    const answer = await fetch(`${origin}/-/control${path}`, { method, body: body && JSON.stringify(body) });
    return answer.json();
  };
  const app = await loadApp();
  const nothing = () => {};
  const store = app.createAppStore({
    fetcher: app.coreFetcher,
    handleError: nothing,
    trackEvent: nothing,
    captureEvent: nothing,
    devLog: nothing,
    identifyUser: nothing,
  });
  app.setStore(store);

  const ada = { loginId: 'ada@zelk.test', password: 'alder-court-48' };
  app.tokenManager.storeTokens(await store.dispatch(app.verifyAuthPwdPublic(ada)).unwrap());
  app.sessionManager.invalidate();

  const figures = [await cost(app, store, origin), await burst(app, control), await soak(app, control)];
  service.stop();
  for (const { name, value, goal, isReached } of figures) {
    console.log(`${isReached ? 'reached' : 'MISSED '}  ${name}: ${value} (${goal})`);
  }
  process.exit(figures.every(({ isReached }) => isReached) ? 0 : 1);
}

/** A cached query's whole road against the same request by the bare client. */
async function cost(app, store, origin) {
  const bare = app.createHttpClient();
  const headers = { Authorization: `Bearer ${app.sessionManager.peekTokens().accessToken}` };
  const [plain, road] = await timeBoth(
    1000,
    () => bare.get(`${origin}/-/api/user/profile`, { headers }),
    () => store.dispatch(app.currentUserProfile.initiate(undefined, { forceRefetch: true, subscribe: false })),
  );
  const own = road - plain;
  return {
    name: 'The road itself, a call',
    value: `${own.toFixed(2)} ms over ${plain.toFixed(2)} ms`,
    goal: 'at most 1 ms',
    isReached: own <= 1,
  };
}

async function burst(app, control) {
  app.tokenManager.storeTokens({ idToken: expiredToken(), accessToken: expiredToken() });
  app.sessionManager.invalidate();
  const answers = await Promise.allSettled(
    Array.from({ length: 200 }, () => app.coreFetcher.get({ url: '/user/profile', auth: true })),
  );
  const answered = answers.filter(({ value }) => value?.status === 200).length;
  const log = await control('GET', '/log');
  const renewals = log.filter(({ path }) => path === '/public/user/authentication/token').length;
  return {
    name: '200 calls with an expired token',
    value: `${answered} answers, ${renewals} renewal${renewals === 1 ? '' : 's'}`,
    goal: '200 answers, 1 renewal',
    isReached: answered === 200 && renewals === 1,
  };
}

const SUBMISSIONS = 600;
const PATH = '/user/contact/email/change-request';
const FATES = [
  { kind: 'delay', ms: 0 },
  { kind: 'delay', ms: 5 },
  { kind: 'drop' },
  { kind: 'lose-answer' },
  { kind: 'lose-answer', status: 504 },
  { kind: 'silence' },
];

/** Members press, press twice, and press again when the app does not know; some ask for what the service refuses. */
async function soak(app, control) {
  for (let count = 0; count < SUBMISSIONS * 3; count += 1) {
    const fault = FATES[Math.floor(Math.random() * FATES.length)];
    await control('POST', '/faults', { method: 'POST', path: PATH, fault });
  }

  async function press(id) {
    const isRefusable = Math.random() < 0.15;
    const newEmail = isRefusable ? 'ben@zelk.test' : `member-${id}@zelk.test`;
    const submission = {
      name: `change-${id}`,
      send: (body, { headers }) => {
        const patience = new AbortController();
        setTimeout(() => patience.abort(), 800);
        return app.coreFetcher.post({ url: PATH, auth: true, body, extraHeaders: headers, signal: patience.signal });
      },
    };
    for (;;) {
      const twice = Math.random() < 0.3 ? [app.submit(submission, { newEmail })] : [];
      const [outcome, second] = await Promise.all([app.submit(submission, { newEmail }), ...twice]);
      const answers = [outcome, second].filter((answer) => answer && answer.kind !== 'busy');
      if (answers.length !== 1) return { id, isRefusable, kind: 'sent twice' };
      if (answers[0].kind !== 'unknown') return { id, isRefusable, kind: answers[0].kind };
    }
  }
  const outcomes = [];
  for (let from = 0; from < SUBMISSIONS; from += 100) {
    outcomes.push(...(await Promise.all(Array.from({ length: 100 }, (_, index) => press(from + index)))));
  }

  const messages = await control('GET', '/world/messages');
  const times = Map.groupBy(messages, ({ to }) => to);
  const wrong = outcomes.filter(({ id, isRefusable, kind }) => {
    const carriedOut = times.get(`member-${id}@zelk.test`)?.length ?? 0;
    return isRefusable ? kind !== 'refused' || carriedOut !== 0 : kind !== 'accepted' || carriedOut !== 1;
  });
  const refused = outcomes.filter(({ kind }) => kind === 'refused').length;
  const sent = (await control('GET', '/log')).filter(({ path }) => path === PATH).length;
  return {
    name: `${SUBMISSIONS} submissions over a bad line`,
    value: `${SUBMISSIONS - refused - wrong.length} made once, ${refused} refused, ${wrong.length} wrong; ${sent} requests`,
    goal: 'none twice, none called failed that was made',
    isReached: wrong.length === 0,
  };
}

await main();
