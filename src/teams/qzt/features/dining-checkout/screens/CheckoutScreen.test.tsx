import { diningApi } from '@core/features/dining/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { act, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import CheckoutScreen from './CheckoutScreen';

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));
jest.mock('@kit/screen/Page', () => ({ Page: ({ children }: { children: unknown }) => children }));
jest.mock('../parts/Checkout', () => ({}));
jest.mock('../parts/ConnectTable', () => ({
  ConnectTable: ({ visit }: { visit: { id: string } }) => `Table of ${visit.id}`,
}));

const FRESH = { forceRefetch: true, subscribe: false };

function createStore(get: (request: { url: string }) => Promise<object>) {
  return createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
}

const openScreen = (store: ReturnType<typeof createStore>) =>
  render(
    <Provider store={store}>
      <CheckoutScreen {...({ route: {} } as ScreenProps<'DiningCheckout'>)} />
    </Provider>,
  );

test('a list from before the visit doesn’t say that there is no open check when it can’t be read again', async () => {
  let isOffline = false;
  const store = createStore(async () => {
    if (isOffline) throw new Error('Offline');
    return { data: { visits: [] } };
  });
  await store.dispatch(diningApi.endpoints.getDiningVisits.initiate());
  await new Promise((resolve) => setTimeout(resolve, 5));
  isOffline = true;
  openScreen(store);
  await screen.findByText('We couldn’t load your check');
  expect(screen.queryByText('You don’t have an open check')).toBeNull();
});

test('a link without an id waits for the visit that is open now, and stays with it', async () => {
  const visit = (id: string, status: string) => ({ visit: { id, reservationId: id, merchantId: 'lina', status } });
  let visits = [visit('yesterday', 'ONGOING')];
  const get = async ({ url }: { url: string }) => ({ data: url === '/pos/visits' ? { visits } : { id: 'lina' } });
  const store = createStore(get);
  // The home feed keeps the list for as long as the app is open.
  await store.dispatch(diningApi.endpoints.getDiningVisits.initiate());
  await new Promise((resolve) => setTimeout(resolve, 5));
  visits = [visit('today', 'ONGOING'), visit('yesterday', 'COMPLETED')];
  openScreen(store);
  expect(screen.queryByText(/yesterday|open check/)).toBeNull();
  await screen.findByText('Table of today');
  // One record that can't be read is left out of the list.
  visits = [visit('yesterday', 'COMPLETED')];
  await act(async () => void (await store.dispatch(diningApi.endpoints.getDiningVisits.initiate(undefined, FRESH))));
  expect(screen.getByText('Table of today')).toBeTruthy();
});
