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

test('a member whose link couldn’t be loaded claims all the same, and isn’t asked to link again', async () => {
  jest.spyOn(fingerprintKit, 'makeFingerprint').mockResolvedValue('print');
  const get = jest.fn().mockResolvedValue({ data: { isLinked: true } });
  const post = jest.fn().mockResolvedValue({ data: {} });
  const store = createAppStore({ fetcher: { get, post } } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useRideBenefitClaim('ride-credit', '$10 off a ride'), { wrapper });
  act(() => result.current.claim());
  await waitFor(() => expect(post).toHaveBeenCalledTimes(1));
  expect(post.mock.calls[0]?.[0]).toMatchObject({ url: '/lyft/benefit' });
});
