import { CommonActions, type NavigationState, StackActions, StackRouter } from '@react-navigation/native';
import { historyRouter } from './history-router';

const options = { routeNames: ['HomeTabs', 'Trip', 'Hotel'], routeParamList: {}, routeGetIdList: {} };
const router = historyRouter(StackRouter({}));
const act = (state: NavigationState, action: object) =>
  router.getStateForAction?.(state as never, action as never, options) as unknown as NavigationState;

/** How many entries the browser's history gets for the state: the rule that the library goes by. */
const entries = ({ history, routes }: NavigationState) => (history ?? routes).length;

const tabs = {
  name: 'HomeTabs',
  key: 'tabs',
  state: {
    routes: ['CatalogHome', 'RentHome', 'WalletHome'].map((name) => ({ name, key: name })),
    history: ['CatalogHome', 'RentHome'].map((key) => ({ type: 'route', key })),
  },
};
const unchangedTabs = { name: 'HomeTabs', key: 'tabs' };
const linkedTab = { ...unchangedTabs, state: { routes: [{ name: 'RentHome' }] } };

const open = (home: object, ...names: string[]) => {
  const routes = [home, ...names.map((name) => ({ name, key: name }))];
  return StackRouter({}).getRehydratedState({ index: names.length, routes } as never, options) as NavigationState;
};

test.each([
  [tabs, 'WalletHome', 2],
  [tabs, 'CatalogHome', 1],
  [unchangedTabs, 'WalletHome', 2],
  [unchangedTabs, 'CatalogHome', 1],
  [linkedTab, 'CatalogHome', 2],
  [linkedTab, 'RentHome', 1],
])('a link to a tab adds to the history unless Back leads to it already: %#', (home, tab, expected) => {
  const next = act(open(home, 'Trip', 'Hotel'), CommonActions.navigate(tab));
  expect(next.routes.map(({ name }) => name)).toEqual(['HomeTabs']);
  expect(entries(next)).toBe(expected);
});

test('the former tab stays in the history while pages open and close, until Back leads to it', () => {
  const start = open(unchangedTabs);
  const atRent = act(act(start, StackActions.push('Trip')), CommonActions.navigate('RentHome'));
  const atHotel = act(atRent, StackActions.push('Hotel'));
  expect(entries(atHotel)).toBe(3);
  const receipt = { ...atHotel, routes: [...atHotel.routes.slice(0, 1), { name: 'Trip', key: 'receipt' }] };
  expect(entries(act(atHotel, CommonActions.reset(receipt)))).toBe(3);
  expect(entries(act(atHotel, StackActions.popToTop()))).toBe(2);
  expect(entries(act(atRent, CommonActions.reset(start)))).toBe(1);
});
