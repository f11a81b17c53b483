/*
 * Checks against a real store that the lasting toast from `showNoConsent` outlives a traditional
 * consent and goes once an instant one is given.
 */
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { presentedToasts } from '@kit/toasts/presenter';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { showNoConsent, useAutoClaimSubmitRTKQ } from './use-auto-claim-submit';

test('that auto-reimbursement couldn’t be turned on is no longer said once the member has turned it on', async () => {
  // The empty answer holds no consent, so neither update stops at the early return for a state
  // that already holds.
  const answer = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get: answer, post: answer }, handleError() {} } as never as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(useAutoClaimSubmitRTKQ, { wrapper });
  showNoConsent();
  await act(() => result.current.updateAutoClaimSubmit(true, 'traditional'));
  // Traditional consent isn't what the toast is about, so it has to stay.
  expect(presentedToasts()).toHaveLength(1);
  await act(() => result.current.updateAutoClaimSubmit(true, 'instant', 7));
  expect(presentedToasts()).toEqual([]);
});
