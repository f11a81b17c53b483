import { CentrifugoWebSocket } from './centrifugo-web-socket';

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('however long a phone is offline, the channel tries again every few seconds', async () => {
  jest.useFakeTimers();
  jest.spyOn(Math, 'random').mockReturnValue(0.99);
  const triedAt: number[] = [];
  jest.spyOn(globalThis, 'WebSocket').mockImplementation(() => {
    const socket = { readyState: 0, close() {}, onclose: (_event: object) => {} };
    triedAt.push(Date.now());
    setTimeout(() => socket.onclose({ code: 1006, reason: '' }), 10);
    return socket as unknown as WebSocket;
  });

  const auth = { accessToken: `x.${btoa('{"sub":"ada"}')}.x` };
  const socket = new CentrifugoWebSocket({ auth, getToken: async () => 'x', onPublication() {}, onError() {} });
  socket.connect();
  await jest.advanceTimersByTimeAsync(300_000);
  socket.disconnect();
  const pauses = triedAt.slice(1).map((at, index) => at - (triedAt[index] ?? 0));
  expect(pauses.length).toBeGreaterThan(10);
  expect(Math.max(...pauses)).toBeLessThan(6000);
});
