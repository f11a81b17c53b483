/** @jest-environment node */
import type { FitnessBrandGroup, FitnessClassEntry } from '@core/features/fitness/types';
import type { RefusalError } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { World } from '../../kit/world.ts';
import { balancesOf } from '../books/balances.ts';
import { flags } from '../flags/flags.ts';
import { setMemberDay } from '../member-day/period.ts';
import { claimRoutes } from '../placements/claims.ts';
import { rankOffers } from '../placements/ranking.ts';
import { ADA_ID } from '../start/members.ts';
import { getMerchant } from '../town/merchants.ts';
import { bookingRoutes } from './booking-routes.ts';
import { classBookings } from './class-bookings.ts';
import { fitnessRoutes } from './routes.ts';
import { findClass, scheduleOf, studioOf } from './schedule.ts';

/**
 * A fixed Monday morning, 8:00 in New York, so that schedules and windows come out the same on
 * each run.
 */
const NOW = new Date('2026-12-28T13:00:00Z');
let now: Date;
let world: World;
beforeEach(() => {
  now = NOW;
  // The world reads the variable through a closure, so a test moves time by assigning now and
  // keeps the same world with its bookings.
  world = new World(() => now);
});

/**
 * Calls the handler directly, found by its path pattern. No URL is matched, so path parameters
 * must be passed by hand, and a path that isn't in the list gives undefined.
 */
function get<Answer>(path: string, query = {}, params = {}): Answer {
  const route = fitnessRoutes.find((known) => known.method === 'GET' && known.path === path);
  const exchange = { world, memberId: ADA_ID, params, query: new URLSearchParams(query) };
  return route?.handle(exchange as unknown as Exchange<never>) as Answer;
}

const detailsOf = (zelkClassId: string) =>
  get<FitnessClassEntry>('/fitness/classes/:zelkClassId/details', {}, { zelkClassId }).summaryDetails;

test('two weeks of classes, and every one is found again by its id', () => {
  const studio = studioOf(getMerchant('barrys'));
  const classes = studio ? scheduleOf(studio, NOW.getTime(), NOW.getTime() + 14 * DAY_MS) : [];
  // The dates are the first ten characters of the start. A window of 14 days can lack classes at
  // its edges, hence 13 and not 14.
  expect(new Set(classes.map(({ startDateTime }) => startDateTime.slice(0, 10))).size).toBeGreaterThanOrEqual(13);
  // Compares in order and by content, so an id alone must be enough to build the whole class
  // again.
  expect(classes.map(({ zelkClassId }) => findClass(zelkClassId))).toEqual(classes);
  // An id that names no class gives undefined instead of throwing, which requireClass relies on
  // for its 404.
  expect(findClass('barrys=1=barrys=999999999999999')).toBeUndefined();
  expect(classes.filter(({ isVelloraClass }) => isVelloraClass).length).toBeGreaterThan(0);
});

test('nearby classes are all in one city', () => {
  const { locationsByBrand } = get<{ locationsByBrand: FitnessBrandGroup[] }>('/fitness/nearby-classes');
  const cities = locationsByBrand.flatMap(({ locations }) => locations.map(({ location }) => location.stateCode));
  // No position is sent, so distances count from the town center, and studios much farther off
  // than the nearest are cut.
  expect(cities).toContain('NY');
  expect(cities).not.toContain('IL');
});

test('a studio’s slots in the marketplace are its classes', () => {
  const [offer] = rankOffers(
    { world, memberId: ADA_ID },
    { recommendationModel: 'ALL_FITNESS', merchantIds: ['y7-studio'] },
  );
  // The field may hold one slot or a list. Wrapping and flattening gives a list in both cases, and
  // an empty one if there is no offer.
  const slots = [offer?.categoryDetails?.fitness ?? []].flat();
  expect(slots.length).toBeGreaterThan(0);
  for (const { zelkClassId, startDateTime, className, availableSpots } of slots) {
    const { availability, ...summary } = detailsOf(zelkClassId ?? '');
    // The marketplace may write the same instant in another form, so its start is brought to UTC
    // before the two are compared.
    expect(summary).toMatchObject({ title: className, startDateTime: new Date(startDateTime ?? '').toISOString() });
    expect(availability?.availableSpots).toBe(availableSpots);
  }
});

test('a booking takes the last spot, and booking closes before the class starts', () => {
  const studio = studioOf(getMerchant('y7-studio'));
  const classes = studio ? scheduleOf(studio, NOW.getTime(), NOW.getTime() + 14 * DAY_MS) : [];
  // With one open spot, a single booking is enough to fill the class.
  const last = classes.find(({ openSpots }) => openSpots === 1);
  if (!last) throw new Error('No class has one spot left.');
  const availability = () => detailsOf(last.zelkClassId).availability;
  expect(availability()).toMatchObject({ canBook: true, availableSpots: 1 });

  // The booking is another member's, so what closes the class for this one is the lack of spots
  // and not a booking of their own.
  const booking = { id: 'b', memberId: 'other', zelkClassId: last.zelkClassId, isVelloraSeat: false, createdAt: '' };
  classBookings(world).push(booking as never);
  expect(availability()).toMatchObject({ canBook: false, availableSpots: 0 });

  classBookings(world).length = 0;
  // Five minutes before the start the spot is still open, yet canBook is false: the time closes
  // booking here, not the count. The helper reads the outer variable when it is called, so it sees
  // the new world.
  world = new World(() => new Date(Date.parse(last.startDateTime) - 5 * 60_000));
  expect(availability()).toMatchObject({ canBook: false, availableSpots: 1 });
});

test('each member day gives a member one free spot', () => {
  const studio = studioOf(getMerchant('barrys'));
  const route = bookingRoutes.find(({ path }) => path === '/fitness/v2/bookings');
  const bookFreeClasses = (day: string) => {
    // Midnight in New York in winter, so the 24 hours that follow are one whole day there.
    const opensAt = Date.parse(`${day}T05:00:00Z`);
    now = new Date(opensAt);
    const classes = studio ? scheduleOf(studio, opensAt, opensAt + DAY_MS) : [];
    // Tries to book every class with a free spot in turn and gives one outcome for each: "booked"
    // or the code of the refusal.
    return classes
      .filter(({ openVelloraSpots }) => openVelloraSpots > 0)
      .map(({ zelkClassId }) => {
        const body = { zelkClassId, paymentMethod: 'VELLORA_SEAT', paymentMethodData: { cardId: '2101' } };
        try {
          route?.handle({ world, memberId: ADA_ID, body } as unknown as Exchange<never>);
          return 'booked';
        } catch (error) {
          // The handler throws its refusals at once, so a plain try is enough to read the code.
          return (error as RefusalError).refusal.code;
        }
      });
  };
  // Both days run in the same world. The second day's first booking shows that the limit starts
  // anew with each member day, though the earlier booking is still there.
  for (const day of ['2027-01-01', '2027-02-01']) {
    const [first, ...others] = bookFreeClasses(day);
    expect(first).toBe('booked');
    // Without this, a day with a single free class would leave the refusals untested.
    expect(others.length).toBeGreaterThan(0);
    expect(new Set(others)).toEqual(new Set(['VELLORA_SEAT_LIMIT_REACHED']));
  }
});

test('a member day that was started by hand has free classes too', () => {
  const query = { brand: 'barrys', velloraClasses: 'true', endDateTime: new Date(+NOW + DAY_MS).toISOString() };
  const countFree = () =>
    get<{ locationsByBrand: FitnessBrandGroup[] }>('/fitness/nearby-classes', query)
      .locationsByBrand.flatMap(({ locations }) => locations.flatMap(({ classes = [] }) => classes))
      .filter(({ summaryDetails }) => summaryDetails.availability?.availableVelloraSpots).length;
  // The count before the switch shows that the free classes come from the member day and not from
  // the day's schedule.
  expect(countFree()).toBe(0);
  setMemberDay(world, true);
  expect(countFree()).toBeGreaterThan(0);
});

test('a search keeps to its day, kind and limits, nearest studios first', () => {
  const { locationsByBrand } = get<{ locationsByBrand: FitnessBrandGroup[] }>('/fitness/nearby-classes', {
    brand: 'all',
    startDateTime: '2026-12-30T05:00:00.000Z',
    endDateTime: '2026-12-31T04:59:59.999Z',
    category: 'yoga',
    locationsLimit: '3',
    classesLimit: '5',
  });
  const studios = locationsByBrand.flatMap(({ locations }) => locations);
  const classes = studios.flatMap((studio) => studio.classes ?? []);
  // Fewer studios than the limit are fine, since a studio drops out when none of its classes is
  // among the five earliest.
  expect(studios.length).toBeLessThanOrEqual(3);
  expect(classes).toHaveLength(5);
  for (const { summaryDetails } of classes) {
    expect(summaryDetails.categoryId).toBe('yoga');
    // The searched day is a New York one but the starts are in UTC, so a class at 8 PM falls on
    // the next date at 01:00.
    expect(summaryDetails.startDateTime).toMatch(/^2026-12-3[01]T/);
  }
});

test('a promotion’s points go to a member’s first five bookings within it', () => {
  const promotion = { startTime: '2026-12-28T12:00:00Z', endTime: '2026-12-29T12:00:00Z', multiplier: 10 };
  const payload = { type: 'json' as const, value: JSON.stringify(promotion) };
  flags(world).push({ name: 'fitnessPointsPromo', enabled: true, variant: { name: 'on', enabled: true, payload } });
  const studio = studioOf(getMerchant('y7-studio'));
  const classes = studio ? scheduleOf(studio, NOW.getTime() + DAY_MS, NOW.getTime() + 14 * DAY_MS) : [];
  // Full classes would refuse the booking, so they are left out.
  const open = classes.filter(({ openSpots }) => openSpots > 0);
  const route = bookingRoutes.find(({ path }) => path === '/fitness/v2/bookings');
  const multipliers = open.slice(0, 7).map(({ zelkClassId, priceCents }, index) => {
    // The sixth booking is still within the promotion but past its five. Before the seventh the
    // clock moves to the end time, so that one tests the period.
    if (index === 6) now = new Date(promotion.endTime);
    const body = { zelkClassId, paymentMethod: 'CC', paymentMethodData: { cardId: '2101' } };
    route?.handle({ world, memberId: ADA_ID, body } as unknown as Exchange<never>);
    // Points per dollar: 300 points on a price of 3000 cents give 10.
    return Math.round(((classBookings(world).at(-1)?.payment?.pointsEarned ?? 0) * 100) / priceCents);
  });
  // The card's edition adds to the promotion's points as to the studio's.
  const usual = multipliers[5] ?? 0;
  const promoted = multipliers[0] ?? 0;
  expect(promoted).toBeGreaterThanOrEqual(promotion.multiplier);
  expect(usual).toBeLessThan(promotion.multiplier);
  // Five promoted bookings, then two usual ones. The exact list also fails if there were fewer
  // than seven open classes.
  expect(multipliers).toEqual([promoted, promoted, promoted, promoted, promoted, usual, usual]);
});

test('a class pays the Zelk Cash that was claimed at its studio, and a canceled one gives the offer back', () => {
  const call = (routes: typeof bookingRoutes, method: string, path: string, exchange: object) =>
    routes
      .find((route) => route.method === method && route.path === path)
      ?.handle({ world, memberId: ADA_ID, ...exchange } as unknown as Exchange<never>);
  const { id, benefits } = getMerchant('first-position');
  const [offer] = benefits.filter((benefit) => benefit.type === 'zelk-cash');
  call(claimRoutes, 'POST', '/marketeer/offers/issue', { body: { externalCampaignIds: [`${id}-zelk-cash`] } });
  const studio = studioOf(getMerchant(id));
  const classes = studio ? scheduleOf(studio, NOW.getTime() + 2 * DAY_MS, NOW.getTime() + 14 * DAY_MS) : [];
  const zelkClassId = classes.find(({ openSpots }) => openSpots > 0)?.zelkClassId;
  const cash = () => balancesOf(world, ADA_ID).zelkCashCents;
  // Read after the claim and before a booking, so the difference below is what the class itself
  // pays.
  const before = cash();
  // The second round is the proof that canceling gives the offer back: a used-up offer would pay
  // nothing then.
  for (let time = 0; time < 2; time++) {
    const body = { zelkClassId, paymentMethod: 'CC', paymentMethodData: { cardId: '2101' } };
    call(bookingRoutes, 'POST', '/fitness/v2/bookings', { body });
    expect(cash() - before).toBe(offer?.amountCents);
    // The canceled booking is removed, so the current one is at index 0 in both rounds.
    const params = { bookingId: classBookings(world)[0]?.id };
    call(bookingRoutes, 'DELETE', '/fitness/v2/bookings/:bookingId', { params });
    expect(cash()).toBe(before);
  }
});
