import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useChangeConsent } from './use-auto-claim-submit';

test.each([
  ['given for the card', { consentProvided: true, hsaFsaCardId: 7 }, 'changed'],
  ['given for another card', { consentProvided: true, hsaFsaCardId: 3 }, 'failed'],
  ['not given', { consentProvided: false }, 'failed'],
])('after a lost response, a consent that is %s counts as such', async (_, instantAutoClaimConsent, outcome) => {
  const fetcher = {
    get: async () => ({ data: { autoClaimSubmissionConsentProvided: false, instantAutoClaimConsent } }),
    post: async () => Promise.reject(new Error('Network Error')),
  };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: React.ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useChangeConsent, { wrapper });
  const change = () =>
    result.current.changeConsent({ type: 'instant', isEnabled: true, hsaFsaCardId: 7 }).then(
      () => 'changed',
      () => 'failed',
    );
  expect(await act(change)).toBe(outcome);
});
