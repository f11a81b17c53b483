/*
 * Drives the clock with fake timers and a simulated network, and checks what it tells after a
 * first answer, a changed device clock, a failure and repeated triggers. The tests rely on jest
 * moving the date and the steady performance counter separately: advancing timers moves both,
 * setting the system time only the date.
 */
import { DAY_MS } from './durations';
import { type ClockSurroundings, TrustedClock } from './trusted-clock';

const TRUTH = Date.parse('2025-06-10T12:00:00Z');

/** A device whose clock is a day ahead, and a network that knows better. */
function setUp(overrides: Partial<ClockSurroundings> = {}) {
  // Keeps the listeners that the clock registers, so that a test can fire a return or a
  // reconnection itself.
  const events: Record<string, () => void> = {};
  // True time minus device time, which is what has to be added to the device's clock. True time
  // follows the steady counter, so setting the date doesn't disturb it. `started` is assigned
  // further down, but read only once a test starts the clock.
  const measureClockError = jest.fn(async () => TRUTH + performance.now() - started - Date.now());
  const clock = new TrustedClock({
    measureClockError,
    onForeground: (listener) => {
      events.foreground = listener;
    },
    onNetworkConnect: (listener) => {
      events.connect = listener;
    },
    isInForeground: () => true,
    ...overrides,
  });
  const started = performance.now();
  return { clock, measureClockError, events };
}

beforeEach(() => jest.useFakeTimers({ now: TRUTH + DAY_MS }));
afterEach(() => jest.useRealTimers());

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

test('the device clock counts until the network has answered, then no longer', async () => {
  const { clock } = setUp();
  clock.start();
  // The measurement is asynchronous, so right after the start the device's wrong day still shows.
  expect(clock.unixTimestamp).toBe(TRUTH + DAY_MS);
  await pass(1500);
  expect(clock.isoTime).toBe('2025-06-10T12:00:01.500Z');
  expect(clock.getEasternDateTimeString()).toBe('2025-06-10T08:00:01-04:00');
});

test('a clock that is set while the app is open is found out at the next tick', async () => {
  const { clock } = setUp();
  const seen: number[] = [];
  const stop = clock.registerTimeUpdateCallback(() => seen.push(clock.unixTimestamp - TRUTH));
  await pass(10_000);
  jest.setSystemTime(Date.now() + 3 * DAY_MS);
  // The tick at 11 seconds sees the jump, and the last request is long enough ago to ask at once.
  await pass(1001);
  expect(clock.unixTimestamp - TRUTH).toBe(11_001);
  // Set again at once: the network may not be asked yet, but is as soon as it may.
  jest.setSystemTime(Date.now() - DAY_MS);
  // The tick at 12 seconds sees the second jump but comes too early to ask. The doubt stays until
  // the tick at 16 seconds, five after the last request.
  await pass(5000);
  expect(clock.unixTimestamp - TRUTH).toBe(16_001);
  stop();
  const count = seen.length;
  expect(count).toBeGreaterThanOrEqual(16);
  await pass(5000);
  expect(seen).toHaveLength(count);
});

test('a clock that was set is looked into until the network has answered', async () => {
  const { clock, measureClockError } = setUp();
  clock.registerTimeUpdateCallback(() => undefined);
  await pass(10_000);
  jest.setSystemTime(Date.now() + 3 * DAY_MS);
  measureClockError.mockRejectedValueOnce(new Error('unreachable'));
  // The request at 11 seconds fails and the next is allowed at 16. The regular one, at 60, would
  // come too late for this check.
  await pass(7000);
  expect(clock.unixTimestamp - TRUTH).toBe(17_000);
});

test('synchronises each minute, on return and on reconnection, never twice within five seconds', async () => {
  const { clock, measureClockError, events } = setUp();
  clock.start();
  // A second start must not add another interval or more listeners, or the counts below would
  // rise.
  clock.start();
  await pass(4999);
  events.foreground?.();
  expect(measureClockError).toHaveBeenCalledTimes(1);
  await pass(1);
  events.foreground?.();
  // Comes at the same moment as the return above, so the five-second limit swallows it.
  events.connect?.();
  expect(measureClockError).toHaveBeenCalledTimes(2);
  await pass(55_000);
  expect(measureClockError).toHaveBeenCalledTimes(3);
});

test('a failed synchronisation keeps what was known', async () => {
  let isDown = false;
  const { clock } = setUp({
    measureClockError: async () => {
      if (isDown) throw new Error('unreachable');
      return -DAY_MS;
    },
  });
  clock.start();
  await pass(0);
  isDown = true;
  await pass(60_000);
  // The request at 60 seconds failed, yet the day found at the start is still subtracted.
  expect(clock.unixTimestamp).toBe(TRUTH + 60_000);
});
