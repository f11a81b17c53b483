import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { updateAddressForm } from '@core/features/residence/state';
import type { ResidentUnit } from '@core/features/residence/types';
import { createAppStore } from '@core/features/store/create-store';
import { getStore, setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useConfirmPayee } from './use-confirm-payee';

const mockDispatch = jest.fn();
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigation: { isFocused: () => true, getState() {}, dispatch: mockDispatch } }),
}));
jest.mock('@app/shared/wallet/use-lacks-zelk-card', () => ({ useLacksZelkCard: () => false }));

const HOME: ResidentUnit = { uuid: 'home', inNetwork: false };

const address = { lineOne: '1 Mill Street', city: 'Brooklyn', state: 'NY', zip: '11201' };
const PAYEE = { name: 'Mill LLC', memo: '', address, mailType: 'USPS_FIRST_CLASS' };

function renderConfirmation(home: ResidentUnit, fetcher: object) {
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, '1'));
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  return renderHook(useConfirmPayee, { wrapper }).result;
}

test('a payee that was saved isn’t told as a failure where the home can’t be read again', async () => {
  const put = jest.fn(async () => ({ data: { paymentMethods: ['CHECK'] } }));
  const get = async ({ url }: FetcherRequest) => {
    if (url.startsWith('/unit/')) return { data: { paymentMethods: [] } };
    if (!put.mock.calls.length) return { data: HOME };
    throw { status: 503, code: 'UNAVAILABLE' };
  };
  const result = renderConfirmation(HOME, { get, put });
  await act(() => result.current.confirmPayee(PAYEE));
  expect(presentedToasts()).toEqual([]);
  expect(mockDispatch).toHaveBeenCalledTimes(1);
});

test('whoever corrects the details while the former ones are saved stays to confirm that', async () => {
  mockDispatch.mockClear();
  const put = jest.fn(async () => {
    getStore().dispatch(updateAddressForm({ propertyManagerAddress: { ...address, lineOne: '20 Water Street' } }));
    return { data: { paymentMethods: ['CHECK'] } };
  });
  const get = async ({ url }: FetcherRequest) => ({ data: url.startsWith('/unit/') ? { paymentMethods: [] } : HOME });
  const result = renderConfirmation(HOME, { get, put });
  await act(() => result.current.confirmPayee(PAYEE));
  expect(put).toHaveBeenCalled();
  expect(mockDispatch).not.toHaveBeenCalled();
});

test('an address that another device has changed is shown before the former one could be saved again', async () => {
  const put = jest.fn(async () => ({ data: { paymentMethods: ['CHECK'] } }));
  const moved = { ...HOME, landlord: { name: 'Mill LLC', address: { ...address, lineOne: '900 Pacific Street' } } };
  const get = async ({ url }: FetcherRequest) => ({ data: url.startsWith('/unit/') ? { paymentMethods: [] } : moved });
  const result = renderConfirmation({ ...HOME, landlord: { name: 'Mill LLC', address } }, { get, put });
  await act(() => result.current.confirmPayee(PAYEE));
  expect(put).not.toHaveBeenCalled();
  expect(presentedToasts()).toMatchObject([{ text: expect.stringMatching(/changed on another device/) }]);
  // Whoever has seen it and means the other address can have it.
  await act(() => result.current.confirmPayee(PAYEE));
  expect(put).toHaveBeenCalled();
});

test('a payee whose first save lost its response can be confirmed again', async () => {
  let home = HOME;
  const put = jest.fn(async ({ body }: FetcherRequest) => {
    const { name, memo, address: held, mailType } = body as typeof PAYEE;
    home = { ...HOME, landlord: { name, checkMemo: memo, address: held, checkMailType: mailType } };
    throw { status: 503, code: 'UNAVAILABLE' };
  });
  const get = async ({ url }: FetcherRequest) => ({ data: url.startsWith('/unit/') ? { paymentMethods: [] } : home });
  const result = renderConfirmation(HOME, { get, put });
  await act(() => result.current.confirmPayee(PAYEE));
  await act(() => result.current.confirmPayee(PAYEE));
  expect(put).toHaveBeenCalledTimes(2);
});
