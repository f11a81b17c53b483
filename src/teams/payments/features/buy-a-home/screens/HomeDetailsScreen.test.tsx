import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import HomeDetailsScreen from './HomeDetailsScreen';

test('a home that could be neither saved nor unsaved isn’t shown as saved', async () => {
  const home = { listingId: 'loft', street: '12 Mill Street', city: 'Brooklyn', favorited: false };
  const answers: Record<string, object> = { '/listing/properties/loft': home, '/listing/favorites': { homes: [] } };
  const get = async ({ url }: FetcherRequest) => ({ data: answers[url] ?? {} });
  const failures: (() => void)[] = [];
  const fail = () => new Promise((_, reject) => failures.push(() => reject(new Error('Network Error'))));
  const fetcher = { get, put: fail, delete: fail, post: async () => ({ data: { homes: [] } }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { HomeDetails: HomeDetailsScreen }, { params: { propertyId: 'loft' } });
  fireEvent.click(await screen.findByRole('button', { name: 'Save 12 Mill Street' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Unsave 12 Mill Street' }));
  await screen.findByRole('button', { name: 'Save 12 Mill Street' });
  for (const count of [1, 2]) {
    await waitFor(() => expect(failures).toHaveLength(count));
    await act(async () => failures[count - 1]?.());
  }
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.getByRole('button', { name: 'Save 12 Mill Street' })).toBeTruthy();
});

test('a home that can’t be priced another way stays on screen, without the old price and with the way back', async () => {
  const home = { listingId: 'loft', street: '12 Mill Street', city: 'Brooklyn', monthlyMortgage: 4000 };
  const get = async ({ url, params }: FetcherRequest) => {
    if (params?.mortgageOptimization === 'LowestRate' || params?.downPaymentPercent === 20) throw { status: 500 };
    return { data: url === '/listing/properties/loft' ? home : { interestRate: 6.375, monthlyPayment: 4000 } };
  };
  const fetcher = { get, post: async () => ({ data: { homes: [] } }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  renderScreen(store, { HomeDetails: HomeDetailsScreen }, { params: { propertyId: 'loft' } });
  fireEvent.click(await screen.findByText(/Change mortgage/));
  fireEvent.click(await screen.findByText('Lowest rate'));
  await screen.findByText('We couldn’t price this home');
  await waitFor(() => expect(screen.queryByText('/mo.')).toBeNull());
  expect(screen.getByText('12 Mill Street')).toBeTruthy();
  fireEvent.click(screen.getByText(/Change mortgage/));
  fireEvent.click(await screen.findByText('Lowest down payment'));
  await screen.findByText(/\/mo\./);
});
