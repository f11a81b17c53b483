/*
 * Checks how a tab is found by id or name, and which members see it. The block builder lays a
 * case's rules over gettingStartedTabData, which sets no limits of its own, so a case names just
 * the rule that it is about. The table of rules passes a fixed moment and app version, so its
 * results don't depend on the day of the run.
 */
import { TargetIds } from './fragments/tab-block';
import {
  findTabForId,
  getTabsForHomeTab,
  gettingStartedTabData,
  hasSameParentTab,
  shouldDisplayTab,
} from './navigation-tabs';
import type { TabBlock } from './records';

const block = (id: string, name: string, rules: Partial<TabBlock> = {}): TabBlock => ({
  ...gettingStartedTabData,
  tab: { ...gettingStartedTabData.tab, id, name },
  ...rules,
});

/**
 * The id 'x' is in two groups and 'wallet' is both an id and a name, to show which match wins.
 * There is no payRent group, as the last test needs.
 */
const navigation = {
  zelkForYou: [block('a', 'Wallet')],
  payMortgage: [block('m', 'Mortgage')],
  neighborhood: [block('b', 'Dining'), block('x', 'Twice')],
  travel: [block('x', 'Twice again')],
  wallet: [block('wallet', 'Cards')],
};

// 'x' is found under neighborhood because that group is searched before travel.
test.each([
  ['b', 'NeighborhoodHome', 'dining'],
  ['DINING', 'NeighborhoodHome', 'dining'],
  ['x', 'NeighborhoodHome', 'twice'],
  ['wallet', 'WalletHome', 'cards'], // an id in a later group goes before a name in an earlier one
])('%s leads to %s, %s', (id, route, screen) => {
  expect(findTabForId(navigation, id)).toMatchObject({ route, screen });
});

// The id 'm' exists, but its group has no home route and so is not searched.
test('mortgage tabs and nothing are never found', () => {
  expect([findTabForId(navigation, 'm'), findTabForId(navigation, 'mortgage'), findTabForId(navigation, '')]).toEqual([
    null,
    null,
    null,
  ]);
  expect(hasSameParentTab(navigation.neighborhood, 'b', 'x')).toBe(true);
  expect(hasSameParentTab(navigation.neighborhood, 'b', 'a')).toBe(false);
});

const NOW = Date.parse('2025-06-10T12:00:00Z');
const anybody = { isCardholder: false, isEmployee: false };
const cardholder = { ...anybody, isCardholder: true };
const employee = { ...anybody, isEmployee: true };
const forCardholders = { target: [{ id: TargetIds.CARDHOLDER_ONLY }] };

// The edges matter here: a tab appears at the very moment of publishTime and is gone at the very
// moment of unpublishTime. Version 4.10.0 is newer than 4.9.0, although it sorts before it as
// text.
test.each<[string, Partial<TabBlock>, typeof anybody, boolean]>([
  ['no rules', {}, anybody, true],
  ['a tab that the editors took back', { tab: undefined }, anybody, false],
  ['published just now', { publishTime: '2025-06-10T12:00:00Z' }, anybody, true],
  ['not yet', { publishTime: '2025-06-10T12:00:01Z' }, anybody, false],
  ['no longer', { unpublishTime: '2025-06-10T12:00:00Z' }, anybody, false],
  ['app too old', { minimumAppVersion: '4.10.0' }, anybody, false],
  ['app new enough', { minimumAppVersion: '4.9.0', maximumAppVersion: '4.9.0' }, anybody, true],
  ['app too new', { maximumAppVersion: '4.8' }, anybody, false],
  ['cardholders only', forCardholders, anybody, false],
  ['cardholder', forCardholders, cardholder, true],
  ['employee before the day', { ...forCardholders, publishTime: '2030-01-01', employeeOverride: true }, employee, true],
])('%s', (_, rules, viewer, isShown) => {
  expect(shouldDisplayTab(block('t', 'T', rules), viewer, NOW, '4.9.0')).toBe(isShown);
});

test('a home tab shows the tabs of its group', () => {
  expect(getTabsForHomeTab(navigation, 'NeighborhoodHome', anybody, NOW)).toHaveLength(2);
  // A home tab whose group is absent gives an empty list, not an error.
  expect(getTabsForHomeTab(navigation, 'RentHome', anybody, NOW)).toEqual([]);
});
