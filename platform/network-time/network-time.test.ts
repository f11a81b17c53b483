import { createSocket, type Socket } from 'node:dgram';
import type { AddressInfo } from 'node:net';
import { measureClockError } from './index.ts';
import { NtpClientError } from './ntp-client-error';
import { makeQuestion, readAnswer } from './sntp-packet';

/** The native module, played by this machine's own sockets. */
jest.mock('expo', () => ({
  requireNativeModule: () => ({
    exchange: (packet: string, host: string, port: number) =>
      new Promise((resolve) => {
        const socket: Socket = jest.requireActual('node:dgram').createSocket('udp4').unref();
        socket.once('message', (answer) => {
          socket.close();
          resolve(answer.toString('base64'));
        });
        socket.send(Buffer.from(packet, 'base64'), port, host);
      }),
  }),
}));

const UNIX_EPOCH = 2_208_988_800;
const AHEAD = 90_000;
/** How far an answer may be off because this machine was busy; every mistake in the sum is larger. */
const DELAY = 5_000;

/** The answer of a time server whose clock is ahead of ours. */
function answerTo(question: Uint8Array, now = Date.now() + AHEAD): Uint8Array {
  const answer = new Uint8Array(48);
  const view = new DataView(answer.buffer);
  answer.set([0b00_100_100, 2]);
  answer.set(question.subarray(40, 48), 24);
  for (const at of [32, 40]) {
    view.setUint32(at, Math.floor(now / 1000) + UNIX_EPOCH);
    view.setUint32(at + 4, ((now % 1000) / 1000) * 2 ** 32);
  }
  return answer;
}

test('an answer is read only when it fits the question and the server knows the time', () => {
  const question = makeQuestion();
  const moment = Date.parse('2025-06-10T12:00:00.250Z');
  expect(Math.round(readAnswer(answerTo(question, moment), question).sentAt)).toBe(moment);
  const afterRestart = Date.parse('2040-01-01T00:00:00Z');
  expect(readAnswer(answerTo(question, afterRestart), question).receivedAt).toBe(afterRestart);
  expect(() => readAnswer(answerTo(makeQuestion()), question)).toThrow('another question');
  const unsure = answerTo(question);
  unsure[1] = 0;
  expect(() => readAnswer(unsure, question)).toThrow('does not know');
  expect(() => readAnswer(new Uint8Array(4), question)).toThrow('too short');
});

describe('on a phone', () => {
  let timeServer: Socket;
  let address: string;

  beforeEach((done) => {
    timeServer = createSocket('udp4');
    timeServer.bind(0, '127.0.0.1', () => {
      address = `127.0.0.1:${(timeServer.address() as AddressInfo).port}`;
      done();
    });
  });
  afterEach((done) => {
    timeServer.close(done);
  });

  test('a time server tells how far the clock is off', async () => {
    timeServer.on('message', (question, from) => timeServer.send(answerTo(question), from.port, from.address));
    const error = await measureClockError({ servers: [address], serviceUrl: '', timeout: 2000 });
    expect(Math.abs(error - AHEAD)).toBeLessThan(DELAY);
  });

  test('the service helps out when no time server answers', async () => {
    const answer = { ok: true, status: 200, json: async () => ({ now: new Date(Date.now() - AHEAD).toISOString() }) };
    globalThis.fetch = jest.fn(async () => answer as Response);
    const error = await measureClockError({ servers: [address], serviceUrl: '/time', timeout: 100 });
    expect(Math.abs(error + AHEAD)).toBeLessThan(DELAY);

    // A service that doesn't know the path still dates its refusal.
    const date = new Date(Date.now() + AHEAD - 30_000).toUTCString();
    const refusal = { ok: false, status: 404, headers: new Headers({ date, age: '30' }) };
    globalThis.fetch = jest.fn(async () => refusal as Response);
    const errorByDate = await measureClockError({ servers: [], serviceUrl: '/time', timeout: 100 });
    expect(Math.abs(errorByDate - AHEAD)).toBeLessThan(DELAY);

    globalThis.fetch = jest.fn(async () => Promise.reject(new TypeError('offline')));
    const failure = measureClockError({ servers: [], serviceUrl: '/time', timeout: 100 });
    await expect(failure).rejects.toMatchObject({ name: 'TypeError', message: 'offline', server: '/time' });
  });
});

test('a failure without a name or message is called "Empty"', () => {
  expect(new NtpClientError({}, 'one')).toMatchObject({ name: 'Empty', message: 'Empty', server: 'one' });
  expect(new NtpClientError({ name: 7, message: 8 }, 'one')).toMatchObject({ name: '7', message: '8' });
});
