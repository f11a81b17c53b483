import { readDateRange, readVelloraTiming } from './member-day-timing';

const module = {
  displayStartDate: '2026-12-25T05:00:00Z',
  displayEndDate: '2027-01-05T05:00:00Z',
  promoStartDate: '2027-01-01T05:00:00Z',
  promoEndDate: '2027-01-02T05:00:00Z',
};

test.each([
  ['2026-12-25T04:59:59Z', false, 'Unlocks in 7d'],
  ['2026-12-25T05:00:00Z', true, 'Unlocks in 7d'],
  ['2027-01-01T01:15:00Z', true, 'Unlocks in 3h'],
  ['2027-01-02T04:59:30Z', true, 'Ends in 1m'],
  ['2027-01-04T05:00:00Z', true, 'Ended 2d'],
  ['2027-01-05T05:00:00Z', false, 'Ended 3d'],
])('at %s the banner shows: %s, "%s"', (now, shouldDisplayBanner, countdownText) => {
  expect(readVelloraTiming(module, Date.parse(now))).toEqual({ shouldDisplayBanner, countdownText });
});

test('a module without dates always shows, without a countdown', () => {
  expect(readVelloraTiming({}, 0)).toEqual({ shouldDisplayBanner: true, countdownText: undefined });
});

test('dates in a format of their own are Eastern times', () => {
  const range = { startDate: '07/04/2026 9:30 AM', startDateInputFormat: 'MM/DD/YYYY h:mm A' };
  const at = (now: string) => readDateRange(range, Date.parse(now));
  expect(at('2026-07-04T13:29:59Z')).toMatchObject({ isBeforeStartDate: true, formattedStartDate: '07/04/2026' });
  expect(at('2026-07-04T13:30:00Z')).toMatchObject({ isBeforeStartDate: false, formattedEndDate: '' });
});
