import { openLink } from '@core/services/links/open-link';
import { SHORT_LINK_HOST } from '@core/services/navigation/link-settings';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { pickPhotos } from '@platform/file-picker';
import { StackRouter } from '@react-navigation/native';
import { hostCallbacks } from './host-callbacks';

const mockGet = jest.fn();
jest.mock('@platform/http', () => ({ createHttpClient: () => ({ get: mockGet }) }));
jest.mock('@platform/file-picker', () => ({ pickPhotos: jest.fn() }));
jest.mock('@core/services/links/open-link', () => ({ openLink: jest.fn() }));
jest.mock('@core/services/navigation/navigation-ref', () => ({ navigationRef: { dispatch: jest.fn() } }));

const opened = () => [
  ...jest.mocked(navigationRef.dispatch).mock.calls.map(([action]) => (action as { payload: object }).payload),
  ...jest.mocked(openLink).mock.calls.flat(),
];
const screen = (name: string, params: object) => expect.objectContaining({ name, params });
const category = 'ZELK_ECOSYSTEM';

beforeEach(() => jest.clearAllMocks());

test.each([
  [{ id: 'h', category, resultData: { subcategory: 'hotel' } }, screen('Hotel', { hotelId: 'h' })],
  [{ id: 'home-delivery', category }, screen('StorefrontSearch', { initialSearchQuery: 'milk' })],
  [{ id: '423f8d9b-57a0-4e98-9998-6b11111edc5e', category }, screen('RentHome', { screen: 'PayRent' })],
  [{ id: 'constructor', category }, screen('Merchant', { merchantId: 'constructor' })],
])('where the result %j leads', (result, expected) => {
  const context = { searchQuery: ' milk ', merchantIndex: 0, resultType: 'merchant' };
  hostCallbacks.search.onMerchantClick({ resultType: 'merchant', name: '', ...result }, context);
  expect(opened()).toEqual([expected]);
});

test.each([
  ['https://a.test/rewards/pdp-merchants/AB-12xyz', [screen('Merchant', { merchantId: 'AB-12' })]],
  ['https://a.test/rewards/pdp-merchants/xyz', ['https://a.test/rewards/pdp-merchants/xyz']],
  ['zelkrewards://rent/pay', ['zelkrewards://rent/pay']],
  ['javascript:alert(1)', []],
])('where the link %s leads', async (url, expected) => {
  await hostCallbacks.linking.onLinkPress(url);
  expect(opened()).toEqual(expected);
});

test.each([
  ['zelkrewards://merchant/a?offer=1', screen('Merchant', { merchantId: 'a', presentation: 'modal' })],
  ['zelkrewards://rent', 'zelkrewards://rent'],
  ['https://a.test/merchant/a', 'https://a.test/merchant/a'],
])('where the card %s leads', (url, expected) => {
  hostCallbacks.linking.onCardPress(url);
  expect(opened()).toEqual([expected]);
});

test('a short link opens what it stands for, or itself when it can’t be expanded', async () => {
  const url = `${SHORT_LINK_HOST}/l/abc`;
  mockGet
    .mockResolvedValueOnce({ data: { longLink: 'zelkrewards://wallet' } })
    .mockRejectedValueOnce(new Error('Offline'));
  await hostCallbacks.linking.onLinkPress(url);
  await hostCallbacks.linking.onLinkPress(url);
  expect(opened()).toEqual(['zelkrewards://wallet', url]);
});

test('a place that the chat has found leads back to it, not to another one', () => {
  hostCallbacks.navigation.openConcierge();
  const [[action] = []] = jest.mocked(navigationRef.dispatch).mock.calls;
  const router = StackRouter({});
  const routeNames = ['HomeTabs', 'Concierge', 'Merchant'];
  const options = { routeNames, routeParamList: {}, routeGetIdList: {} };
  const state = router.getRehydratedState({ index: 2, routes: routeNames.map((name) => ({ name })) }, options);
  const next = router.getStateForAction(state, action as never, options);
  expect(next?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'Concierge']);
});

test('the chat says in plain words that a photo can’t be read, such as one that the phone keeps online', async () => {
  jest.mocked(pickPhotos).mockRejectedValue(new Error('Failed to read picked image\n→ Caused by: NSCocoaErrorDomain'));
  await expect(hostCallbacks.attachments.openPhotoLibraryPicker()).rejects.toThrow('We couldn’t open your photos.');
});
