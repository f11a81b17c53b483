import type { OnboardedTpaUser, PharmacyTransaction } from '@core/features/pharmacy/types';
import { trackEvent } from '@core/services/analytics/product-analytics';
import { asCents } from '@core/services/format/money';
import { showToast } from '@kit/toasts/show-toast';
import { act, renderHook } from '@testing-library/react';
import { useSubmitClaim } from './use-submit-claim';

const mockSubmit = jest.fn();
jest.mock('./claim-submission', () => ({ useClaimSubmission: () => ({ submit: mockSubmit, isSubmitting: false }) }));
const mockShowReceipt = jest.fn();
jest.mock('@app/teams/platform/features/submission/use-receipt', () => ({ useReceipt: () => mockShowReceipt }));
jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));
jest.mock('@core/services/analytics/product-analytics', () => ({
  ...jest.requireActual('@core/services/analytics/product-analytics'),
  trackEvent: jest.fn(),
}));

const purchase = {
  id: 'purchase',
  transactionTime: '2026-06-01T12:00:00Z',
  originalPaymentCardId: 12345,
  transferableItems: [{ id: 'item-1' }],
} as PharmacyTransaction;
const account: OnboardedTpaUser = { tpaName: 'Maple', subType: 'hsa', bankAccount: '502316789' };

const ready: Parameters<typeof useSubmitClaim>[0] = {
  purchase,
  method: 'traditional',
  totalCents: asCents(30_48),
  account,
  paymentMethod: { id: 2102 },
  isTraditionalReady: true,
  onTraditionalFollowUp: () => mockFollowUps.push('traditional'),
  healthCard: { id: 77 },
  isCardReady: true,
  onCardFollowUp: () => mockFollowUps.push('card'),
  purchaseCard: { cardNumberLastFour: '4242' },
  autoReimbursementEnabled: false,
  buttonText: 'Reimburse',
};
const mockFollowUps: string[] = [];

async function press(changes: Partial<typeof ready>) {
  const { result } = renderHook(() => useSubmitClaim({ ...ready, ...changes }));
  await act(() => result.current.submitClaim());
  const toasts = jest.mocked(showToast).mock.calls.map(([{ title }]) => title);
  return { toasts, followUps: mockFollowUps, details: result.current.successDetails };
}

beforeEach(() => {
  jest.clearAllMocks();
  mockFollowUps.length = 0;
  mockSubmit.mockResolvedValue({ kind: 'accepted' });
});

const tooEarly = { ...account, planStartDate: '2026-07-01' };
const instant = { method: 'instant' } as const;

test.each<[string, Partial<typeof ready>, { toasts?: string[]; followUps?: string[] }]>([
  ['no purchase', { purchase: undefined, account: tooEarly }, {}],
  [
    'a purchase before the plan, and no payment method',
    { account: tooEarly, paymentMethod: undefined },
    { toasts: ['You cannot reimburse a purchase that was made prior to your plan start date.'] },
  ],
  ['neither card', { ...instant, healthCard: undefined, purchaseCard: undefined }, { followUps: ['card'] }],
  [
    'no purchase card',
    { ...instant, purchaseCard: undefined },
    { toasts: ['Please add your original payment method to your wallet'] },
  ],
  [
    'no payment method and nothing ready',
    { paymentMethod: undefined, isTraditionalReady: false },
    { toasts: ['Please select a payment method'] },
  ],
  ['nothing ready', { isTraditionalReady: false }, { followUps: ['traditional'] }],
  ['a fee that takes all of it', { ...instant, totalCents: asCents(0) }, {}],
])('with %s nothing is sent', async (_, changes, { toasts = [], followUps = [] }) => {
  expect(await press(changes)).toMatchObject({ toasts, followUps });
  expect([jest.mocked(trackEvent).mock.calls, mockSubmit.mock.calls]).toEqual([[], []]);
});

test.each([
  [{}, '6789'],
  [{ account: { ...account, bankAccount: '12' } }, '12'],
  [{ account: undefined }, undefined],
  [instant, '4242'],
])('a claim with %j names the account ending in %s', async (changes, last4) => {
  expect((await press(changes)).details?.bankAccountLast4).toBe(last4);
  // Whoever has left the screen hears of it too.
  expect(mockShowReceipt).toHaveBeenCalledWith(expect.any(String));
});

test.each([
  [
    {
      kind: 'refused',
      error: { code: 'PLAN_YEAR_OVER', message: 'Your plan year is over.', humanReadableMessage: true },
    },
    ['Your plan year is over.'],
  ],
  [
    { kind: 'refused', error: { code: 'OTHER', message: 'internal' } },
    ['Error submitting your claim. Please verify your details and try again.'],
  ],
  // The shared sheet tells the member.
  [{ kind: 'unknown', error: {} }, []],
])('after %j', async (outcome, toasts) => {
  mockSubmit.mockResolvedValue(outcome);
  expect(await press({})).toMatchObject({ toasts, details: undefined });
});
