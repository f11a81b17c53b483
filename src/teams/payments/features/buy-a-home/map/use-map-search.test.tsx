import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import type { BuyingPowerProfile, PropertySearchParams, SearchPreferences } from '../types';
import { useHomes } from '../use-home-search';
import { useMapSearch } from './use-map-search';

const initPreferences = { maxPaymentAmount: 3000, latitude: 40.7, longitude: -74 } as SearchPreferences;

function withService(request: () => Promise<unknown>) {
  const store = createAppStore({ fetcher: { post: request, get: request }, handleError() {} } as never as ThunkExtra);
  return { wrapper: ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider> };
}

const renderSearch = (request: () => Promise<unknown>) =>
  renderHook(
    (profile?: BuyingPowerProfile) => useMapSearch({ initPreferences, profile, onStart() {}, onShift() {} }),
    withService(request),
  );

test('a filter chosen while a search runs is searched with once it has ended', async () => {
  const answers: Array<() => void> = [];
  const request = jest.fn(() => new Promise((resolve) => answers.push(() => resolve({ data: { homes: [] } }))));
  const { result, rerender } = renderSearch(request);

  act(() => void result.current.search());
  await waitFor(() => expect(answers).toHaveLength(1));
  rerender({ annualIncome: 123_456 } as BuyingPowerProfile);
  act(() => void result.current.searchNext({ preferences: { ...initPreferences, maxPaymentAmount: 2000 } }));
  expect(request).toHaveBeenCalledTimes(1);
  await act(async () => answers[0]?.());
  await waitFor(() => expect(request).toHaveBeenCalledTimes(2));
  expect(JSON.stringify(request.mock.calls[1])).toContain('2000');
  expect(JSON.stringify(request.mock.calls[1])).toContain('123456');
});

test('homes that cost too much since the buying profile changed leave the map', async () => {
  const home = (listingId: string) => ({ listingId, latitude: 40.7, longitude: -74 });
  const request = jest.fn().mockResolvedValueOnce({ data: { homes: [home('a'), home('b')] } });
  request.mockResolvedValue({ data: { homes: [home('b')] } });
  const { result } = renderSearch(request);
  const region = { latitude: 40.7, longitude: -74, latitudeDelta: 1, longitudeDelta: 1 };
  await act(async () => void result.current.search({ region }));
  await waitFor(() => expect(result.current.homes).toHaveLength(2));
  await act(async () => void result.current.priceAgain());
  await waitFor(() => expect(result.current.homes?.map(({ listingId }) => listingId)).toEqual(['b']));
});

test('a row of homes that couldn’t be loaded is searched for again once the connection is back', async () => {
  const request = jest.fn().mockRejectedValueOnce(new Error('Network Error'));
  request.mockResolvedValue({ data: { homes: [{ listingId: 'a' }] } });
  const { result } = renderHook(() => useHomes({ pageCount: 8 } as PropertySearchParams), withService(request));
  await waitFor(() => expect(result.current.error).toBeDefined());
  act(() => retryFailed());
  await waitFor(() => expect(result.current.homes).toHaveLength(1));
});
