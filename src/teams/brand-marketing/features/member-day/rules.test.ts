/*
 * Pins down the pure rules for ordering, dates and button actions. The dates are written in UTC
 * and placed near midnight in New York, so a rule that used UTC or the device's own time zone
 * would give a different day or month. No clock is faked: the current time goes in as an argument.
 */
import type { CollaborationDisplayCard } from '@core/features/member-day/types';
import {
  filterDisplayCardsByPlacement,
  getCollaborationTitle,
  getDropDates,
  getOfferAction,
  sortCollaborations,
} from './rules';

test('display cards are those of one placement, in order, and the list itself stays', () => {
  const card = (position: number, placement = 'VELLORA_DROPS') =>
    ({ id: `${position}`, position, placement }) as CollaborationDisplayCard;
  const cards = [card(3), card(1), card(0, 'EXPLORE_COLLABORATION'), card(2)];
  expect(filterDisplayCardsByPlacement(cards, 'VELLORA_DROPS').map(({ id }) => id)).toEqual(['1', '2', '3']);
  // Guards against sorting the caller's array in place. The rule filters first, which makes a new
  // array, so the input still starts with 3.
  expect(cards[0]?.position).toBe(3);
  expect(filterDisplayCardsByPlacement(undefined, 'VELLORA_DROPS')).toEqual([]);
});

test('the arrows beside the month lead from the newest collaboration to the oldest, in any order of the service', () => {
  // The entry without a date counts as instant 0. Real dates have larger instants and so come
  // before it in a newest-first order.
  const months = ['2026-11-01T05:00:00Z', undefined, '2027-01-01T05:00:00Z', '2026-12-01T05:00:00Z'];
  const sorted = sortCollaborations(months.map((startDate) => ({ startDate })));
  expect(sorted.map(({ startDate }) => startDate?.slice(0, 7))).toEqual(['2027-01', '2026-12', '2026-11', undefined]);
});

// 03:59 UTC on April 1 is 23:59 on March 31 in New York. A text that is no date, such as "soon",
// is treated like a missing one.
test.each([
  // Still March in New York.
  ['2027-04-01T03:59:00Z', 'March Vellora®'],
  [undefined, 'Vellora®'],
  ['soon', 'Vellora®'],
])('a collaboration that ends %s is titled "%s"', (endDate, title) => {
  expect(getCollaborationTitle({ endDate })).toBe(title);
});

// The drop starts at midnight in New York. 04:00 UTC the next day is still 23:00 on March 1, and
// 06:00 is 01:00 on March 2. In the last row it is still March 1, but the end has passed, which
// rules out "today".
test.each([
  // Still March 1 in New York.
  ['2026-03-02T04:00:00Z', undefined, 'Dropping today'],
  ['2026-03-02T06:00:00Z', undefined, 'Dropped March 1'],
  ['2026-03-02T06:00:00Z', '2026-03-08T05:00:00Z', 'Dropped March 1'],
  ['2026-03-01T20:00:00Z', '2026-03-01T19:00:00Z', 'Dropped March 1'],
])('at %s, a drop of March 1 that ends %s reads "%s"', (now, endDate, text) => {
  expect(getDropDates({ startDate: '2026-03-01T05:00:00Z', endDate }, Date.parse(now))).toBe(text);
});

/**
 * A viewer whom nothing holds back. Each row below overrides only what it tests, and rows with two
 * overrides show which check comes first.
 */
const member = { isAuthenticated: true, hasCompleteAccount: true, isEnabled: true, needsNewerApp: false };

test.each([
  ['promocode', {}, 'promocode'],
  ['promocode', { isEnabled: false }, 'none'],
  ['promocode', { needsNewerApp: true }, 'update-app'],
  ['promocode', { hasCompleteAccount: false, isEnabled: false }, 'complete-account'],
  ['promocode', { isAuthenticated: false, hasCompleteAccount: false }, 'sign-in'],
  ['promocode', { isAuthenticated: false, hasCompleteAccount: false, isEnabled: false }, 'none'],
  ['photobooth', {}, 'update-app'],
  ['photobooth', { isEnabled: false }, 'none'],
])('a press on a %s offer by %j: %s', (offerType, change, action) => {
  expect(getOfferAction(offerType, { ...member, ...change })).toBe(action);
});
