import { rewardsScreens } from '@app/teams/member-loyalty/features/rewards/routes';
import { mortgagePaymentScreens } from '@app/teams/payments/features/mortgage-pay/routes';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { registerRoutes } from '@core/services/navigation/registered-routes';
import routeNames from '@core/services/navigation/route-names';
import { getLongUrlFromFirebase } from '@core/services/navigation/short-links';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { inAppBrowser } from '@platform/in-app-browser';
import { getInitialLink, onLink, openSystemLink } from '@platform/links';
import { StackRouter } from '@react-navigation/native';
import { AxiosError } from 'axios';
import { consumeDeferredModalDeepLink, createLinkingConfig } from './linking-config';

jest.mock('@platform/links', () => ({ getInitialLink: jest.fn(), onLink: jest.fn(), openSystemLink: jest.fn() }));
jest.mock('@core/services/navigation/short-links', () => ({
  checkIfZelkShortlink: (url: string) => url.startsWith('https://short.example/'),
  getLongUrlFromFirebase: jest.fn(),
}));
jest.mock('@core/services/navigation/navigation-ref', () => ({
  navigationRef: {
    isReady: () => true,
    canGoBack: () => true,
    goBack: jest.fn(),
    dispatch: jest.fn(),
    getRootState: jest.fn(),
  },
}));

const TERMS = 'https://zelk.example/terms/rent';
const SHORT = 'https://short.example/l/abc';
const root = jest.mocked(navigationRef);
const expand = jest.mocked(getLongUrlFromFirebase);
const linking = createLinkingConfig(routeNames, new Set(['Merchant', 'Concierge', 'PayRentHomeModal']));

const showScreen = (name: string, params?: object) =>
  root.getRootState.mockReturnValue({ index: 1, routes: [{ name: 'HomeTabs' }, { name, params }] } as never);

/** The app runs: links go in by `arrive`, and come out in `opened` when the navigator is to open them. */
function run() {
  let tell: (url: string) => void = () => {};
  jest.mocked(onLink).mockImplementation((listener) => {
    tell = listener;
    return () => {};
  });
  const opened: string[] = [];
  linking.subscribe?.((url) => opened.push(url));
  const arrive = async (url: string) => {
    tell(url);
    await jest.advanceTimersByTimeAsync(0);
  };
  return { opened, arrive };
}

const openPage = jest.spyOn(inAppBrowser, 'open').mockResolvedValue();

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  showScreen('Trip');
});

test.each([
  ['none', null, null],
  ['a screen', 'zelkrewards://travel/trips', 'zelkrewards://travel/trips'],
  ['an old form', 'https://zelk.example/rewards/dining', 'zelkrewards://neighborhood/dining'],
  ['a modal, which waits for the home tabs', 'zelkrewards://merchant/m-1', null],
])('the app starts with %s', async (_, link, expected) => {
  jest.mocked(getInitialLink).mockResolvedValue(link);
  expect(await linking.getInitialURL?.()).toBe(expected);
  const modal = link?.includes('merchant') ? { name: 'Merchant', params: { merchantId: 'm-1' } } : undefined;
  expect(consumeDeferredModalDeepLink()).toEqual(modal);
  expect(consumeDeferredModalDeepLink()).toBeUndefined();
});

test('the app starts with a short link: to a screen, out of the app, or nowhere', async () => {
  jest.mocked(getInitialLink).mockResolvedValue(SHORT);
  expand.mockResolvedValueOnce({ url: 'zelkrewards://rent', isDeepLink: true });
  expect(await linking.getInitialURL?.()).toBe('zelkrewards://rent');
  expand.mockResolvedValueOnce({ url: 'https://other.example/', isDeepLink: false });
  expect(await linking.getInitialURL?.()).toBeNull();
  expect(openSystemLink).toHaveBeenCalledWith('https://other.example/');
  expand.mockRejectedValueOnce(new Error('offline'));
  expect(await linking.getInitialURL?.()).toBeNull();
  expect(presentedToasts()).toHaveLength(1);
});

test('a link closes the modal that is open; of two in a row the newer one opens', async () => {
  showScreen('Merchant');
  const { opened, arrive } = run();
  await arrive('zelkrewards://rent');
  showScreen('Trip');
  await jest.advanceTimersByTimeAsync(200);
  await arrive('zelkrewards://wallet');
  await jest.advanceTimersByTimeAsync(299);
  expect(opened).toEqual([]);
  await jest.advanceTimersByTimeAsync(1);
  expect(opened).toEqual(['zelkrewards://wallet']);
  await jest.advanceTimersByTimeAsync(1000);
  expect(opened).toEqual(['zelkrewards://wallet']);
  expect(root.goBack).toHaveBeenCalledTimes(1);
});

test.each([
  ['another modal opens over the one that is open', 'Merchant', 'zelkrewards://rent/pay', 'PayRentHomeModal'],
  ['travel opens over the concierge', 'Concierge', 'zelkrewards://travel/trips', 'YourTrips'],
])('%s', async (_, open, link, name) => {
  showScreen(open);
  const { opened, arrive } = run();
  await arrive(link);
  expect(root.dispatch).toHaveBeenCalledWith(expect.objectContaining({ payload: expect.objectContaining({ name }) }));
  expect(root.goBack).not.toHaveBeenCalled();
  expect(opened).toEqual([]);
});

test.each([
  ['another trip opens beside the one that is open', 'Trip', { tripId: 'a' }, 'zelkrewards://travel/trips/b'],
  ['another merchant opens beside the one that is open', 'Merchant', { merchantId: 'a' }, 'zelkrewards://merchant/b'],
])('%s', async (_, name, params, link) => {
  showScreen(name, params);
  const { opened, arrive } = run();
  await arrive(link);
  const [id = ''] = Object.keys(params);
  expect(root.dispatch.mock.calls).toEqual([[{ type: 'PUSH', payload: { name, params: { [id]: 'b' } } }]]);
  expect(opened).toEqual([]);
});

test('a link to another tab of Rewards opens no second Rewards', async () => {
  registerRoutes(rewardsScreens);
  showScreen('RewardsTabs', { tab: 'Points' });
  const { opened, arrive } = run();
  await arrive('zelkrewards://rewards?tab=Credits');
  expect(opened).toEqual(['zelkrewards://rewards?tab=Credits']);
});

test('a link to the very screen that is open adds no second one, and takes away nothing that it was opened for', async () => {
  registerRoutes(mortgagePaymentScreens);
  const router = StackRouter({});
  const options = { routeNames: ['MortgageOneTimePayment'], routeParamList: {}, routeGetIdList: {} };
  const params = { editPaymentId: 'p-1' };
  showScreen('MortgageOneTimePayment', params);
  const { opened, arrive } = run();
  await arrive('zelkrewards://mortgage/pay');
  expect(opened).toEqual([]);
  const state = router.getRehydratedState({ routes: [{ name: 'MortgageOneTimePayment', params }] }, options);
  const next = router.getStateForAction(state, root.dispatch.mock.lastCall?.[0] as never, options);
  expect(next?.routes).toEqual([expect.objectContaining({ params })]);
});

test('a short link that can’t be looked up while the app runs tells the member so', async () => {
  const { opened, arrive } = run();
  expand.mockResolvedValueOnce({ url: 'zelkrewards://rent', isDeepLink: true });
  await arrive(SHORT);
  expect(opened).toEqual(['zelkrewards://rent']);
  expand.mockRejectedValueOnce(new Error('offline'));
  await arrive(SHORT);
  expand.mockRejectedValueOnce(new AxiosError('gone', '', undefined, undefined, { status: 404 } as never));
  await arrive(SHORT);
  const texts = presentedToasts().map(({ text }) => text);
  expect(texts).toEqual([expect.stringContaining('Check your connection'), expect.stringContaining('expired')]);
});

test('a short link that takes long to look up does not lead away from a newer link', async () => {
  const { opened, arrive } = run();
  let answer: (link: { url: string; isDeepLink: boolean }) => void = () => {};
  expand.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await arrive(SHORT);
  await arrive('zelkrewards://wallet');
  answer({ url: 'zelkrewards://rent', isDeepLink: true });
  await jest.advanceTimersByTimeAsync(0);
  expect(opened).toEqual(['zelkrewards://wallet']);
});

test('a page of the website that has no screen opens in the in-app browser, and no link without one closes a modal', async () => {
  jest.mocked(getInitialLink).mockResolvedValue(TERMS);
  expect(await linking.getInitialURL?.()).toBeNull();
  showScreen('Merchant');
  const { opened, arrive } = run();
  await arrive(TERMS);
  await arrive('zelkrewards://sso/done');
  expect(openPage.mock.calls).toEqual([[TERMS], [TERMS]]);
  expect(root.goBack).not.toHaveBeenCalled();
  expect(opened).toEqual([]);
});
