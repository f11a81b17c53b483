/*
 * Pins down the pure rules of the portal: which sheet follows a status, which addresses pass, when
 * the next payout falls, and how searches and reward lists are prepared. The tables hold the edge
 * cases on both sides of each limit.
 */
import {
  emailIsValid,
  flattenMerchantRewards,
  getLinkAccountSheetFromStatus,
  getNextPayoutDate,
  getStatusSheetToShow,
  isLinkingIncompleteStatus,
  makeEven,
  toSearchParams,
} from './rules';

// Each row gives the state before, the state after, the sheet shown and the sheet that leads on.
// The first two rows differ only in the state before. `toString` stands for an unknown status that
// is also the name of an inherited object property.
test.each([
  ['USER_LINKED_PAYMENT_NOT_SET', 'USER_LINKED_PAYMENT_SET', 'linked-payment-set', undefined],
  ['USER_NOT_LINKED', 'USER_LINKED_PAYMENT_SET', 'linked', undefined],
  ['NO_USER', 'USER_LINKED_PAYMENT_NOT_SET', 'linking-failed-rakuten', 'update-payment-method'],
  ['NO_USER', 'USER_LINK_FAILED', 'linking-failed-rakuten', 'link-account'],
  ['NO_USER', 'USER_INELIGIBLE', 'linking-failed-rakuten', 'create-or-link-account'],
  ['NO_USER', 'USER_LINK_IN_PROGRESS', 'linking-failed-zelk', undefined],
  ['NO_USER', 'toString', 'linking-failed-zelk', undefined],
])('from %s to %s the member sees "%s", and can go on with "%s"', (prev, current, sheet, next) => {
  expect(getStatusSheetToShow({ prev, current })).toBe(sheet);
  expect(getLinkAccountSheetFromStatus(current)).toBe(next);
});

test('whatever isn’t linked or on its way is incomplete', () => {
  // An unknown status and an absent one both count as incomplete.
  const statuses = ['USER_LINK_FAILED', 'SOMETHING_NEW', undefined, 'USER_LINK_IN_PROGRESS', 'USER_LINKED_PAYMENT_SET'];
  expect(statuses.map(isLinkingIncompleteStatus)).toEqual([true, true, true, false, false]);
});

test.each([
  ['Ada@Zelk.Test', true],
  ['ada@[10.0.0.1]', true],
  ['"a..b"@zelk.test', true],
  ['a..b@zelk.test', false],
  ['ada@zelk.t', false],
  ['', false],
  [undefined, false],
])('the address %j is valid: %s', (address, isValid) => {
  expect(emailIsValid(address)).toBe(isValid);
});

// The 15th itself still counts as the next payout, and the day after moves on by a quarter, past
// November into the next year.
test.each([
  ['2026-01-01', '02/15/2026'],
  ['2026-02-15', '02/15/2026'],
  ['2026-02-16', '05/15/2026'],
  ['2026-11-15', '11/15/2026'],
  ['2026-11-16', '02/15/2027'],
  ['2026-12-31', '02/15/2027'],
])('on %s the next payout is on %s', (day, payout) => {
  // Without a zone the string is read as local time. At 18:00 the payout's midnight has passed, so
  // this also shows that only the day is compared.
  expect(getNextPayoutDate(new Date(`${day}T18:00:00`))).toBe(payout);
});

test('a search is sent as plain text, a list element by element, and nothing for an absent value', () => {
  // The zero-width space between "a" and "b" disappears, while the accent and the degree sign have
  // no plain form and stay.
  const query = toSearchParams({
    search: '\u201CCaf\u00E9\u201D \u00BD\u2013off\u2122 a\u200Bb 20\u00B0',
    category: ['home', 'pets'],
    limit: 2,
    brand: undefined,
    none: [],
  });
  expect([...query]).toEqual([
    ['search', '"Caf\u00E9" 1/2-off(tm) ab 20\u00B0'],
    ['category', 'home'],
    ['category', 'pets'],
    ['limit', '2'],
  ]);
});

// Merchants with an empty list and with no list at all both stand between the others and add
// nothing.
test('every reward keeps its merchant, and an odd list gets a filler', () => {
  const reward = (rewardId: string) => ({ rewardId, category: 'home', zelkRewardText: '2X points' });
  const merchant = { merchantId: 'm', merchantName: 'Linden', shoppingUrl: '/m' };
  const items = flattenMerchantRewards([
    { ...merchant, rewards: [reward('a'), reward('b')] },
    { ...merchant, rewards: [] },
    merchant,
    { ...merchant, rewards: [reward('c')] },
  ]);
  expect(items.map(({ rewardId, merchantDetails }) => [rewardId, merchantDetails.merchantName])).toEqual([
    ['a', 'Linden'],
    ['b', 'Linden'],
    ['c', 'Linden'],
  ]);
  // Three items get a fourth, while the two below stay two.
  expect(makeEven(items).map(({ rewardId }) => rewardId)).toEqual(['a', 'b', 'c', 'dummy-1']);
  expect(makeEven(items.slice(0, 2))).toHaveLength(2);
});
