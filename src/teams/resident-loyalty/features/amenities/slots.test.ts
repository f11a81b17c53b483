import { getAvailableDates, getDurationOptionsForDate, getTimeSlotsForDate } from './slots';

const night = {
  id: 'night',
  timezone: 'America/New_York',
  startTime: '22:00:00',
  endTime: '04:00:00',
  intervalMinutes: 60,
};

test.each([
  ['2027-01-10', [0, 1, 2, 3, 22, 23], '2027-01-11T08:00:00Z'],
  ['2027-03-13', [0, 1, 3, 22, 23], '2027-03-14T07:00:00Z'],
  ['2027-11-06', [0, 1, 2, 3, 22, 23], '2027-11-07T08:00:00Z'],
])('the night of %s follows the building’s clock', (date, hours, lastStart) => {
  const slots = getTimeSlotsForDate([night], date);
  expect(slots.map(({ startTime }) => Number(startTime.slice(0, 2)))).toEqual(hours);
  const last = slots.filter(({ startTime }) => startTime === '03:00:00');
  expect(last.map(({ start }) => start)).toEqual([Date.parse(lastStart)]);
  expect(last.flatMap((slot) => getDurationOptionsForDate([night], date, slot)).map(({ label }) => label)).toEqual([
    '1 hr',
  ]);
});

test('an evening event sent in UTC is listed on its local day', () => {
  const event = {
    occurrence: { occurrenceId: 'film', startsAt: '2027-01-11T01:00:00Z' },
    ticketOptions: [{ availability: 3 }],
  };
  expect(getAvailableDates([{ ...night, daysOfWeek: [] }], Date.parse('2027-01-01T12:00:00Z'), [event])).toEqual([
    '2027-01-10',
  ]);
});
