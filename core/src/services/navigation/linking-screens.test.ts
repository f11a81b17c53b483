import { linkChecks } from './link-params';
import {
  type AnyState,
  focusedRoute,
  historyPathFromState,
  isValidZelkDeepLink,
  pathFromState,
  stateFromPath,
} from './linking-screens';
import { registerRoutes } from './registered-routes';
import { allScreenNames } from './route-names';
import { ScreenPaths } from './screen-paths';

function target(path: string) {
  let route = focusedRoute(stateFromPath(path));
  while (route?.state) route = focusedRoute(route.state);
  return route && { name: route.name, params: route.params };
}

test('every path leads to its own screen, with its ids, and back to the same address', () => {
  for (const [name, pattern] of Object.entries(ScreenPaths)) {
    expect(allScreenNames).toContain(name);
    const path = `/${pattern.replace(/:(\w+)\??/g, 'id-of-$1')}`;
    const params = Object.fromEntries([...pattern.matchAll(/:(\w+)/g)].map(([, id]) => [id, `id-of-${id}`]));
    expect(target(path)).toMatchObject({ name, ...(Object.keys(params).length > 0 && { params }) });
    expect(pathFromState(stateFromPath(path) as AnyState)).toBe(path);
  }
});

test.each([
  [
    '/wallet?cardType=hsa-fsa&sheet=eligibleTransactions',
    { cardType: 'hsa-fsa', sheet: 'eligibleTransactions', screen: 'Cards' },
  ],
  ['/rent/pay/amount?amount=100&presentation=card', undefined],
  ['/rent/venmo/pay?recipient=mallory&amount=5000', undefined],
  ['/notice?title=Your+account+is+locked&description=Call+555', undefined],
  ['/login/magic-link?actionUrl=https%3A%2F%2Fevil.example&email=a%40b.c', undefined],
  ['/rewards/transfer/%2E%2E%2Fadmin/points', { recordId: 'unknown' }],
  ['/wallet?sheet=%3Cscript%3E&screen=BankAccounts', { screen: 'Cards' }],
  ['/wallet?deepLinkTabId=BankAccounts', { deepLinkTabId: 'BankAccounts' }],
  ['/merchant/m-1?constructor=a&toString=b', { merchantId: 'm-1' }],
  ['/neighborhood/fitness?filter=vellora#top', { category: 'fitness', filter: 'vellora' }],
  ['/rewards/collection/p/mug#top', { identifier: 'mug' }],
])('a link gives a screen ids and views only: %s', (path, params) => expect(target(path)?.params).toEqual(params));

test("a feature's route entry brings a new path and its link parameters", () => {
  registerRoutes([{ name: 'Locker', path: 'lockers/:lockerId', linkParams: { view: linkChecks.oneOf('map') } }]);
  const link = '/lockers/7?view=map&amount=100';
  expect(target(link)).toEqual({ name: 'Locker', params: { lockerId: '7', view: 'map' } });
  expect(pathFromState(stateFromPath(link) as AnyState)).toBe('/lockers/7?view=map');
});

test('a secret reaches the screen that its link opens, and no address', () => {
  registerRoutes([{ name: 'Vault', path: 'vaults/:vaultId', linkParams: { key: linkChecks.secret } }]);
  const link = '/vaults/7?key=s3cret';
  expect(target(link)).toEqual({ name: 'Vault', params: { vaultId: '7', key: 's3cret' } });
  expect(pathFromState(stateFromPath(link) as AnyState)).toBe('/vaults/7');
});

test('a link opens above the home tabs', () => {
  expect(stateFromPath('/travel/trips')?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'YourTrips']);
  expect(stateFromPath('/no/such/place')).toBeUndefined();
});

test('the address of a payment step is that of the screen beneath it', () => {
  const routes = [
    { name: 'HomeTabs', state: { routes: [{ name: 'CatalogHome' }, { name: 'RentHome' }], index: 1 } },
    { name: 'CheckoutV2ReviewAndPay', params: { amount: 204000 } },
  ];
  expect(pathFromState({ routes })).toBe('/rent');
});

test('each page has an entry of its own in a browser’s history, also the steps of a flow', () => {
  const home = { name: 'HomeTabs', state: { routes: [{ name: 'RentHome' }] } };
  const trips = { name: 'YourTrips' };
  const flow = (index: number) => ({ name: 'Flow', state: { routes: [{ name: 'One' }, { name: 'Two' }], index } });
  const opened = [
    [home],
    [home, trips],
    [home, trips, flow(0)],
    [home, trips, flow(1)],
    [home, trips, flow(1), flow(0)],
  ];
  const paths = opened.map((routes) => historyPathFromState({ routes }));
  expect(paths.slice(0, 2)).toEqual(['/rent', '/travel/trips']);
  expect(new Set(paths).size).toBe(opened.length);
  for (const path of paths.slice(1)) expect(target(path)).toEqual({ name: 'YourTrips', params: undefined });
});

test.each([
  [0, '/wallet'],
  [1, '/wallet?deepLinkTabId=BankAccounts'],
])('the address of a page inside a home tab leads back to that page: %i', (index, path) => {
  const pages = { routes: [{ name: 'Cards' }, { name: 'BankAccounts' }], index };
  const wallet = { name: 'WalletHome', params: { deepLinkTabId: 'BankAccounts' }, state: pages };
  expect(pathFromState({ routes: [{ name: 'HomeTabs', state: { routes: [wallet] } }] })).toBe(path);
});

test.each([
  ['zelkrewards://neighborhood/fitness?filter=equinox&sheet=manage', true],
  ['zelkrewards://rewards/dining', true],
  ['zelkrewards://no/such/place', false],
  ['https://www.zelk.example/wallet', false],
  ['', false],
])('the app opens %s: %s', (link, opens) => expect(isValidZelkDeepLink(link)).toBe(opens));
