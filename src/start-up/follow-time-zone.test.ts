import { restartApp } from '@platform/app-restart';
import { AppState, type AppStateStatus } from 'react-native';
import { followTimeZone } from './follow-time-zone';

jest.mock('@platform/app-restart', () => ({ restartApp: jest.fn() }));

const MINUTE_MS = 60_000;
const WINTER = Date.UTC(2026, 0, 15, 12);

/** Moves on at each look, since the device's zone is asked for anew only after a while. */
let stopwatch = 0;

afterEach(() => jest.restoreAllMocks());

test.each([
  ['a traveler returns after the landing', 'America/Los_Angeles', 300, 300 * MINUTE_MS, true],
  ['the engine follows by itself, as a browser’s does', 'America/Los_Angeles', 480, 300 * MINUTE_MS, false],
  ['a traveler only looked up a code', 'America/Los_Angeles', 300, MINUTE_MS, false],
  ['a member stayed at home', 'America/New_York', 300, 300 * MINUTE_MS, false],
])('%s', (_, zone, engineOffset, awayMs, restarts) => {
  jest.mocked(restartApp).mockClear();
  jest.spyOn(performance, 'now').mockImplementation(() => (stopwatch += MINUTE_MS));
  jest.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(engineOffset);
  const clock = jest.spyOn(Date, 'now').mockReturnValue(WINTER);
  const device = jest.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions');
  const isIn = (timeZone: string) => device.mockReturnValue({ timeZone } as Intl.ResolvedDateTimeFormatOptions);
  const listen = jest.spyOn(AppState, 'addEventListener');

  isIn('America/New_York');
  followTimeZone();
  const tell = listen.mock.calls[0]?.[1] as (state: AppStateStatus) => void;
  tell('background');
  isIn(zone);
  clock.mockReturnValue(WINTER + awayMs);
  tell('active');
  expect(jest.mocked(restartApp).mock.calls).toEqual(restarts ? [[{ keepsLink: true }]] : []);
});
