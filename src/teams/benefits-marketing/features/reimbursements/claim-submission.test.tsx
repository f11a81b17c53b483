import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { asCents } from '@core/services/format/money';
import { getOpenAttempts } from '@core/services/submission/open-attempts';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useClaimSubmission } from './claim-submission';
import { usePharmacyState } from './use-pharmacy-state';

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

const LOST = { isAxiosError: true, code: 'ERR_NETWORK', message: 'Network Error' };

interface Service {
  /** The responses to claims of these purchases are lost. */
  lost?: string[];
  /** The purchase after its claim was sent. */
  readPurchase: (claimRequestId: string) => object;
}

/** Claims purchases one after the other. */
async function claim(ids: string[], { lost = [], readPurchase }: Service) {
  zelkStorage.clearAll();
  const requestIds: Record<string, string> = {};
  const post = async ({ body }: { body: { requestId: string; pharmacyTransactionId: string } }) => {
    requestIds[body.pharmacyTransactionId] = body.requestId;
    if (lost.includes(body.pharmacyTransactionId)) throw LOST;
    return {};
  };
  const get = async ({ url }: { url: string }) => {
    const requestId = requestIds[url.split('/').at(-1) ?? ''];
    return { data: requestId ? readPurchase(requestId) : purchase };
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

const claimed = (claimRequestId?: string) => ({ ...purchase, claimStatus: 'CLAIM_SUBMITTED', claimRequestId });
const openClaims = () => getOpenAttempts('pharmacy-claim:purchase').length;

test('a claim that the service has taken is filed, also while the purchase doesn’t show it yet', async () => {
  expect(await claim(['purchase'], { readPurchase: () => purchase })).toEqual(['accepted']);
  expect(openClaims()).toBe(0);
});

test.each<[string, Service['readPurchase'], outcome: string]>([
  ['names the claim', claimed, 'accepted'],
  ['has a claim without a request', () => claimed(), 'accepted'],
  ['has another claim', () => claimed('another'), 'stopped'],
  ['has no claim', () => purchase, 'unknown'],
])('pressed again after a lost response, while the purchase %s, a claim is %s', async (_, readPurchase, kind) => {
  expect(await claim(['purchase', 'purchase'], { lost: ['purchase'], readPurchase })).toEqual(['unknown', kind]);
  expect(openClaims()).toBe(kind === 'accepted' ? 0 : 1);
});

test('a claim with an unknown outcome doesn’t hold up that of another purchase', async () => {
  const service = { lost: ['purchase'], readPurchase: () => purchase };
  expect(await claim(['purchase', 'other'], service)).toEqual(['unknown', 'accepted']);
  expect(openClaims()).toBe(1);
});

test('a purchase is listed as claimed while the purchases can’t be read again', async () => {
  let isOnline = true;
  const get = async ({ url }: { url: string }) => {
    if (!isOnline) throw LOST;
    return { data: url.endsWith('/transactions') ? { pharmacyTransactions: [purchase] } : purchase };
  };
  const post = async () => {
    isOnline = false;
    return { data: {} };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: jest.fn() } as unknown as ThunkExtra);
  const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => ({ list: usePharmacyState(), claim: useClaimSubmission('purchase') }), {
    wrapper,
  });
  await waitFor(() => expect(result.current.list.eligibleTransactions).toHaveLength(1));
  await act(() => result.current.claim.submit(orderOf('purchase')));
  expect(result.current.list).toMatchObject({ eligibleTransactions: [], reimbursedTransactions: [{ id: 'purchase' }] });
});
