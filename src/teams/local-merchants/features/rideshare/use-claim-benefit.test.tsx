import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { crashReporting } from '@platform/crash-reporting';
import { fingerprintKit } from '@platform/fingerprint';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useClaimLyftBenefit, useRideBenefitClaim } from './use-claim-benefit';

test('without a device fingerprint the claim is reported and not sent', async () => {
  jest.spyOn(fingerprintKit, 'makeFingerprint').mockRejectedValue(new Error('No fingerprint'));
  const capture = jest.spyOn(crashReporting, 'captureException').mockImplementation(() => undefined as never);
  const post = jest.fn();
  const store = createAppStore({ fetcher: { post } } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useClaimLyftBenefit('ride-credit'), { wrapper });

  const { kind } = await act(() => result.current.submit({ title: '$10 off a ride' }));
  expect([kind, post.mock.calls.length]).toEqual(['refused', 0]);
  expect(capture.mock.calls[0]?.[1]).toMatchObject({ tags: { operationId: 'claimLyftBenefit', svc: 'loyalty' } });
});

test('a member whose link couldn’t be loaded claims all the same, and reads why it was refused until the next press', async () => {
  jest.spyOn(fingerprintKit, 'makeFingerprint').mockResolvedValue('print');
  const get = jest.fn().mockResolvedValue({ data: { isLinked: true } });
  const post = jest.fn().mockResolvedValue({ data: {} }).mockRejectedValueOnce({ status: 409, code: 'NOT_NOW' });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useRideBenefitClaim('ride-credit', '$10 off a ride'), { wrapper });
  act(() => result.current.claim());
  await waitFor(() => expect(result.current.refusal).toBe('We couldn’t claim this benefit.'));
  expect(post.mock.calls[0]?.[0]).toMatchObject({ url: '/lyft/benefit' });
  act(() => result.current.claim());
  await waitFor(() => expect(post).toHaveBeenCalledTimes(2));
  expect(result.current.refusal).toBeUndefined();
});
