/*
 * Exercises the merchant rules as plain functions, then the request layer against a real app
 * store. The rule tests build their merchant with `entity`, which supplies the required fields and
 * takes the details under test. The request tests put a mocked `get` behind the store, so the
 * endpoints, their schemas and the cache run for real and only the network answer is made up.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { merchantsApi } from './requests';
import {
  formatPriceRange,
  getMerchantCatalogId,
  getMerchantCategoryToken,
  getMerchantImageUrls,
  hasBookableProvider,
} from './rules';
import type { MerchantEntity, MerchantEntityData } from './types';
import { useNearbyMerchants } from './use-nearby-merchants';

const entity = (data: Partial<MerchantEntityData> = {}): MerchantEntity => ({
  id: 'own/id',
  entityData: { category: 'DINING', ...data },
});

// "2.5" gives "$$" because parseInt stops at the dot and returns 2, while "5" and "0" fall outside
// 1 to 4.
test.each([
  ['3', '$$$'],
  ['$$', '$$'],
  ['5', undefined],
  ['0', undefined],
  ['2.5', '$$'],
  ['cheap', undefined],
])('the price range %j shows as %j', (priceRange, shown) => {
  expect(formatPriceRange(priceRange)).toBe(shown);
});

test.each([
  [{ childMerchantIds: ['a'] }, 'DINING.MERCHANT_GROUP'],
  [{ childMerchantIds: [] }, 'DINING.MERCHANT_ENTITY'],
  [{ category: 'home' }, 'HOME.MERCHANT_ENTITY'],
  [{ category: 'PETS' }, undefined],
])('%j has the category token %s', (data, token) => {
  expect(getMerchantCategoryToken(entity(data))).toBe(token);
});

// `{ url: 7 }` is unwrapped to 7 and then dropped for not being a string; `{}` has no url, stays
// an object and is dropped too.
test('the gallery starts with the cover and skips what is no image', () => {
  const additionalImages = ['a', '', { url: 'b' }, { url: 7 }, null, 3, {}];
  expect(getMerchantImageUrls(entity({ coverImageUrl: 'cover', additionalImages }))).toEqual(['cover', 'a', 'b']);
});

test.each([
  [['walk-in', 'Open_Table'], true],
  [['walk-in'], false],
  [undefined, false],
])('providers %j are bookable: %s', (availabilityProviders, isBookable) => {
  expect(hasBookableProvider(entity({ metadata: { availabilityProviders } }))).toBe(isBookable);
});

function createStore(data: unknown) {
  const get = jest.fn(async (_request: FetcherRequest) => ({ data }));
  return { get, store: createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra) };
}

test('callers share one request for a merchant, by its own id when it has no catalog id', async () => {
  const { get, store } = createStore({ id: 'own/id', name: 'Osteria Lina' });
  const args = { merchantId: getMerchantCatalogId(entity()), useCatalogId: true };
  // Each call passes a fresh object, so sharing must come from equal argument values and not from
  // object identity.
  const load = () => store.dispatch(merchantsApi.endpoints.getMerchant.initiate({ ...args }));
  await Promise.all([load(), load()]);
  expect(get.mock.calls).toMatchObject([[{ url: '/public/merchants/own%2Fid', params: { useCatalogId: true } }]]);
});

test('a nearby search waits for a center, and keeps a merchant with malformed details', async () => {
  // `hours` has the right seven entries but no `closes`, so it passes the length check and fails
  // on the day itself.
  const sloppy = {
    category: 'DINING',
    averageRating: 'good',
    additionalImages: 'none',
    heroVideo: {},
    hours: Array(7).fill({ opens: '11:00' }),
    timeZone: 'America/Gotham',
  };
  const { get, store } = createStore({ entities: [{ id: 'a', entityData: sloppy }] });
  const { result, rerender } = renderHook(useNearbyMerchants, {
    initialProps: {},
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  expect(result.current.entities).toEqual([]);
  expect(get).not.toHaveBeenCalled();

  rerender({ center: { lat: 40.7, lng: -74 } });
  // toEqual ignores keys whose value is undefined, so the dropped details needn't be listed here.
  await waitFor(() => expect(result.current.entities).toEqual([{ id: 'a', entityData: { category: 'DINING' } }]));
  expect(get.mock.calls[0]?.[0].params).toEqual({ latitude: 40.7, longitude: -74, radiusKm: 1.6, limit: 10 });
});
