/*
 * Asks for a code again along two paths, the sign-in and the step-up, and checks what the member
 * hears. The store's dispatch is replaced by a stub whose `unwrap` the test controls, so a refused
 * and a successful send can follow each other without a network. The second table looks at the
 * wording alone: which failures get the text that leads to support.
 */
import { useChannelSwitch } from '@app/teams/platform/features/sign-in/use-channel-switch';
import { AuthMethod } from '@core/features/auth/types';
import { showToast } from '@kit/toasts/show-toast';
import { act, renderHook } from '@testing-library/react';
import { getSendCodeMessage } from './send-code-error';
import { useSendCode } from './use-send-code';

/**
 * Resolves unless a test queues a rejection. Jest lifts the mock factories above this line and
 * lets them refer to outer variables only when the name starts with `mock`.
 */
const mockUnwrap = jest.fn(async () => {});
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));
jest.mock('@kit/toasts/banners', () => ({ showErrorBanner: jest.fn() }));
jest.mock('@core/features/store/hooks', () => ({ useAppDispatch: () => () => ({ unwrap: mockUnwrap }) }));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({ useZelkNavigation: () => ({}) }));
jest.mock('@app/teams/platform/features/magic-link/use-magic-link-enabled', () => ({
  useMagicLinkEnabled: () => false,
}));

const signIn = () => {
  const options = { loginId: '2125550148', firstChannel: AuthMethod.SMS, isPhoneReassignment: false };
  const { result } = renderHook(() => useChannelSwitch({ ...options, onStart() {}, onSent() {} }));
  return () => result.current.switchChannel(AuthMethod.SMS);
};

const stepUp = () => {
  const { result } = renderHook(() => useSendCode({ email: '', alternativeLoginMethods: [], onSent() {} }));
  return () => result.current.sendCodeToMethod(AuthMethod.SMS, true);
};

// The code arrives elsewhere, and nothing else on the screen changes.
test.each([
  ['at the sign-in', signIn],
  ['for a step-up', stepUp],
])('a member who asks again for the code %s hears whether it was sent', async (_, start) => {
  // Both rows share this mock, so the toast of the former row must not count in this one.
  jest.mocked(showToast).mockClear();
  const sendAgain = start();
  // Holds for one call: the first request is refused, the second falls back to the resolving
  // default.
  mockUnwrap.mockRejectedValueOnce(new Error('refused'));
  await act(sendAgain);
  expect(showToast).not.toHaveBeenCalled();
  // In the step-up this also shows that a failed send releases the guard in `useCodeSending`;
  // otherwise the second request would return at once, without a toast.
  await act(sendAgain);
  expect(showToast).toHaveBeenCalledWith({ title: 'A new code is on its way' });
});

// Each row is given the same support text, yet only the 403 gets it back.
test.each<[string, object, string]>([
  ['no connection', { code: 'ERR_NETWORK' }, 'We couldn’t send you a code. Please try again.'],
  ['too many codes', { code: 'LIMIT', status: 429 }, 'Too many attempts. Please wait a moment and try again.'],
  ['a refusal', { code: 'BLOCKED', status: 403 }, 'Please contact Support'],
])('%s: only a refusal leads to support', (_, failure, message) => {
  expect(getSendCodeMessage({ message: '', ...failure }, 'Please contact Support')).toBe(message);
});
