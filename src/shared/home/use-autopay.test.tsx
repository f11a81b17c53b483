import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, renderHook } from '@testing-library/react';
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
