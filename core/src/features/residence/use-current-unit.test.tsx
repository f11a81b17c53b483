import { TextDecoder } from 'node:util';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { retryFailed } from '@platform/connectivity/failed-requests';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { getCurrentUnitAndDetails } from './requests';
import { useCurrentUnit } from './use-current-unit';

Object.assign(globalThis, { TextDecoder });

const HOME = { uuid: 'alder', lineOne: '48 Alder Court', inNetwork: true };

/** Opens a screen that needs the home after another one has failed to load it. */
async function openScreen(answer: () => unknown) {
  let isDown = true;
  const get = jest.fn(async () => {
    if (isDown) throw Object.assign(new Error('Service unavailable'), { status: 503 });
    return { data: answer() };
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  await store.dispatch(getCurrentUnitAndDetails());
  get.mockClear();
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useCurrentUnit(), { wrapper });
  await act(async () => {});
  expect(get).toHaveBeenCalledTimes(1);

  isDown = false;
  await act(async () => retryFailed());
  return { get, result };
}

test('a home that couldn’t be loaded is asked for by the next screen, and again with what else has failed', async () => {
  const { get, result } = await openScreen(() => HOME);
  expect(result.current).toMatchObject({ unit: HOME, loading: false });
  await act(async () => retryFailed());
  expect(get).toHaveBeenCalledTimes(2);
});

test('a member without a home isn’t asked about again and again', async () => {
  const { get, result } = await openScreen(() => undefined);
  expect(result.current).toEqual({ unit: undefined, loading: false });
  await act(async () => retryFailed());
  expect(get).toHaveBeenCalledTimes(2);
});
