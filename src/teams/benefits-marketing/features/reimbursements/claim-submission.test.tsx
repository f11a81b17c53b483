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
const orderOf = (pharmacyTransactionId: string) => ({
  claim: { pharmacyTransactionId, creditCardId: 2102, instant: false },
  totalCents: asCents(30_48),
});

/** Claims purchases one after the other; `readPurchase` answers for each once it has been claimed. */
async function claim(ids: string[], readPurchase: (id: string, claimRequestId: string) => object | Promise<object>) {
  zelkStorage.clearAll();
  const requestIds: Record<string, string> = {};
  const post = async ({ body }: { body: { requestId: string; pharmacyTransactionId: string } }) => {
    requestIds[body.pharmacyTransactionId] = body.requestId;
    return { data: { status: 'FAILED' } };
  };
  const get = async ({ url }: { url: string }) => {
    const id = url.split('/').at(-1) ?? '';
    const requestId = requestIds[id];
    return { data: requestId ? await readPurchase(id, requestId) : purchase };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: jest.fn() } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;

  const outcomes: string[] = [];
  for (const id of ids) {
    const { result } = renderHook(() => useClaimSubmission(id), { wrapper });
    const { kind } = await act(() => result.current.submit(orderOf(id)));
    outcomes.push(kind);
  }
  return outcomes;
}

const claimed = (claimRequestId: string) => ({ ...purchase, claimStatus: 'CLAIM_SUBMITTED', claimRequestId });
const openClaims = () => getOpenAttempts('pharmacy-claim:purchase').length;

test.each<[string, Parameters<typeof claim>[1], outcome: string]>([
  ['names the claim', (_, requestId) => claimed(requestId), 'accepted'],
  ['has a claim without a request', () => ({ ...purchase, claimStatus: 'CLAIM_SUBMITTED' }), 'accepted'],
  ['has another claim', () => claimed('another'), 'unknown'],
  ['has no claim', () => purchase, 'unknown'],
  ['can’t be read', () => Promise.reject({ isAxiosError: true, response: { status: 404, data: {} } }), 'unknown'],
])('after a 200 whose purchase %s, the claim is %s', async (_, readPurchase, kind) => {
  expect(await claim(['purchase'], readPurchase)).toEqual([kind]);
  expect(openClaims()).toBe(kind === 'accepted' ? 0 : 1);
});

test('a claim with an unknown outcome doesn’t hold up that of another purchase', async () => {
  const readPurchase = (id: string, requestId: string) => (id === 'purchase' ? purchase : claimed(requestId));
  expect(await claim(['purchase', 'other'], readPurchase)).toEqual(['unknown', 'accepted']);
  expect(openClaims()).toBe(1);
});
