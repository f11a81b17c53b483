import { getActiveRouteName } from './active-route';

const pages = { routes: [{ name: 'BookTravel' }, { name: 'EverydayRewards' }], index: 1 };
const tabs = { routes: [{ name: 'CatalogHome' }, { name: 'TravelHome', state: pages }], index: 1 };
const home = { name: 'HomeTabs', state: tabs };

test.each([
  ['a page inside a home tab', { routes: [home] }, 'EverydayRewards'],
  ['a screen above the tabs', { routes: [home, { name: 'Support' }], index: 1 }, 'Support'],
  ['tabs that are still to come', { routes: [{ name: 'HomeTabs' }] }, 'HomeTabs'],
  ['nothing yet', undefined, undefined],
])('where the member is with %s', (_, state, deepest) => {
  expect(getActiveRouteName(state)).toBe(deepest);
});
