/** @jest-environment node */
import type { AddressInfo } from 'node:net';
import { serve } from '../../kit/server.ts';
import { Service } from '../../kit/service.ts';
import { messages } from './messages.ts';
import { identityRoutes } from './routes.ts';
import { memberOf } from './sessions.ts';

// The browser's form of the package has no server side, and no test here needs one.
jest.mock('ws', () => ({ WebSocketServer: class {} }));

const service = new Service({ routes: identityRoutes, contentFields: [], socket: null, memberOf });
const server = serve(service, {}, null);
const ADA = 'ada@zelk.test';

interface Reply {
  status: number;
  code?: string;
  cookie: string;
  body: { accessToken?: string; verificationToken?: string; [field: string]: unknown };
}

async function ask(method: string, path: string, options: { body?: object; headers?: Record<string, string> } = {}) {
  const { port } = server.address() as AddressInfo;
  const answer = await fetch(`http://127.0.0.1:${port}/-${path}`, {
    method,
    headers: { 'content-type': 'application/json', ...options.headers },
    body: options.body && JSON.stringify(options.body),
  });
  const body = JSON.parse((await answer.text()) || '{}');
  const cookie = answer.headers.getSetCookie()[0]?.split(';')[0] ?? '';
  return { status: answer.status, code: body.error?.code, cookie, body } as Reply;
}

const signIn = (password = 'alder-court-48') =>
  ask('PUT', '/api/public/auth/pwd', { body: { loginId: ADA, password, iframe: false } });
const renew = (cookie: string, key = '') =>
  ask('GET', '/identity/public/user/authentication/token', { headers: { cookie, 'idempotency-key': key } });
const bearer = ({ body }: Reply) => ({ headers: { authorization: `Bearer ${body.accessToken}` } });
const lastCode = () => messages(service.world).at(-1)?.code ?? '';
const wrongCode = () => (lastCode() === '000000' ? '111111' : '000000');

beforeAll(() => new Promise<void>((resolve) => server.listen(0, resolve)));
afterAll(() => {
  server.closeAllConnections();
  server.close();
});
beforeEach(() => service.reset());

test('a refresh token works once, or again after a lost answer; a copied token ends the session', async () => {
  const first = (await signIn()).cookie;
  await renew(first, 'key');
  service.clock.set(new Date(Date.now() + 16 * 60_000));
  const second = await renew(first, 'key');
  const use = { body: { resend: false }, ...bearer(second) };
  expect((await ask('POST', '/api/auth/email', use)).status).toBe(200);
  expect((await renew(second.cookie)).status).toBe(200);

  expect((await renew(first, 'another')).code).toBe('REFRESH_TOKEN_REUSED');
  expect((await renew(second.cookie)).code).toBe('SESSION_ENDED');
});

test('a code signs in once, within its time and its tries', async () => {
  const send = () => ask('POST', '/api/public/auth/email', { body: { loginId: ADA, resend: false } });
  const answer = (otpCode: string) =>
    ask('PUT', '/api/public/auth/email', { body: { loginId: ADA, otpCode, iframe: false } });

  await send();
  expect((await answer(wrongCode())).code).toBe('AUTH_OTP_VERIFICATION_FAILED');
  expect((await answer(lastCode())).status).toBe(200);
  expect((await answer(lastCode())).code).toBe('OTP_EXPIRED');

  await send();
  for (let tries = 0; tries < 5; tries += 1) await answer(wrongCode());
  expect((await answer(lastCode())).code).toBe('OTP_TRIES_EXCEEDED');

  await send();
  service.clock.set(new Date(Date.now() + 11 * 60_000));
  expect((await answer(lastCode())).code).toBe('OTP_EXPIRED');
});

test('five wrong passwords lock the account for a while', async () => {
  for (let tries = 0; tries < 5; tries += 1) expect((await signIn('guess')).code).toBe('INVALID_CREDENTIALS');
  expect((await signIn()).code).toBe('ACCOUNT_LOCKED');
  service.clock.set(new Date(Date.now() + 16 * 60_000));
  expect((await signIn()).status).toBe(200);
});

test('a member sees their devices, ends one of them, and proves it once more', async () => {
  const phone = await signIn();
  const laptop = await signIn();
  const devices = await ask('GET', '/web/realms/ZELK/account/sessions/devices', bearer(phone));
  const other = (devices.body as unknown as { current: boolean; sessions: { id: string }[] }[]).find(
    ({ current }) => !current,
  );
  await ask('DELETE', `/web/realms/ZELK/account/sessions/${other?.sessions[0]?.id}`, bearer(phone));
  expect((await ask('POST', '/api/auth/email', { body: { resend: false }, ...bearer(laptop) })).status).toBe(401);

  await ask('POST', '/api/auth/email', { body: { resend: false }, ...bearer(phone) });
  const proof = await ask('PUT', '/api/auth/email', { body: { otpCode: lastCode() }, ...bearer(phone) });
  expect(proof.body.verificationToken).toBeTruthy();
});

test('an expired or ended access token opens nothing', async () => {
  const session = await signIn();
  const use = () => ask('POST', '/api/auth/email', { body: { resend: false }, ...bearer(session) });
  service.clock.set(new Date(Date.now() + 16 * 60_000));
  expect((await use()).code).toBe('UNAUTHORIZED');
  service.clock.reset();
  await ask('POST', '/identity/public/identity/auth/logout', { headers: { cookie: session.cookie } });
  expect((await use()).code).toBe('UNAUTHORIZED');
});
