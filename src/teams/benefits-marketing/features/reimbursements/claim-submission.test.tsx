import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents } from '@core/services/format/money';
import { getOpenAttempts } from '@core/services/submission/open-attempts';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useClaimSubmission } from './claim-submission';

const purchase = {
  id: 'purchase',
  transactionTime: '2026-06-01T12:00:00Z',
  transactionAmountCents: 45_67,
  hsaFsaTransferableAmountCents: 30_48,
  originalPaymentCardId: 2102,
  location: 'Walgreens',
};
const claim = { pharmacyTransactionId: 'purchase', creditCardId: 2102, instant: false };

test.each<[string, (requestId: string) => object, outcome: string]>([
  [
    'names the claim',
    (claimRequestId) => ({ ...purchase, claimStatus: 'CLAIM_SUBMITTED', claimRequestId }),
    'accepted',
  ],
  ['has no claim', () => purchase, 'unknown'],
  ['can’t be read', () => Promise.reject({ isAxiosError: true, response: { status: 404, data: {} } }), 'unknown'],
])('after a 200 whose purchase %s, the claim is %s', async (_, readPurchase, kind) => {
  zelkStorage.clearAll();
  let requestId = '';
  const post = async ({ body }: { body: { requestId: string } }) => {
    requestId = body.requestId;
    return { data: { status: 'FAILED' } };
  };
  const get = async () => ({ data: requestId ? await readPurchase(requestId) : purchase });
  const store = createAppStore({ fetcher: { get, post }, handleError: jest.fn() } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

  const { result } = renderHook(useClaimSubmission, { wrapper });
  const outcome = await act(() => result.current.submit({ claim, totalCents: asCents(30_48) }));
  expect([outcome.kind, getOpenAttempts('pharmacy-claim').length]).toEqual([kind, kind === 'accepted' ? 0 : 1]);
});
