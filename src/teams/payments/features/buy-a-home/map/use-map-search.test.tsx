import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import type { SearchPreferences } from '../types';
import { useMapSearch } from './use-map-search';

test('a filter chosen while a search runs is searched with once it has ended', async () => {
  const answers: Array<() => void> = [];
  const request = jest.fn(() => new Promise((resolve) => answers.push(() => resolve({ data: { homes: [] } }))));
  const store = createAppStore({ fetcher: { post: request, get: request }, handleError() {} } as never as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const initPreferences = { maxPaymentAmount: 3000, latitude: 40.7, longitude: -74 } as SearchPreferences;
  const { result } = renderHook(() => useMapSearch({ initPreferences, onStart() {}, onShift() {} }), { wrapper });

  act(() => void result.current.search());
  await waitFor(() => expect(answers).toHaveLength(1));
  act(() => void result.current.searchNext({ preferences: { ...initPreferences, maxPaymentAmount: 2000 } }));
  expect(request).toHaveBeenCalledTimes(1);
  await act(async () => answers[0]?.());
  await waitFor(() => expect(request).toHaveBeenCalledTimes(2));
  expect(JSON.stringify(request.mock.calls[1])).toContain('2000');
});
