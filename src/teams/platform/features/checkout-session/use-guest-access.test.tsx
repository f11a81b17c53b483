import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens, setIsConfigured } from '@core/features/auth/state';
import { selectCheckoutClientSecret } from '@core/features/checkout-guest/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act } from '@testing-library/react';
import { useGuestAccess } from './use-guest-access';

function Order() {
  useGuestAccess();
  return null;
}

test('a guest’s secret serves its own order, until that closes', () => {
  const store = createAppStore({} as ThunkExtra);
  renderScreen(store, { Home: null, CheckoutSession: Order });
  const secret = () => selectCheckoutClientSecret(store.getState());
  const open = (sessionId: string, clientSecret?: string) =>
    act(() => navigationRef.dispatch(StackActions.push('CheckoutSession', { sessionId, clientSecret })));
  const close = () => act(() => navigationRef.dispatch(StackActions.pop()));

  act(() => void store.dispatch(setIsConfigured(true)));
  open('1', 's1');
  expect(secret()).toBe('s1');
  open('2', 's2');
  expect(secret()).toBe('s2');
  // What the navigator keeps of a screen outlives it in the browser's history.
  expect(JSON.stringify(navigationRef.getRootState())).not.toMatch(/"s1"|"s2"/);
  close();
  expect(secret()).toBe('s1');
  // A member’s own order, for one.
  open('3');
  expect(secret()).toBeUndefined();
  close();
  expect(secret()).toBe('s1');
  close();
  expect(secret()).toBeUndefined();
});

test.each([
  ['a guest’s order with the secret of its link', 404, 's1'],
  ['an order of their own without it', undefined, undefined],
])('a member pays %s', async (_, refusal, expected) => {
  const get = jest.fn(async () => {
    if (refusal) throw { isAxiosError: true, response: { status: refusal, data: {} } };
    return { data: { id: '1', status: 'CAPTURED', version: 1 } };
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setIsConfigured(true));
  store.dispatch(setAuthTokens({ idToken: 'i', accessToken: 'a' }));
  renderScreen(store, { CheckoutSession: Order }, { params: { sessionId: '1', clientSecret: 's1' } });
  await act(async () => {});
  expect(get).toHaveBeenCalledWith(expect.objectContaining({ auth: true }));
  expect(selectCheckoutClientSecret(store.getState())).toBe(expected);
});
