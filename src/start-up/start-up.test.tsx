import { authService } from '@app/teams/platform/features/auth/auth-service';
import { logoutUser } from '@core/features/auth/actions';
import { setInitialFlagsFetched } from '@core/features/flags/state';
import { reset } from '@core/features/payment-checkout/actions';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { useZodForm } from '@kit/screen/form';
import { showErrorBanner } from '@kit/toasts/banners';
import { presentedToasts } from '@kit/toasts/presenter';
import { onConnectivityChange } from '@platform/connectivity';
import { APP_THEME, appKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { hideSplash } from '@platform/splash';
import * as z from '@platform/validation/zod.ahead';
import { act, render, renderHook, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { store } from '../store';
import { RootUpdateGate } from './RootUpdateGate';
import { useAuthNetworkRecovery, usePaymentFormResetOnNavigation } from './root-accessors';
import { clearRuns, getSummary } from './startup-profiler';
import { isCardDueByMail } from './Takeovers';
import { useAuthErrorToast } from './use-auth-error-toast';
import { useHideSplashScreen } from './use-hide-splash-screen';

jest.mock('@platform/splash', () => ({ hideSplash: jest.fn(), keepSplash: jest.fn() }));
jest.mock('@platform/connectivity', () => ({ onConnectivityChange: jest.fn(() => () => {}) }));

const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(hideSplash).mockClear();
});

test('a new version forgets what an older one stored, and keeps the look that the member chose', () => {
  zelkStorage.setString(appKeys.APP_VERSION, '0.1.0');
  zelkStorage.setString(APP_THEME, 'dark');
  zelkStorage.setString('hint', 'seen');
  jest.isolateModules(() => void require('./new-version'));
  expect(zelkStorage.getString('hint')).toBeUndefined();
  expect(zelkStorage.getString(APP_THEME)).toBe('dark');
  zelkStorage.clearAll();
});

test.each([
  ['when the navigator is ready', 300, 0],
  ['after a second at the latest', 1500, 1],
])('the splash goes %s, once', (_, readyAfter, timesBefore) => {
  const dispatch = jest.fn().mockResolvedValue({});
  const { rerender } = renderHook(({ ready }) => useHideSplashScreen(dispatch, ready), {
    initialProps: { ready: false },
    wrapper,
  });
  expect(dispatch).toHaveBeenCalledTimes(1);
  act(() => jest.advanceTimersByTime(readyAfter));
  expect(hideSplash).toHaveBeenCalledTimes(timesBefore);
  rerender({ ready: true });
  act(() => jest.advanceTimersByTime(2000));
  expect(hideSplash).toHaveBeenCalledTimes(1);
});

test('which version to recommend is asked once the flags are there', () => {
  const dispatch = jest.fn().mockResolvedValue({});
  renderHook(() => useHideSplashScreen(dispatch, true), { wrapper });
  expect(dispatch).toHaveBeenCalledTimes(1);
  act(() => void store.dispatch(setInitialFlagsFetched(true)));
  expect(dispatch).toHaveBeenCalledTimes(2);
  act(() => void store.dispatch(setInitialFlagsFetched(false)));
});

test('a start is recorded only for those who look at starts', () => {
  clearRuns();
  renderHook(() => useHideSplashScreen(jest.fn().mockResolvedValue({}), true), { wrapper });
  expect(getSummary()).toEqual({ runCount: 0 });
  zelkStorage.setBoolean(appKeys.STARTUP_PROFILER_ENABLED, true);
  renderHook(() => useHideSplashScreen(jest.fn().mockResolvedValue({}), true), { wrapper });
  expect(getSummary().runCount).toBe(1);
});

test.each([
  ['a paid rent', ['PaymentSummary', 'PaymentSuccess', 'HomeTabs', 'HomeTabs Trip'], 1],
  ['an identity check', ['HomeTabs', 'HomeTabs ProgressiveAuth', 'HomeTabs'], 1],
  ['a checkout beneath another screen', ['MortgageCheckout', 'MortgageCheckout Trip', 'MortgageCheckout'], 0],
  ['a checkout that closes beneath another screen', ['MortgageCheckout', 'MortgageCheckout Trip', 'HomeTabs'], 1],
  ['no checkout', ['HomeTabs', 'HomeTabs InvoiceDetails', 'HomeTabs'], 0],
])('the payment form is cleared once when the last checkout has closed: %s', (_, stacks, times) => {
  const dispatch = jest.spyOn(store, 'dispatch');
  const { result } = renderHook(() => usePaymentFormResetOnNavigation(), { wrapper });
  for (const stack of stacks) result.current({ routes: stack.split(' ').map((name) => ({ key: name, name })) });
  expect(dispatch.mock.calls.filter(([action]) => reset.match(action))).toHaveLength(times);
  dispatch.mockRestore();
});

test('a renewal that gave up starts again when the connection is back, if it was lost', () => {
  let tell: (isConnected: boolean) => void = () => {};
  jest.mocked(onConnectivityChange).mockImplementation((listener) => {
    tell = listener;
    return () => {};
  });
  jest.spyOn(authService, 'isInRefreshErrorState').mockReturnValue(true);
  const restart = jest.spyOn(authService, 'resetRefreshErrorState').mockResolvedValue();
  const { rerender } = renderHook(({ enabled }) => useAuthNetworkRecovery(enabled), {
    initialProps: { enabled: false },
  });
  tell(true);
  tell(false);
  tell(true);
  rerender({ enabled: true });
  tell(true);
  expect(restart).not.toHaveBeenCalled();
  tell(false);
  tell(true);
  expect(restart).toHaveBeenCalledTimes(1);
});

test('the toast about a lost session stays until it is pressed or the session is back', () => {
  const state = jest.spyOn(authService, 'getRefreshErrorState').mockReturnValue('exceeded');
  const retry = jest.spyOn(authService, 'resetRefreshErrorState').mockResolvedValue();
  const { unmount } = renderHook(() => useAuthErrorToast(), { wrapper });
  act(() => jest.advanceTimersByTime(60_000));
  expect(presentedToasts()).toHaveLength(1);
  act(() => presentedToasts()[0]?.card?.onPress?.());
  expect(presentedToasts()).toHaveLength(0);
  expect(retry).toHaveBeenCalled();
  unmount();
  state.mockRestore();
});

test('a change that a sign-out gives up isn’t told as a failure, and later failures are', async () => {
  require('./AfterStart');
  const { saveIt } = zelkApiSlice.injectEndpoints({
    endpoints: (build) => ({ saveIt: build.mutation<unknown, void>({ queryFn: () => new Promise(() => {}) }) }),
  }).endpoints;
  async function onSubmit() {
    const { error } = await store.dispatch(saveIt.initiate());
    return error && { message: 'We couldn’t save it.' };
  }
  const { result, unmount } = renderHook(() => useZodForm({ schema: z.object({}), defaultValues: {}, onSubmit }), {
    wrapper,
  });
  const pressed = result.current.submit();
  await act(async () => {});
  unmount();
  await store.dispatch(logoutUser());
  await pressed;
  expect(presentedToasts()).toEqual([]);
  jest.advanceTimersByTime(0);
  showErrorBanner('Wrong code');
  expect(presentedToasts()).toHaveLength(1);
});

test('a version that may not be used any more leaves nothing beneath in reach', () => {
  render(
    <>
      <button type="button">Pay</button>
      <RootUpdateGate blocking />
    </>,
    { wrapper },
  );
  expect(screen.getByText('Pay').closest('[inert]')).not.toBeNull();
  expect(screen.getByText('Update now').closest('[inert]')).toBeNull();
});

test.each([
  ['OWNER', 3, false],
  ['OWNER', 8, true],
  ['OWNER', 90, false],
  ['AUTHORIZED_USER', 8, false],
])('a card of an %s that is %i days old is greeted: %s', (role, days, isDue) => {
  const now = Date.parse('2026-03-01T12:00:00Z');
  expect(isCardDueByMail({ role, createTime: new Date(now - days * 86_400_000).toISOString() }, now)).toBe(isDue);
});
