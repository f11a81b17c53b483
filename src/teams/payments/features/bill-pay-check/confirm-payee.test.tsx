import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useConfirmPayee } from './use-confirm-payee';

const mockDispatch = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigation: { isFocused: () => true, dispatch: mockDispatch } }),
}));
jest.mock('@app/shared/wallet/use-lacks-zelk-card', () => ({ useLacksZelkCard: () => false }));

const HOME: ResidentUnit = { uuid: 'home', inNetwork: false };

test('a payee that was saved isn’t told as a failure where the home can’t be read again', async () => {
  const put = jest.fn(async () => ({ data: { paymentMethods: ['CHECK'] } }));
  const get = async ({ url }: FetcherRequest) => {
    if (url.startsWith('/unit/')) return { data: { paymentMethods: [] } };
    if (!put.mock.calls.length) return { data: HOME };
    throw { status: 503, code: 'UNAVAILABLE' };
  };
  const fetcher = { get, put };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(HOME, '1'));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useConfirmPayee, { wrapper });
  const address = { lineOne: '1 Mill Street', city: 'Brooklyn', state: 'NY', zip: '11201' };
  await act(() => result.current.confirmPayee({ name: 'Mill LLC', memo: '', address, mailType: 'USPS_FIRST_CLASS' }));
  expect(presentedToasts()).toEqual([]);
  expect(mockDispatch).toHaveBeenCalledTimes(1);
});
