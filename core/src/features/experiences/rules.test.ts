import {
  formatBookingStartTime,
  isBookingAllowed,
  isBookingTimeReached,
  isExperienceSoldOut,
  isUsableTicket,
} from './rules';
import type { ExperienceStock } from './types';

// Without an offset these are local times, so the cases hold in every zone.
const [PAST, NOW, SOON] = ['2026-03-01T11:59:59', '2026-03-01T12:00:00', '2026-03-01T12:00:01'];

beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 2, 1, 12) }));
afterAll(() => jest.useRealTimers());

const offer = (title: string, bookingStartTime?: string, type = 'early_access') => ({
  offerValue: { type, displayConfig: { title }, bookingStartTime },
});
const opensAt = (bookingStartTime?: string, offers?: ExperienceStock['offers']): ExperienceStock => ({
  id: 'e1',
  metadata: { bookingStartTime },
  offers,
});
const forGold = (start?: string) => ({ unranked: [offer('Early access for GOLD and Rodediza', start)] });
const ALLOWED = { isAllowed: true };
const refused = (reason: string, bookingStartTime?: string) => ({ isAllowed: false, reason, bookingStartTime });

test.each([
  ['opens at its start', opensAt(NOW), undefined, SOON, ALLOWED],
  ['waits for its start', opensAt(SOON, forGold(PAST)), undefined, undefined, refused('booking_start_pending', SOON)],
  ['closes at its end, for every tier', opensAt(SOON, forGold(PAST)), 'GOLD', NOW, refused('booking_closed')],
  ['opens early for a named tier', opensAt(SOON, forGold(NOW)), 'RODEDIZA', undefined, ALLOWED],
  ['holds a later tier start', opensAt(PAST, forGold(SOON)), 'GOLD', undefined, refused('early_access_pending', SOON)],
  ["ignores another tier's start", opensAt(PAST, forGold(SOON)), 'SILVER', undefined, ALLOWED],
  ['needs the start of a tier offer', opensAt(PAST, forGold()), 'GOLD', undefined, refused('no_booking_start_time')],
  [
    'takes the first ranked early-access offer',
    opensAt(SOON, { ...forGold(SOON), ranked: [offer('Gold', SOON, 'discount'), offer('Gold', PAST)] }),
    'GOLD',
    undefined,
    ALLOWED,
  ],
  ['is not blocked by unreadable times', opensAt('soon'), undefined, 'Week 1', ALLOWED],
  ['needs an experience', undefined, 'GOLD', PAST, refused('no_booking_start_time')],
] as const)('booking %s', (_, experience, tier, end, result) => {
  expect(isBookingAllowed(experience, tier, end)).toEqual(result);
});

test('a missing time counts as reached and an unreadable one does not', () => {
  const times = [undefined, '', new Date(2026, 2, 1, 12).toISOString(), '2026-03-01', SOON, 'soon', '2025-13-45'];
  expect(times.map(isBookingTimeReached)).toEqual([true, true, true, true, false, false, false]);
});

const tickets = (...spots: number[]) => ({ ticketOptions: spots.map((availability) => ({ availability })) });
const [OPEN, GONE] = [{ isAvailable: true }, { isAvailable: false }];

test.each<[Omit<ExperienceStock, 'id'>, boolean]>([
  [{ quantities: { 1: GONE, 2: OPEN }, occurrences: [{}, tickets(0, 1)] }, false],
  [{ quantities: { 1: GONE }, occurrences: [tickets(5)] }, true],
  [{ quantities: {}, occurrences: [tickets(5)] }, true],
  [{ quantities: { 1: OPEN }, occurrences: [tickets(0)] }, true],
  [{ quantities: { 1: OPEN } }, true],
  [{ quantities: { 1: null, 2: OPEN }, occurrences: [null, tickets(1)] }, false],
])('%j is sold out: %s', (stock, isSoldOut) => {
  expect(isExperienceSoldOut({ id: 'e1', ...stock })).toBe(isSoldOut);
});

test.each([
  [{ startsAt: PAST }, true],
  [{ startsAt: '2026-03-01T05:00:00' }, false],
  [{ startsAt: PAST, endsAt: NOW }, false],
  [{ startsAt: PAST, endsAt: SOON }, true],
  [{ startsAt: SOON, status: 'CANCELLED' as const }, false],
])('a ticket for %j gets the member in: %s', (booking, isUsable) => {
  expect(isUsableTicket(booking)).toBe(isUsable);
});

test("a start is written out in the device's zone", () => {
  const start = new Date(2026, 2, 1, 23, 5).toISOString();
  expect(formatBookingStartTime(start)).toMatch(/^Sunday, March 1, 2026 at 11:05 PM \S+$/);
  expect(formatBookingStartTime('soon')).toBe('soon');
});
