/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { ADA_ID } from '../start/members.ts';
import { getMerchant, MERCHANTS } from '../town/merchants.ts';
import { TOWN_CENTER } from '../town/plan.ts';
import { classesOf, tableTimesOf } from './availability.ts';
import { isOpenAt } from './category-filters.ts';
import { omnisearch } from './omnisearch.ts';

test.each(['2026-03-08T04:50:00Z', '2026-07-06T15:00:00Z', '2026-11-01T01:00:00Z'])(
  'tables and classes at %s lie ahead, within opening hours',
  (instant) => {
    const now = new Date(instant);
    const times = MERCHANTS.flatMap((merchant) => {
      const tables = merchant.bookingProvider ? tableTimesOf(merchant, { now }).map(({ time }) => time) : [];
      const classes = classesOf(new World(), merchant, { now }).map(({ startDateTime }) => startDateTime);
      return [...tables, ...classes].map((time) => ({ merchant, time: new Date(time) }));
    });
    expect(times.length).toBeGreaterThan(100);
    const wrong = times.filter(({ merchant, time }) => time <= now || !isOpenAt(merchant, time));
    expect(wrong.map(({ merchant, time }) => `${merchant.id} ${time.toISOString()}`)).toEqual([]);
  },
);

test('tables follow the time that is asked for', () => {
  const lunch = { startDateTime: '2026-07-09T16:00:00Z', endDateTime: '2026-07-09T18:00:00Z' };
  const tables = tableTimesOf(getMerchant('osteria-lina'), { now: new Date('2026-07-06T15:00:00Z'), ...lunch });
  expect(tables.map(({ time }) => time).join()).toMatch(/^(2026-07-09T1[2-4]:\d\d:00-04:00,?)+$/);
});

test('a studio’s next class stays bookable until ten minutes before it starts', () => {
  const nextAt = (now: number) =>
    classesOf(new World(), getMerchant('form-pilates'), { now: new Date(now) })[0]?.startDateTime ?? '';
  const next = nextAt(Date.parse('2026-07-06T15:00:00Z'));
  const minutesBefore = (minutes: number) => Date.parse(next) - minutes * 60_000;
  expect(nextAt(minutesBefore(11))).toBe(next);
  expect(nextAt(minutesBefore(9))).not.toBe(next);
});

test.each([
  ['osteria l', 'Osteria Lina'],
  ['sushi tonight', 'Sora Table'],
  ['pharm', 'Alder Pharmacy'],
  ['zzzz', undefined],
  ['?!', undefined],
])('a search for "%s" finds %s', (query, name) => {
  const location = { lat: TOWN_CENTER.latitude, lng: TOWN_CENTER.longitude };
  const world = new World(() => new Date('2026-07-06T15:00:00Z'));
  const { merchants } = omnisearch({ world, memberId: ADA_ID }, { query, location, pageSize: 10 }).results;
  expect(merchants.map((merchant) => merchant.name)).toEqual(name ? expect.arrayContaining([name]) : []);
});
