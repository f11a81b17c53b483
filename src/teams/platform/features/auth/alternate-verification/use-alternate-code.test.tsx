/*
 * Runs the passcode hook against the real coordinator and a real store, with navigation and the
 * network call replaced. Each test stops a sign-in, submits a code and looks at what the hook
 * shows or whom it calls. The coordinator is shared by the tests, so those that leave a
 * verification pending at their end can affect the next.
 */
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { seonAltVerification } from './seon-alt-verification';
import { useAlternateCode } from './use-alternate-code';

/**
 * Has the shape of an Axios failure, with the service's code and custom properties nested in the
 * response body.
 */
const refusal = (code: string, status: number, customProperties = {}) => ({
  isAxiosError: true,
  response: { status, data: { error: { code, customProperties } } },
});

/** The fraud check stops a sign-in. */
function stop(verificationId: string) {
  const asked = { alternateLoginMethods: ['sms'], verificationId };
  // The promise settles only with the verification. Cancelling or replacing it rejects, and the
  // empty catch keeps that from surfacing as an unhandled rejection.
  seonAltVerification.verify(refusal('ALTERNATE_VERIFICATION_REQUIRED', 403, asked)).catch(() => {});
}

/** Answers the code's request by `put`. */
function setUp(put: () => Promise<unknown>) {
  // When navigation isn't ready, the coordinator rethrows the refusal and no verification begins.
  jest.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  jest.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes: [] } as never);
  jest.spyOn(navigationRef, 'navigate').mockImplementation();
  const store = createAppStore({ fetcher: { put }, handleError: () => {} } as unknown as ThunkExtra);
  // The coordinator reaches the store through `getStore`, the hook through the Provider; both must
  // get the same one.
  setStore(store);
  const bailOut = jest.fn();
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useAlternateCode({ method: 'sms', onCompleted: () => {}, bailOut }), { wrapper });
  return { result, bailOut };
}

test('the button comes back when cleaning up after the verification fails', async () => {
  const { result } = setUp(async () => ({ data: { accessToken: 'a', idToken: 'i' } }));
  // Rejects one call only, so the clean-up on the last line is the real one and returns the shared
  // coordinator to idle.
  const cleanup = jest.spyOn(seonAltVerification, 'cleanup').mockRejectedValueOnce(new Error('No cookie store'));
  stop('first');
  await act(() => result.current.submit('123456'));
  expect(cleanup).toHaveBeenCalledWith('success');
  expect(result.current.isSubmitting).toBe(false);
  await seonAltVerification.cleanup('cancel');
});

test('a late answer to a sign-in that was given up leaves the next one alone', async () => {
  // Takes over the request's own reject function once the code is sent, which lets the test choose
  // when the answer arrives.
  let refuse = (_: unknown) => {};
  const { result, bailOut } = setUp(() => new Promise((_, reject) => (refuse = reject)));

  stop('first');
  let answered = Promise.resolve();
  act(() => {
    answered = result.current.submit('123456');
  });
  // The first challenge is given up and the second is pending before the refusal arrives. An
  // expired code would normally bail out, but here it belongs to a challenge that is no longer
  // waited for.
  await seonAltVerification.cleanup('cancel');
  stop('second');
  refuse(refusal('OTP_EXPIRED', 410));
  await act(() => answered);

  expect(bailOut).not.toHaveBeenCalled();
  expect(seonAltVerification.getState()).toMatchObject({ challenge: { verificationId: 'second' } });
});

// A refused code empties the field, whereas a missing answer leaves 123456 there to be sent again.
test.each([
  ['a wrong code', refusal('invalid_otp_code', 400), '', /Unable to verify the code/],
  ['a code that got no answer', new Error('Network Error'), '123456', /Please try again/],
])('%s is told of until the member types another', async (_, failure, left, reason) => {
  const { result } = setUp(async () => {
    throw failure;
  });
  stop('first');
  act(() => result.current.setCode('123456'));
  await act(() => result.current.submit('123456'));
  expect(result.current).toMatchObject({ code: left, error: expect.stringMatching(reason) });
  act(() => result.current.setCode('1'));
  expect(result.current).toMatchObject({ code: '1', error: undefined });
  await seonAltVerification.cleanup('cancel');
});
