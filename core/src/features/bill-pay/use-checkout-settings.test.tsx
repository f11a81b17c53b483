import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useCheckoutSettings } from './use-checkout-settings';

test.each([
  ['without a record', ''],
  ['without its list', { unitType: 'HOUSE' }],
  ['on another device', undefined],
])('a way to pay that was added %s is read again', async (_, answer) => {
  const get = jest
    .fn()
    .mockResolvedValueOnce({ data: { paymentMethods: ['CHECK'] } })
    .mockResolvedValue({ data: { paymentMethods: ['CHECK', 'RPPS'] } });
  const fetcher = { get, put: async () => ({ data: answer }) };
  const store = createAppStore({ fetcher, handleError: jest.fn() } as unknown as ThunkExtra);
  const home = { uuid: 'unit', inNetwork: false } as unknown as ResidentUnit;
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, '1'));
  const { result } = renderHook(useCheckoutSettings, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.checkoutSettings?.paymentMethods).toEqual(['CHECK']));
  if (answer === undefined) act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  else await act(() => result.current.addCheckoutSetting('RPPS'));
  await waitFor(() => expect(result.current.checkoutSettings?.paymentMethods).toEqual(['CHECK', 'RPPS']));
});
