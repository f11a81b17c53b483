import type { CrashEvent } from '@platform/crash-reporting/types';
import { createSentryBeforeSendHandler } from './before-send';
import { scrubEmailFromEvent } from './email-scrubbing';
import { teamFromError } from './screen-teams';

const navigation = (name?: string) => ({ isReady: () => Boolean(name), getCurrentRoute: () => ({ name }) });
const handler = (screen?: string) =>
  createSentryBeforeSendHandler(navigation(screen), {
    appState: () => 'active',
    networkType: () => 'wifi',
  });

const httpFailure = (parts: object) => Object.assign(new Error('Request failed'), { isAxiosError: true, ...parts });
const refused = httpFailure({
  code: 'ERR_BAD_REQUEST',
  config: { method: 'post', url: '/unit/0b0f3b52-5f0c-4b7e-9a54-0d9c40f8f0b1/payments/2026-12-26/1234' },
  response: { status: 409, data: { error: { code: 'DUPLICATE' } } },
});
const exception = (type: string, value: string): CrashEvent => ({ exception: { values: [{ type, value }] } });

test('a failed request is dropped unless it asked to be tracked, and then grouped by its stable parts', () => {
  const tags = { operationId: 'payRent', path: '/payment', svc: 'payment' };
  expect(handler()({ tags }, { originalException: refused })).toBeNull();
  const sent = handler()({ tags: { ...tags, sentryTrack: 'true' } }, { originalException: refused });
  expect(sent?.tags?.error_type).toBe('api');
  expect(sent?.fingerprint).toEqual([
    'type-api',
    'method-POST',
    'path-/unit/:uuid/payments/:date/:id',
    'status-class-4xx',
    'code-DUPLICATE',
    'svc-payment',
  ]);
});

test.each<[string, CrashEvent, unknown]>([
  [
    'a thrown object that says nothing, also tracked',
    { ...exception('Error', '[object Object]'), tags: { sentryTrack: '1' } },
    {},
  ],
  ['an aborted request', {}, Object.assign(new Error('x'), { name: 'AbortError' })],
  ['no connection', {}, new Error('Network Error.')],
  ['no connection, wrapped', {}, Object.assign(new Error('x'), { cause: httpFailure({ code: 'ERR_NETWORK' }) })],
  ['a wrapped request failure', {}, Object.assign(new Error('x'), { cause: refused })],
  ['an abort that only the kit named', exception('AbortSignalError', 'x'), new Error('x')],
])('%s is not sent', (_, event, failure) => {
  expect(handler()(event, { originalException: failure })).toBeNull();
});

test('what is left is named by team, screen and surroundings; only fatal events keep attachments', () => {
  const failure = new Error('no home');
  failure.stack = 'Error: no home\n    at draw (/app/src/teams/member-loyalty/features/x/Screen.tsx:3:9)';
  const hint = { originalException: failure, attachments: ['picture'] };
  const sent = handler('PaymentSummary')({}, hint);
  expect(sent?.tags).toMatchObject({
    team: 'payments',
    screen: 'PaymentSummary',
    app_state: 'active',
    network_type: 'wifi',
  });
  expect(sent?.fingerprint).toContain('file-Screen.tsx');
  expect(hint.attachments).toEqual([]);
  expect(handler()({}, { originalException: failure })?.tags?.team).toBe('member-loyalty');

  const fatal = { originalException: failure, attachments: ['picture'] };
  handler()({ level: 'fatal' }, fatal);
  expect(fatal.attachments).toHaveLength(1);
  expect(teamFromError({ stack: 'at /src/teams/Payments/x' })).toBeUndefined();
});

test('what the kit noted on the way keeps its places, without what members saw or entered', () => {
  const sent = handler()(
    {
      request: {
        url: 'https://zelk.test/auth/callback?code=secret',
        headers: { Referer: '/?secret', 'User-Agent': 'Safari' },
      },
      breadcrumbs: [
        { category: 'xhr', data: { method: 'GET', url: '/-/api/places?near=secret', status_code: 200 } },
        { category: 'navigation', data: { from: '/?secret', to: '/wallet#secret' } },
        { category: 'ui.click', message: 'main > button[aria-label="secret"]' },
        { category: 'console', message: 'A link could not be opened', data: { arguments: ['secret'] } },
        { category: 'touch', message: 'Touch: secret', data: { path: [{ name: 'PointsCard', label: 'secret' }] } },
      ],
    },
    { originalException: new Error('x') },
  );
  expect(JSON.stringify(sent)).not.toContain('secret');
  expect(sent?.request).toEqual({ url: 'https://zelk.test/auth/callback', headers: { 'User-Agent': 'Safari' } });
  expect(sent?.breadcrumbs).toMatchObject([
    { data: { method: 'GET', url: '/-/api/places', status_code: 200 } },
    { data: { from: '/', to: '/wallet' } },
    { message: 'main > button' },
    { message: 'A link could not be opened' },
    { data: { path: [{ name: 'PointsCard' }] } },
  ]);
});

test('reports hold no e-mail address anywhere', () => {
  const event: CrashEvent = {
    message: 'for ada@zelk.test',
    user: { id: '1', email: 'ada@zelk.test', username: 'ada' },
    extra: { deep: [{ note: 'mail ada@zelk.test now' }] },
    breadcrumbs: [{ message: 'ada@zelk.test' }],
    exception: { values: [{ type: 'Error', value: 'ada@zelk.test is unknown' }] },
  };
  const sent = handler()(event, { originalException: new Error('x') });
  expect(JSON.stringify(sent)).not.toContain('ada');
  expect(sent?.user).toEqual({ id: '1' });
});

test.each([
  ['No member with +1 (212) 555-0148', 'No member with [number]'],
  ['Card 4111 1111 1111 1111 was declined', 'Card [number] was declined'],
  ['Account 000123456789, routing 021000021.', 'Account [number], routing [number].'],
  ['Sent Bearer abc.def-123 and eyJhbGciOi.eyJzdWIi.c2ln', 'Sent Bearer [token] and [token]'],
  ['No screen for /checkout/7?clientSecret=s3cr3t-value', 'No screen for /checkout/7?clientSecret=[token]'],
  ['__Host-zelk-rt=s3cr3t-value; accessToken: "0123abcd4567"', '__Host-zelk-rt=[token]; accessToken: "[token]"'],
  ['Unit 0b0f3b52-5f0c-4b7e-9a54-0d9c40f8f0b1 on 2026-12-28 10:15, $1250.00 of 3', undefined],
])('“%s” is sent as “%s”', (text, sent) => {
  const report = handler()(exception('Error', text), { originalException: new Error('x') });
  expect(report?.exception?.values?.[0]?.value).toBe(sent ?? text);
});

test('a report that cannot be cleaned goes out without its texts', () => {
  const event = exception('Error', 'ada@zelk.test') as CrashEvent;
  Object.defineProperty(event, 'contexts', {
    get: () => {
      throw new Error('unreadable');
    },
  });
  expect(() => scrubEmailFromEvent(event)).toThrow();
  const sent = handler()(event, { originalException: new Error('x') });
  expect(sent?.exception?.values?.[0]).toEqual({ type: 'Error', mechanism: undefined });
});
