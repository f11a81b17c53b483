import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { usePointsTransfer } from './use-points-transfer';

jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({ navigation: { isFocused: () => true, getState: () => undefined } }),
}));

test.each([
  ['is sent to the account on the screen', '4711', 15_000, 1],
  ['is held back once another account is linked', '4712', 15_000, 0],
  ['is held back once the partner gives less for it', '4711', 10_000, 0],
])('a transfer %s', async (_, memberId, transferredAmount, count) => {
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/memberships') ? { delta: { isRegistered: true, memberId } } : { transferredAmount },
  });
  const post = jest.fn().mockResolvedValue({
    data: {
      transactionId: 't',
      status: 'COMPLETED',
      lpId: 'delta',
      amount: 10_000,
      receivedAmount: 15_000,
      accountNumber: '4711',
    },
  });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const transfer = {
    lpid: 'delta',
    partnerType: 'ZELK' as const,
    transferAmount: 10_000,
    expectedAmount: 15_000,
    accountNumber: '4711',
    onError: () => {},
  };
  const { result } = renderHook(() => usePointsTransfer(transfer), {
    wrapper: ({ children }) => <Provider store={store}>{children}</Provider>,
  });
  const extraDeviceInfo = { activateStatusMatch: false, deviceTokens: [], seonFingerprint: 'f' };
  await act(() =>
    result.current.executeTransfer({ token: null, extraDeviceInfo, configID: 0, activateStatusMatch: false }),
  );
  expect(post).toHaveBeenCalledTimes(count);
});
