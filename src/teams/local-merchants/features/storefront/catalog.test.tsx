import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useGoPuffProductCatalog, useGoPuffProductPages } from './catalog';
import { setBasicFulfillmentLocationDetails } from './state';

function renderWithStore<Result>(hook: () => Result, get: (request: { url: string }) => Promise<unknown>) {
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  const deliveryAddress = { addressLine1: '', city: '', state: '', postalCode: '' };
  const place = { fulfillmentLocation: 1, coordinates: { latitude: 1, longitude: 1 }, city: '', deliveryAddress };
  store.dispatch(setBasicFulfillmentLocationDetails(place));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return renderHook(hook, { wrapper }).result;
}

test('a search goes on to its last product, also after a page has failed', async () => {
  const found = Array.from({ length: 45 }, (_, index) => ({
    zelkProductId: `${index}`,
    name: `Apple ${index}`,
    price: 1,
    priceInPoint: 100,
  }));
  let isOffline = false;
  const get = async ({ url }: { url: string }) => {
    if (isOffline) throw { isAxiosError: true, response: { status: 500 } };
    const query = new URLSearchParams(url.split('?')[1]);
    const offset = Number(query.get('offset'));
    // However many are asked for.
    const limit = Math.min(20, Number(query.get('limit')));
    return { data: { products: found.slice(offset, offset + limit), total: found.length } };
  };
  const result = renderWithStore(() => useGoPuffProductPages({ search: 'a' }), get);
  const seeProducts = (count: number) => waitFor(() => expect(result.current.products).toHaveLength(count));

  await seeProducts(20);
  isOffline = true;
  act(() => result.current.loadMore());
  await waitFor(() => expect(result.current.error).toBeDefined());
  await seeProducts(20);
  isOffline = false;
  await act(async () => void (await result.current.retry()));
  await seeProducts(40);
  act(() => result.current.loadMore());
  await seeProducts(45);
});

test('a shelf keeps its products when they can’t be loaded again', async () => {
  const products = [{ zelkProductId: 'apple', name: 'Apple', price: 1, priceInPoint: 100 }];
  const get = jest.fn(async (_request: { url: string }) => ({ data: { products } }));
  const result = renderWithStore(() => useGoPuffProductCatalog({ search: 'a' }), get);
  await waitFor(() => expect(result.current.products).toHaveLength(1));
  get.mockRejectedValue({ isAxiosError: true, response: { status: 500 } });
  await act(async () => void (await result.current.onRefresh()));
  expect(result.current).toMatchObject({ products, error: undefined });
});
