/** @jest-environment node */
import type { AddressInfo } from 'node:net';
import { Centrifuge, type Options } from 'centrifuge';
import WebSocket from 'ws';
import { serve } from '../../kit/server.ts';
import { Service } from '../../kit/service.ts';
import { SOCKET_PATH } from '../../kit/socket.ts';
import { makeToken } from '../identity/jwt.ts';
import { memberOf } from '../identity/member-of.ts';
import { ADA_ID, BEN_ID } from '../start/members.ts';
import { conciergeChannel, HISTORY_SIZE, publish } from './channels.ts';
import { createRealtimeSocket } from './connection.ts';

/**
 * One server and one service carry the whole run on a port the system picks, so each test has to
 * leave the shared state as it found it.
 */
const socket = createRealtimeSocket(1);
const service = new Service({ routes: [], contentFields: [], socket, memberOf });
const server = serve(service, {}, null);
const ADAS_CHANNEL = conciergeChannel(ADA_ID);
let client: Centrifuge;

beforeAll(() => new Promise<void>((resolve) => server.listen(0, resolve)));
afterAll(() => server.close());
// The client goes first. With its 20 ms reconnect delay it could otherwise come back while the
// next test is being set up.
afterEach(() => {
  client.disconnect();
  service.reset();
});

/**
 * A negative number of seconds gives a token that has already expired: -5 puts its expiry five
 * seconds before its issue time.
 */
function tokenFor(sub: string, seconds = 600) {
  const now = Math.floor(Date.now() / 1000);
  return makeToken({ sub, sid: 'session', use: 'access', iat: now, exp: now + seconds });
}

/**
 * Resolves with the first event after the call, so it must be called before the event can fire. It
 * never rejects, and an event that doesn't come shows up as a test timeout.
 */
const next = <Event>(emitter: { once: (name: never, listener: never) => unknown }, name: string) =>
  new Promise<Event>((resolve) => emitter.once(name as never, resolve as never));

/**
 * The options are spread last, so a test can replace the token or add its own callbacks. The
 * publication listener is attached before subscribing, so nothing that arrives is left out of the
 * list. Each call replaces the shared client, and only the latest one is disconnected after the
 * test.
 */
function listen(options: Partial<Options> = {}, channel = ADAS_CHANNEL) {
  const url = `ws://localhost:${(server.address() as AddressInfo).port}${SOCKET_PATH}`;
  client = new Centrifuge(url, { websocket: WebSocket, token: tokenFor(ADA_ID), minReconnectDelay: 20, ...options });
  const subscription = client.newSubscription(channel);
  const received: unknown[] = [];
  subscription.on('publication', ({ data }) => received.push(data));
  subscription.subscribe();
  client.connect();
  return { subscription, received };
}

test('what is published while the client reconnects arrives once and in order', async () => {
  const { subscription, received } = listen();
  await next(subscription, 'subscribed');
  publish(service.world, ADAS_CHANNEL, 'one');
  publish(service.world, conciergeChannel(BEN_ID), 'for Ben');
  await next(subscription, 'publication');

  // This drops the connection but keeps the history, so the two messages published next can only
  // reach the client through recovery.
  socket.reset();
  publish(service.world, ADAS_CHANNEL, 'two');
  publish(service.world, ADAS_CHANNEL, 'three');
  expect(await next(subscription, 'subscribed')).toMatchObject({ wasRecovering: true, recovered: true });
  publish(service.world, ADAS_CHANNEL, 'four');
  await next(subscription, 'publication');
  expect(received).toEqual(['one', 'two', 'three', 'four']);
});

test.each<[string, () => void]>([
  ['was reset', () => service.reset()],
  [
    'overflowed',
    () => {
      socket.reset();
      // The loop runs one time more than the history holds, so the oldest missed message is gone
      // by the time the client returns.
      for (let count = 0; count <= HISTORY_SIZE; count++) publish(service.world, ADAS_CHANNEL, count);
    },
  ],
])('the client is told that it missed something when the history %s', async (_, loseHistory) => {
  const { subscription, received } = listen();
  await next(subscription, 'subscribed');
  loseHistory();
  expect(await next(subscription, 'subscribed')).toMatchObject({ wasRecovering: true, recovered: false });
  expect(received).toEqual([]);
});

// Code 103 is Centrifuge's "permission denied". The second name adds Ada's id to Ben's channel,
// which must not be enough to let her in.
test.each([conciergeChannel(BEN_ID), `${conciergeChannel(BEN_ID)}#${ADA_ID}`, 'zelk_user:concierge'])(
  'Ada may not subscribe to %s',
  async (channel) => {
    expect(await next(listen({}, channel).subscription, 'unsubscribed')).toMatchObject({ code: 103 });
  },
);

test('a forged token ends the connection for good', async () => {
  // The extra letter spoils the signature. Code 3500 is in the range after which a Centrifuge
  // client doesn't reconnect.
  listen({ token: `${tokenFor(ADA_ID)}x` });
  expect(await next(client, 'disconnected')).toMatchObject({ code: 3500 });
});

test('an expired token is replaced, and pings and a refresh keep the connection open', async () => {
  // The first replacement lasts three seconds and later ones ten minutes, so two calls are
  // expected: one for the expired token and one for the short one.
  const getToken = jest.fn(async () => tokenFor(ADA_ID)).mockImplementationOnce(async () => tokenFor(ADA_ID, 3));
  const { subscription } = listen({ token: tokenFor(ADA_ID, -5), getToken, maxServerPingDelay: 1500 });
  await next(subscription, 'subscribed');
  const onReconnect = jest.fn();
  // Attached only once the subscription is up, so the first connection isn't counted as a
  // reconnect.
  client.on('connecting', onReconnect);

  // The wait has to outlast the three-second token, or the second call wouldn't have happened yet.
  await new Promise((resolve) => setTimeout(resolve, 4000));
  expect(getToken).toHaveBeenCalledTimes(2);
  expect(onReconnect).not.toHaveBeenCalled();
});
