/** @jest-environment node */
import type { AddressInfo } from 'node:net';
import { serve } from '../../kit/server.ts';
import { Service } from '../../kit/service.ts';
import { BEN_ID, DEMO_MEMBERS } from '../start/members.ts';
import { messages } from './messages.ts';
import { identityRoutes } from './routes.ts';
import { memberOf } from './sessions.ts';

// The browser's form of the package has no server side, and no test here needs one.
jest.mock('ws', () => ({ WebSocketServer: class {} }));

/**
 * All tests share this service and its one server. They also reach into its world and clock
 * directly, to read sent messages and to move time.
 */
const service = new Service({ routes: identityRoutes, contentFields: [], socket: null, memberOf });
const server = serve(service, {}, null);
/**
 * A function because the port is unknown until the server listens.
 */
const address = () => `http://127.0.0.1:${(server.address() as AddressInfo).port}/-`;

interface Reply {
  status: number;
  // biome-ignore lint/suspicious/noExplicitAny: each test knows what it has asked for.
  body: any;
}

/**
 * Takes a path below the server's base address, or a full URL, so that links and action URLs from
 * earlier replies can be passed in unchanged.
 */
async function ask(method: string, url: string, body?: object, headers: Record<string, string> = {}): Promise<Reply> {
  const answer = await fetch(url.startsWith('http') ? url : address() + url, {
    method,
    headers: { 'content-type': 'application/json', ...headers },
    body: body && JSON.stringify(body),
  });
  const text = await answer.text();
  // HTML pages and empty answers become an empty object, so a test can still check their status
  // without a parse error.
  return { status: answer.status, body: text.startsWith('{') || text.startsWith('[') ? JSON.parse(text) : {} };
}

const password = { 'ada@zelk.test': 'alder-court-48', 'ben@zelk.test': 'harbor-lane-12' };
/**
 * The default fingerprint lets the password sign-in go through. The test of a distrusted device
 * passes a different one to be stopped.
 */
const signIn = (loginId: keyof typeof password, fingerprint = 'phone') =>
  ask(
    'PUT',
    '/api/public/auth/pwd',
    { loginId, password: password[loginId], iframe: false },
    { 'vnd.zelk.seonfingerprint': fingerprint },
  );
const bearer = ({ body }: Reply) => ({ authorization: `Bearer ${body.accessToken}` });
/**
 * Looks at the newest message of the whole world, whoever it went to, so read it before the next
 * one is sent.
 */
const last = () => messages(service.world).at(-1);
/**
 * Each call is a new tap of the first card that the reader lists. The card test relies on that
 * card being Ada's.
 */
const tap = async () => {
  const [card] = (await ask('GET', '/partner/card-reader/cards')).body;
  return new URL(card.uri).searchParams.get('token') ?? '';
};

// Port 0 lets the system pick a free port, so parallel test runs don't collide.
beforeAll(() => new Promise<void>((resolve) => server.listen(0, resolve)));
afterAll(() => {
  // Connections that fetch keeps open would otherwise hold up the close.
  server.closeAllConnections();
  server.close();
});
// The tests lock accounts, change passwords and use up codes, so none may start from what another
// left behind.
beforeEach(() => service.reset());

test('a stranger gets the same answers as a member, to codes, links and passwords', async () => {
  const answersTo = async (loginId: string) => {
    // Compares the status, the field names and the error's code and text. Other values are left
    // out, since tokens and ids differ from one request to the next.
    const shape = ({ status, body }: Reply) => [status, Object.keys(body), body.error?.code, body.error?.message];
    const answers = [
      await ask('POST', '/api/public/auth/email', { loginId, resend: false }),
      await ask('PUT', '/api/public/auth/email', { loginId, otpCode: 'none', iframe: false }),
      await ask('POST', '/identity/public/magic-links', { loginId }),
      await ask('POST', '/api/public/user/authentication/start-password-recovery', { loginId }),
    ];
    // One try more than the five that the password recovery test makes to lock an account, so the
    // answer to a locked account is compared as well.
    for (let tries = 0; tries < 6; tries += 1) {
      answers.push(await ask('PUT', '/api/public/auth/pwd', { loginId, password: 'guess', iframe: false }));
    }
    return answers.map(shape);
  };
  expect(await answersTo('stranger@zelk.test')).toEqual(await answersTo('ada@zelk.test'));
});

test('a link signs in whoever asked for it, once, and only after it was opened', async () => {
  const { actionUrl, pollingUrl } = (await ask('POST', '/identity/public/magic-links', { loginId: 'ada@zelk.test' }))
    .body;
  const complete = (loginId = 'ada@zelk.test') => ask('POST', actionUrl, { loginId });
  // Opening the link with GET confirms nothing: completing is still too early and the poll still
  // says pending. The POST below is what confirms it.
  expect((await ask('GET', last()?.link ?? '')).status).toBe(200);
  expect((await complete()).body.error).toBe('too_early');
  expect((await ask('GET', pollingUrl)).body.status).toBe('pending');
  await ask('POST', last()?.link ?? '');
  expect((await ask('GET', pollingUrl)).body.status).toBe('confirmed');
  // The wrong member's attempt doesn't use the link up, as Ada's own attempt right after it
  // succeeds.
  expect((await complete('ben@zelk.test')).body.error).toBe('invalid_user');
  expect((await complete()).body.accessToken).toBeTruthy();
  expect((await complete()).status).toBe(400);
  // Once the sign-in is complete, there is nothing left to poll.
  expect((await ask('GET', pollingUrl)).status).toBe(404);
});

test('a member who forgot the password chooses a new one, which opens a locked account too', async () => {
  const open = (text: string) =>
    ask('PUT', '/api/public/auth/pwd', { loginId: 'ada@zelk.test', password: text, iframe: false });
  for (let tries = 0; tries < 5; tries += 1) await open('guess');
  await ask('POST', '/api/public/user/authentication/start-password-recovery', { loginId: 'ada@zelk.test' });
  // Kept in a variable because the same link is tried a second time at the end, when it must be
  // gone.
  const link = last()?.link ?? '';
  await ask('POST', link, { password: 'a-new-password' });
  expect((await open('a-new-password')).body.accessToken).toBeTruthy();
  expect((await ask('POST', link, { password: 'another-password' })).status).toBe(410);
});

test('a card proves its own member, and each tap counts once', async () => {
  const ada = await signIn('ada@zelk.test');
  const ben = await signIn('ben@zelk.test');
  const prove = (member: Reply, activationCode: string) =>
    ask('PUT', '/api/auth/smart-card', { activationCode }, bearer(member));
  // Ada's card in Ben's session.
  expect((await prove(ben, await tap())).body.error.code).toBe('SMART_CARD_REJECTED');
  // One code is sent twice in the same session, so the second refusal can come from nothing but
  // its earlier use.
  const code = await tap();
  expect((await prove(ada, code)).body.verificationToken).toBeTruthy();
  expect((await prove(ada, code)).body.error.code).toBe('INVALID_ACTIVATION_CODE');
});

test('a distrusted device needs the other contact, and its code answers only its own sign-in', async () => {
  const stopped = await signIn('ada@zelk.test', '');
  // The refusal itself carries what the next step needs: where to answer, which verification it
  // is, and a masked hint of the contact.
  const { actionUrl, verificationId, maskedDestination } = stopped.body.error.customProperties;
  expect([stopped.status, maskedDestination]).toEqual([403, '***-0148']);
  const answer = (otpCode: string, url: string) =>
    ask('PUT', '/api/public/auth/sms', { otpCode, channel: 'SMS', verificationId, iframe: false, actionUrl: url });
  const wrong = await answer('none', actionUrl);
  // A wrong code brings a new action URL in the error. From then on the old URL is refused even
  // with the right code, which the next check shows.
  const next = wrong.body.error.customProperties.actionUrl;
  expect((await answer(last()?.code ?? '', actionUrl)).body.error.code).toBe('SESSION_EXPIRED');
  // A URL that the service didn't issue gets the same refusal as an outdated one.
  expect((await answer(last()?.code ?? '', 'https://elsewhere.example/1')).body.error.code).toBe('SESSION_EXPIRED');
  // The right code still works at the new URL, so the refused attempts before it didn't use it up.
  expect((await answer(last()?.code ?? '', next)).body.accessToken).toBeTruthy();
});

test('a number that was not proved for a year opens its account by e-mail only', async () => {
  const ben = '+13125550112';
  const send = () => ask('POST', '/api/public/auth/sms', { loginId: ben, channel: 'SMS', resend: false });
  const answer = (path: string, more: object) =>
    ask('PUT', path, { loginId: ben, otpCode: last()?.code, iframe: false, ...more });
  // This first round proves the number by text message, which starts the year that the test then
  // lets pass.
  await send();
  await answer('/api/public/auth/sms', { channel: 'SMS' });
  // 400 days are safely more than a year, leap years included.
  service.clock.set(new Date(Date.now() + 400 * 24 * 60 * 60 * 1000));
  const sentBefore = messages(service.world).length;
  const { dataExchangeToken } = (await send()).body;
  // The request for a text message was answered with a token and sent nothing.
  expect(messages(service.world)).toHaveLength(sentBefore);
  // The token links the e-mail round to the phone number that asked for it; loginId is still the
  // number, yet the code goes to Ben's mailbox.
  await ask('POST', '/api/public/auth/email', { loginId: ben, dataExchangeToken, resend: false });
  expect(last()).toMatchObject({ channel: 'EMAIL', to: 'ben@zelk.test' });
  const opened = await answer('/api/public/auth/email', { dataExchangeToken });
  // The token is judged by the service's clock, which now runs 400 days ahead of the real one.
  expect(memberOf(opened.body.accessToken, service.world, service.clock.now())).toBe(BEN_ID);
  // Whoever reads the mailbox has not shown that the number is still theirs.
  expect((await send()).body.dataExchangeToken).toBeTruthy();
});

test.each(DEMO_MEMBERS)('$firstName signs in by password, text message and email', async (member) => {
  const { id, email, phoneNumber } = member;
  // The first request sends a code and the second answers with it. Both carry the same login
  // fields, so the channel is repeated for text messages.
  const byCode = async (path: string, login: object) => {
    await ask('POST', path, { ...login, resend: false });
    return ask('PUT', path, { ...login, otpCode: last()?.code, iframe: false });
  };
  const replies = [
    await ask('PUT', '/api/public/auth/pwd', { loginId: email, password: member.password, iframe: false }),
    await byCode('/api/public/auth/sms', { loginId: phoneNumber, channel: 'SMS' }),
    await byCode('/api/public/auth/email', { loginId: email }),
  ];
  const memberIds = replies.map(({ body }) => memberOf(body.accessToken, service.world, service.clock.now()));
  // All three ways have to lead to the same member, not just to some valid session.
  expect(memberIds).toEqual([id, id, id]);
});
