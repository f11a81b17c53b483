import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { createElement, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useAreNoticesLoading } from './PaymentNotices';

test.each(['invoice', 'history'])('a page shows its buttons soon although the %s request hangs', async (hanging) => {
  jest.useFakeTimers();
  const get = ({ url }: { url: string }) =>
    url.includes(hanging) ? new Promise(() => {}) : Promise.resolve({ data: { payments: [], invoices: [] } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => createElement(Provider, { store, children });
  const { result, unmount } = renderHook(useAreNoticesLoading, { wrapper });
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(result.current).toBe(true);
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(result.current).toBe(false);
  unmount();
  jest.useRealTimers();
});
