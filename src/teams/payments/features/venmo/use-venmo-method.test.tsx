import { useVenmoLinking } from '@app/shared/wallet/use-venmo-linking';
import { methodChanged } from '@core/features/payment-checkout/actions';
import { selectPaymentMethod } from '@core/features/payment-checkout/selectors';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletAccount } from '@core/features/wallet/types';
import { mapVenmoBalanceToPaymentMethod, venmoUnlinkedPlaceholder } from '@core/features/wallet/venmo';
import { presentedToasts } from '@kit/toasts/presenter';
import { venmoLinkKit } from '@platform/venmo-link';
import { setupListeners } from '@reduxjs/toolkit/query/react';
import { act, renderHook, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useVenmoConnect } from './use-venmo-connect';
import { useFreshVenmoBalance, useVenmoMethod } from './use-venmo-method';

jest.mock('@core/features/pay-rent/selectors', () => ({
  ...jest.requireActual('@core/features/pay-rent/selectors'),
  selectAcceptablePaymentMethods: () => mockMethods,
}));
const mockMethods = ['VENMO'];

// Nobody unlinks an account that works because the connection was away.
test.each([
  ['refused', 403, { needsRelink: true, canRetry: false }],
  ['not linked', 404, { needsRelink: false, canRetry: false }],
  ['not reached', undefined, { needsRelink: false, canRetry: true }],
  ['failing', 500, { needsRelink: false, canRetry: true }],
])('a Venmo account that is %s', async (_, status, expected) => {
  const get = () => Promise.reject({ code: 'FAILED', message: '', status });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(useVenmoMethod, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.isOffered).toBe(true));
  const { needsRelink, retry } = result.current;
  expect({ needsRelink, canRetry: retry !== undefined }).toEqual(expected);
});

test('money that the member adds to their balance meanwhile counts for the payment', async () => {
  const account = { username: 'ada', venmoUserId: 'v1', primaryFIType: 'BALANCE' } as const;
  let currentBalance = '$12.50';
  const get = async () => ({ data: { ...account, currentBalance } });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(methodChanged(mapVenmoBalanceToPaymentMethod({ ...account, currentBalance })));
  let comeBack = () => {};
  setupListeners(store.dispatch, (dispatch, { onFocus }) => {
    comeBack = () => void dispatch(onFocus());
    return () => {};
  });
  renderHook(useFreshVenmoBalance, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });
  await act(async () => {});

  currentBalance = '$2,500.00';
  act(comeBack);
  await waitFor(() => expect(selectPaymentMethod(store.getState())).toMatchObject({ currentBalance }));
});

test('a member who gives up linking Venmo pays as they had chosen before', async () => {
  jest.spyOn(venmoLinkKit, 'connect').mockResolvedValue({ kind: 'canceled' });
  const get = () => Promise.reject({ code: 'NO_LINKED_ACCOUNT', message: '', status: 404 });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  const choose = jest.fn((method: WalletAccount) => void store.dispatch(methodChanged(method)));
  const bank = { id: 7, name: 'Checking', achAccount: '0007' } as WalletAccount;
  store.dispatch(methodChanged(bank));
  const { result } = renderHook(() => ({ ...useVenmoConnect(choose), ...useVenmoMethod() }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.isFetching).toBe(false));
  await act(async () => result.current.choose());
  expect(choose).toHaveBeenCalledWith(venmoUnlinkedPlaceholder);
  await waitFor(() => expect(selectPaymentMethod(store.getState())).toEqual(bank));
});

test('a new link that is refused leaves the account that was linked before, and the next one ends its message', async () => {
  const approval = { paymentMethodId: 'v2', status: 'APPROVED' };
  jest.spyOn(venmoLinkKit, 'connect').mockResolvedValue({ kind: 'approved', approval });
  const post = jest.fn(async () => ({ data: {} }));
  post.mockRejectedValueOnce({ code: 'FAILED', message: '', status: 422 });
  const fetcher = { post, delete: jest.fn(async () => ({})) };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(useVenmoLinking, {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await act(() => result.current.link());
  expect(presentedToasts().map(({ text }) => text)).toEqual(['Failed to link Venmo account']);
  expect(fetcher.delete).not.toHaveBeenCalled();
  await act(() => result.current.link());
  expect(presentedToasts().map(({ text }) => text)).toEqual(['Venmo is connected']);
});

test.each([
  ['its link was confirmed', undefined],
  ['the answer to its link was lost', 504],
])('a linked account can pay as soon as the member is told, where %s', async (_, status) => {
  const approval = { paymentMethodId: 'v1', status: 'APPROVED' };
  jest.spyOn(venmoLinkKit, 'connect').mockResolvedValue({ kind: 'approved', approval });
  let account: object | undefined;
  const fetcher = {
    async get() {
      await new Promise((resolve) => setTimeout(resolve, 20));
      if (!account) throw { code: 'NO_LINKED_ACCOUNT', message: '', status: 404 };
      return { data: account };
    },
    async post() {
      account = { username: 'ada', venmoUserId: 'v1', primaryFIType: 'BALANCE' };
      if (status) throw { code: 'GATEWAY_TIMEOUT', message: '', status };
      return {};
    },
  };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const { result } = renderHook(() => ({ ...useVenmoMethod(), ...useVenmoLinking() }), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  await waitFor(() => expect(result.current.isOffered).toBe(true));
  await act(() => result.current.link());
  expect(result.current).toMatchObject({ needsRelink: false, method: { uuid: 'ada' } });
  expect(presentedToasts().map(({ text }) => text)).toEqual(['Venmo is connected']);
});
