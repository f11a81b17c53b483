import { NO_AUTOPAY } from '@core/features/autopay/requests';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import useAutopay from './use-autopay';

test('an autopay that can’t be turned off says why', async () => {
  const refusal = { code: 'RUNNING', message: 'Today’s payment has already started.', humanReadableMessage: true };
  const fetcher = {
    delete: () => Promise.reject({ isAxiosError: true, response: { status: 409, data: { error: refusal } } }),
  };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const { result } = renderHook(useAutopay, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await act(async () => expect(await result.current.turnOffAutopayById('autopay')).toBeNull());
  expect(JSON.stringify(presentedToasts())).toContain(refusal.message);
});

test('an autopay is read again after its turn-off had no answer: it may be off', async () => {
  const lose = () => Promise.reject(new Error('Network request failed'));
  const get = ({ url }: FetcherRequest) =>
    url === '/payment/autopay' ? Promise.resolve({ data: NO_AUTOPAY }) : lose();
  const store = createAppStore({ fetcher: { get, delete: lose }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ uuid: 'home', inNetwork: true }, 'home', undefined));
  const { result } = renderHook(useAutopay, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await act(async () => expect(await result.current.turnOffAutopayById('autopay')).toBeNull());
  await waitFor(() => expect(result.current.autopayConfig).toEqual(NO_AUTOPAY));
});
