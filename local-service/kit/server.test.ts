/** @jest-environment node */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { connect } from 'node:net';
import { networkInterfaces } from 'node:os';

/**
 * Each child goes in here as soon as it is spawned, so `afterAll` also kills those of a test that
 * failed halfway.
 */
const children: ChildProcess[] = [];

/**
 * The service runs in a process of its own and sends its port as its first message. The `ipc`
 * entry in `stdio` opens the channel for that message, and the inherited stderr puts the service's
 * errors in the test output.
 */
async function start(...args: string[]): Promise<number> {
  const child = spawn(process.execPath, ['--import', 'tsx', 'local-service/main.ts', ...args], {
    stdio: ['ignore', 'ignore', 'inherit', 'ipc'],
  });
  children.push(child);
  const [{ port }] = await once(child, 'message');
  return port;
}

let port: number;
beforeAll(async () => {
  port = await start('--test-routes');
});
afterAll(() => {
  for (const child of children) child.kill();
});

/** Sends raw HTTP, since `fetch` won't forge these headers, and resolves to the status. */
async function statusOf(target: string, headers: Record<string, string>, address = '127.0.0.1') {
  const socket = connect(port, address);
  const lines = Object.entries({ host: 'localhost:PORT', ...headers }).map(([name, value]) => `${name}: ${value}`);
  // `PORT` is filled in only here, because the table of cases below is built before `beforeAll`
  // knows the port.
  socket.write(`GET ${target} HTTP/1.1\r\n${lines.join('\r\n')}\r\n\r\n`.replaceAll('PORT', String(port)));
  // The first chunk starts with the status line: from `HTTP/1.1 403 Forbidden` the second word,
  // 403, is taken.
  const [data] = await once(socket, 'data');
  socket.resetAndDestroy();
  return Number(String(data).split(' ')[1]);
}

const CLOCK = '/-/control/clock';
const upgrade = {
  connection: 'Upgrade',
  upgrade: 'websocket',
  'sec-websocket-version': '13',
  'sec-websocket-key': 'dGhlIHNhbXBsZSBub25jZQ==',
};

test.each([
  ['its own page', CLOCK, { origin: 'http://localhost:PORT' }, 200],
  ['an emulator', CLOCK, { host: '10.0.2.2:PORT' }, 200],
  ['a foreign page', CLOCK, { origin: 'https://evil.test' }, 403],
  ['a page on another local port', CLOCK, { origin: 'http://localhost:1' }, 403],
  ['a sandboxed frame', CLOCK, { origin: 'null' }, 403],
  ['a rebound DNS name', CLOCK, { host: 'evil.test:PORT', origin: 'http://evil.test:PORT' }, 403],
  ['the demo panel on a rebound DNS name', '/-/web/demo', { host: 'evil.test:PORT' }, 403],
  ['a foreign page’s socket', '/-/socket', { ...upgrade, origin: 'https://evil.test' }, 403],
  ['a socket on a rebound DNS name', '/-/socket', { ...upgrade, host: 'evil.test' }, 403],
  ['an unparsable URL', '//', {}, 400],
  ['an unparsable socket URL', '//', upgrade, 400],
  ['an unparsable host', CLOCK, { host: '[' }, 400],
])('%s gets the right status, and the service lives on', async (_, target, headers, status) => {
  expect(await statusOf(target, headers)).toBe(status);
  // A second, plain request shows that the first one didn't end the process.
  expect(await statusOf(CLOCK, {})).toBe(200);
});

test('it can’t be reached from the network by default', async () => {
  const external = Object.values(networkInterfaces())
    .flat()
    .find((entry) => entry?.family === 'IPv4' && !entry.internal);
  await expect(statusOf(CLOCK, {}, external?.address ?? '127.0.0.2')).rejects.toBeDefined();
});

test('the request log holds no secrets', async () => {
  const base = `http://127.0.0.1:${port}/-`;
  // One request carries the secret as a query parameter, as a field and as a field inside a list;
  // the next carries it in its path. The answers don't matter, only what the log keeps of them.
  await fetch(`${base}/api/public/auth/pwd?access_token=s3cret&page=2`, {
    method: 'PUT',
    body: JSON.stringify({ loginId: 'ada', password: 's3cret', steps: [{ code: 's3cret' }] }),
  });
  await fetch(`${base}/web/magic-link/s3cret`);
  const log = await (await fetch(`${base}/control/log`)).text();
  expect(log).not.toContain('s3cret');
  // An empty log would pass the check above, so this one asks for the harmless values that have to
  // stay.
  for (const kept of ['"loginId":"ada"', 'page=2', '/magic-link/[masked]']) expect(log).toContain(kept);
});

test('test-only routes exist only with --test-routes', async () => {
  const paths = [CLOCK, '/-/web/messages', '/-/web/demo', '/-/partner/card-reader/cards'];
  const statuses = (at: number) =>
    Promise.all(paths.map(async (path) => (await fetch(`http://127.0.0.1:${at}${path}`)).status));
  expect(await statuses(port)).toEqual([200, 200, 200, 200]);
  // Without a control function, `control` is no known host and gets 404. `web` and `partner` are
  // still hosts, but no route fits, which is 501.
  expect(await statuses(await start())).toEqual([404, 501, 501, 501]);
});

test('odd requests are refused, and an upload that is broken off is no failure of the service', async () => {
  // Not started through `start`, because here stderr has to be piped so that the test can read it.
  const child = spawn(process.execPath, ['--import', 'tsx', 'local-service/main.ts'], {
    stdio: ['ignore', 'ignore', 'pipe', 'ipc'],
  });
  children.push(child);
  let failures = '';
  child.stderr?.on('data', (text) => {
    failures += text;
  });
  const [{ port: ownPort }] = await once(child, 'message');

  const upload = connect(ownPort, '127.0.0.1');
  // The head promises 1000 bytes and one arrives, so the service is still reading the body when
  // the connection is reset.
  const head = 'PUT /-/api/public/auth/pwd HTTP/1.1\r\nhost: localhost\r\ncontent-length: 1000\r\n\r\n{';
  upload.write(head, () => setTimeout(() => upload.resetAndDestroy(), 100));
  await once(upload, 'close');

  // `constructor` and `__proto__` are found on every plain object, so a careless lookup by name
  // would take them for entries; `%0A` is an encoded line break.
  const paths = ['community-images/constructor', 'user/__proto__/popup-config.json', 'content/maps/placeholder/%0A'];
  const statuses = paths.map(async (path) => (await fetch(`http://127.0.0.1:${ownPort}/-/static/${path}`)).status);
  expect(await Promise.all(statuses)).toEqual([404, 404, 404]);
  expect(failures).toBe('');
});
