import { EventEmitter } from 'node:events';
import { createTestStore } from '../test-support';
import { CentrifugoWebSocket } from './centrifugo-web-socket';
import { isRecoverableCentrifugeError } from './protocol';
import { retainChannel } from './session';

class MockEndpoint extends EventEmitter {
  state = 'connecting';
  subscription?: MockEndpoint;
  connect = jest.fn();
  disconnect = jest.fn();
  subscribe = jest.fn();
  unsubscribe = jest.fn();
  setToken = jest.fn();
  removeSubscription() {}
  newSubscription() {
    this.subscription = new MockEndpoint();
    return this.subscription;
  }
}

let mockClients: MockEndpoint[];
const mockConnect = () => mockClients[mockClients.push(new MockEndpoint()) - 1];
jest.mock('centrifuge', () => ({ Centrifuge: jest.fn(() => mockConnect()) }));

const auth = { accessToken: `x.${btoa('{"sub":"ada"}')}.x` };

function connect() {
  const callbacks = { onUnrecoverableError: jest.fn(), onClose: jest.fn(), onError() {}, onPublication() {} };
  const socket = new CentrifugoWebSocket({ auth, getToken: async () => '', ...callbacks });
  socket.connect();
  const client = mockClients[0] as MockEndpoint;
  return { socket, client, subscription: client.subscription as MockEndpoint, ...callbacks };
}

beforeEach(() => {
  mockClients = [];
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

test.each([
  ['client', 'disconnected', 3502, 10, 'max_reconnect_attempts'],
  ['client', 'disconnected', 3500, 3, 'auth_expired'],
  ['client', 'disconnected', 3501, 0, 'server_disconnect'],
  ['subscription', 'unsubscribed', 103, 5, 'max_subscription_retries'],
] as const)('a %s that is %s with code %d is retried %d times', (name, event, code, retries, reason) => {
  const connection = connect();
  for (let attempt = 0; attempt < retries; attempt += 1) {
    connection[name].emit(event, { code });
    expect(jest.getTimerCount()).toBe(1);
    jest.runOnlyPendingTimers();
  }
  expect(connection.onClose).not.toHaveBeenCalled();
  connection[name].emit(event, { code });
  expect(connection.onUnrecoverableError.mock.calls).toEqual([[expect.any(Error), { reason }]]);
  expect(connection.onClose).toHaveBeenCalledWith(0, expect.any(String), true);
  expect(connection.client.connect.mock.calls.length + connection.subscription.subscribe.mock.calls.length).toBe(
    retries + 2,
  );
});

test('an orderly close cancels what was scheduled', () => {
  const { socket, client, subscription } = connect();
  client.emit('disconnected', { code: 3502 });
  subscription.emit('unsubscribed', { code: 103 });
  socket.disconnect();
  expect([jest.getTimerCount(), socket.getClientState()]).toEqual([0, null]);
});

test('waiting for a connection times out and leaves no listener behind', async () => {
  const { socket, client } = connect();
  const waiting = socket.waitForConnection();
  jest.advanceTimersByTime(10_000);
  await expect(waiting).rejects.toThrow('Connection timeout');
  expect(client.listenerCount('connected')).toBe(1);
});

test('temporary errors, the client’s own and an expired token are recoverable', () => {
  const errors = [{ code: 3000, temporary: true }, { code: 2 }, { code: 109 }, { code: 100 }, { code: '2' }, undefined];
  expect(errors.map(isRecoverableCentrifugeError)).toEqual([true, true, true, false, false, false]);
});

test('screens share one channel, which reports a long outage and closes with the last of them', () => {
  const { dispatch, state } = createTestStore();
  const [releaseFirst, releaseSecond] = [retainChannel(dispatch, auth), retainChannel(dispatch, auth)];
  const [client, ...others] = mockClients;
  client?.subscription?.emit('subscribing', {});
  expect([others, state().connectionError]).toEqual([[], null]);
  jest.advanceTimersByTime(5000);
  expect(state().connectionError?.type).toBe('connection_lost');
  client?.subscription?.emit('subscribed', { wasRecovering: true, recovered: true });
  expect(state()).toMatchObject({ isConnected: true, connectionError: null });

  releaseFirst();
  expect(client?.disconnect).not.toHaveBeenCalled();
  releaseSecond();
  expect(client?.disconnect).toHaveBeenCalled();
});
