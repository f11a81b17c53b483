/** @jest-environment node */
import { World } from '../../kit/world.ts';
import { leaseDetailsOf } from '../leases/offers.ts';
import { trackedOf } from '../rent/past-payments.ts';
import { postMonthlyRent, rentOf } from '../rent/world.ts';
import { listingOf } from '../residence/buildings.ts';
import { homeOf } from '../residence/homes.ts';
import { removeHome } from '../residence/remove-home.ts';
import { connectHome } from '../residence/switch-home.ts';
import { ADA_ID } from '../start/members.ts';
import { historyOf, reportingOf } from './world.ts';

test.each([
  ['in the middle of a month', '2026-05-20T16:00:00Z'],
  ['on its last evening in New York', '2026-06-01T02:00:00Z'],
])('Ada’s reported leases match her lease on record and the rent that she paid, %s', (_, moment) => {
  const now = new Date(moment);
  const world = new World(() => now);
  const [current, former] = reportingOf({ world, memberId: ADA_ID }).enrollments.map(({ lease }) => lease);
  const home = homeOf(world, ADA_ID);
  const listing = listingOf(home?.uuid ?? '');
  const onRecord = listing && leaseDetailsOf(world, home?.leaseId ?? '', listing);
  expect([current?.leaseStartDate, current?.leaseEndDate]).toEqual([onRecord?.startDate, onRecord?.endDate]);

  const months = (days: string[]) => [...new Set(days.map((day) => day.slice(0, 7)))].sort();
  const paid = months((rentOf(world, ADA_ID, now)?.payments ?? []).map(({ madeAt }) => madeAt));
  const { checks } = trackedOf(world, ADA_ID);
  // Each is paid in the month before it is due, the first one outside the app.
  expect([current?.leaseStartDate, paid[0]]).toEqual(['2025-06-01', '2025-06']);
  const mailed = months(checks.map(({ createdAt }) => createdAt));
  expect([mailed[0], mailed.at(-1)]).toEqual(['2024-03', '2025-04']);
  expect([former?.leaseStartDate, former?.leaseEndDate]).toEqual(['2024-04-01', '2025-05-31']);
  expect(checks[0]?.amountCents).toBe((former?.monthlyRent ?? 0) * 100);
});

const leave: Record<string, (world: World, unitUuid: string) => void> = {
  'switched away from': (world) => connectHome(world, ADA_ID, { uuid: 'another-home' }),
  removed: (world, unitUuid) => removeHome(world, ADA_ID, unitUuid),
};

test.each(Object.keys(leave))('a month that nobody paid is asked about in a home that was %s', (way) => {
  let now = new Date('2026-05-20T16:00:00Z');
  const world = new World(() => now);
  rentOf(world, ADA_ID, now);
  leave[way]?.(world, homeOf(world, ADA_ID)?.uuid ?? '');
  now = new Date('2026-07-10T16:00:00Z');
  postMonthlyRent(world);
  const [current] = reportingOf({ world, memberId: ADA_ID }).enrollments;
  expect(current && historyOf(world, current).slice(0, 2)).toMatchObject([
    { dueOn: '2026-06-01', status: 'PAYMENT_VERIFICATION_REQUIRED' },
    { dueOn: '2026-05-01', status: 'REPORTED' },
  ]);
});

test('a month is reported once its rent has been paid', () => {
  let now = new Date('2026-05-20T16:00:00Z');
  const world = new World(() => now);
  const account = rentOf(world, ADA_ID, now);
  now = new Date('2026-07-10T16:00:00Z');
  postMonthlyRent(world);
  const latest = () => {
    const [current] = reportingOf({ world, memberId: ADA_ID }).enrollments;
    const history = current ? historyOf(world, current) : [];
    return history.slice(0, 2).map(({ dueOn, status }) => `${dueOn} ${status}`);
  };
  expect(latest()).toEqual(['2026-06-01 PAYMENT_VERIFICATION_REQUIRED', '2026-05-01 REPORTED']);
  account?.credits.push({ id: 'paid', description: 'Paid', amountCents: 4280_00, date: '2026-07-09' });
  expect(latest()).toEqual(['2026-07-01 SCHEDULED', '2026-06-01 REPORTED']);
});
