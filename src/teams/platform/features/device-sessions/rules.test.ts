import { formatSessionTime, getSessionDeviceName, toDeviceSessions } from './rules';

const device = (
  name: string,
  current: boolean,
  ...sessions: [id: string, lastAccess: number, current?: boolean][]
) => ({
  device: name,
  current,
  sessions: sessions.map(([id, lastAccess, isCurrent = false]) => ({ id, lastAccess, current: isCurrent })),
});

test('the current sign-in comes first, the others newest first; a mark on one side alone counts nothing', () => {
  const sessions = toDeviceSessions([
    device('Old phone', false, ['a', 5, true], ['b', 9]),
    device('This phone', true, ['c', 1, true], ['d', 7]),
  ]);
  expect(sessions.map(({ sessionId, isCurrent }) => [sessionId, isCurrent])).toEqual([
    ['c', true],
    ['b', false],
    ['d', false],
    ['a', false],
  ]);
});

test.each([
  [{ device: 'ZelkMobile/4.143.0 (Android 16; Pixel 9)' }, 'Pixel 9'],
  [{ device: 'Other', os: 'Windows' }, 'Windows'],
  [{ device: 'iPhone' }, 'iPhone'],
  [{ device: 'ZelkMobile/4.143.0' }, 'Zelk app'],
  [{}, 'Unknown device'],
])('%j is called %s', (record, name) => expect(getSessionDeviceName({ ...record, sessions: [] })).toBe(name));

const now = new Date(2026, 0, 5, 15, 30);
test.each([
  [new Date(2026, 0, 5, 15, 29), 'Active now'],
  [new Date(2026, 0, 5, 15, 10), 'Active 20 minutes ago'],
  [new Date(2026, 0, 5, 9, 5), 'Active today at 9:05 AM'],
  [new Date(2025, 11, 31, 9, 5), 'Active Dec 31, 2025'],
])('%s reads "%s"', (at, text) => expect(formatSessionTime(at.getTime() / 1000, now)).toBe(text));
