import type { HsaFsaClaimRequest, PharmacyTransaction } from '@core/features/pharmacy/types';
import { getInitialsFromFullName, initialsOf } from '@core/services/format/initials';
import { asCents, type Cents, type DollarAmount, ZERO_CENTS } from '@core/services/format/money';
import { ownValue } from '@core/services/utilities/own-value';

export { formatCents } from '@core/services/format/money';

/** "traditional" is paid by the administrator within weeks; "instant" is paid at once, less a fee. */
export type ReimbursementMethod = 'traditional' | 'instant';

export interface ReimbursementTotals {
  amountCents: Cents;
  feeCents: Cents;
  totalCents: Cents;
}

export function getReimbursementTotals(
  amountCents: Cents,
  method: ReimbursementMethod,
  instantFeeCents: Cents,
): ReimbursementTotals {
  if (method !== 'instant') return { amountCents, feeCents: ZERO_CENTS, totalCents: amountCents };
  const feeCents = asCents(Math.max(0, instantFeeCents));
  return { amountCents, feeCents, totalCents: asCents(Math.max(0, amountCents - feeCents)) };
}

type ClaimablePurchase = Pick<PharmacyTransaction, 'hsaFsaTransferableAmountCents' | 'instantClaimFeeCents'>;

/** An instant claim has to leave the member something, and its fee has to be known. */
export const canClaimInstantly = ({ hsaFsaTransferableAmountCents, instantClaimFeeCents }: ClaimablePurchase) =>
  instantClaimFeeCents !== undefined &&
  getReimbursementTotals(hsaFsaTransferableAmountCents, 'instant', instantClaimFeeCents).totalCents > 0;

export const formatFee = (fee: DollarAmount) => (fee === 0 ? 'Free' : `$${fee.toFixed(2)}`);

export const buildMethodTitle = (name: string, fee: DollarAmount) => `${name} • ${formatFee(fee)}`;

export const formatItemSubtitle = (quantity?: string | number | null, unit?: string | null) =>
  quantity === undefined || quantity === null || !unit ? '' : `${quantity} ${unit}`;

export const sumEligibleCents = (
  transactions: readonly Partial<Pick<PharmacyTransaction, 'hsaFsaTransferableAmountCents'>>[],
) =>
  asCents(
    transactions.reduce((total, { hsaFsaTransferableAmountCents = 0 }) => total + hsaFsaTransferableAmountCents, 0),
  );

export const getInitials = (name: string, email: string): string =>
  getInitialsFromFullName(name) || initialsOf(email) || '?';

/** Where the money of a claim goes. */
export function getDepositRowCopy(deposited: boolean, last4?: string): string {
  if (deposited) {
    return last4
      ? `Funds were deposited to the original payment method ending in ${last4}.`
      : 'Funds were deposited to your original payment method.';
  }
  return last4
    ? `Funds will be deposited to your account ending in ${last4} in 3-6 weeks.`
    : 'Funds will be deposited to your HSA/FSA account in 3-6 weeks.';
}

type ClaimTone = 'success' | 'warning' | 'error' | 'secondary';

const CLAIM_STATUSES: Record<string, { label: string; tone: ClaimTone; note?: string }> = {
  CLAIM_SUBMITTED: { label: 'Submitted', tone: 'secondary' },
  CLAIM_IN_REVIEW: { label: 'In review', tone: 'warning' },
  CLAIM_APPROVED: { label: 'Approved', tone: 'success' },
  CLAIM_PAID: { label: 'Reimbursed', tone: 'success' },
  CLAIM_DENIED: {
    label: 'Denied',
    tone: 'error',
    note: 'Your benefits administrator decides on claims, and can tell you why this one was denied.',
  },
};

/** The service may add states. Of a claim in one of those it is only known that it was made. */
export const describeClaimStatus = (status = '') =>
  ownValue(CLAIM_STATUSES, status) ?? { label: 'Claimed', tone: 'secondary' as const, note: undefined };

const isMoving = ({ claimStatus, isPending }: PharmacyTransaction) =>
  isPending || claimStatus === 'CLAIM_SUBMITTED' || claimStatus === 'CLAIM_IN_REVIEW';

/** Whether the list will soon say something else. */
export const isWorthWatching = (transactions: readonly PharmacyTransaction[]) => transactions.some(isMoving);

interface ClaimChoices {
  method: ReimbursementMethod;
  /** Of the chosen payment method or, for an instant claim, of the health card. */
  cardId: number;
}

export function buildClaimRequest(purchase: PharmacyTransaction, { method, cardId }: ClaimChoices): HsaFsaClaimRequest {
  const request = { pharmacyTransactionId: purchase.id, creditCardId: cardId };
  if (method !== 'instant') return { ...request, instant: false };
  return {
    ...request,
    instant: true,
    requestedRefundCardId: purchase.originalPaymentCardId,
    selectedTransferableItemIds: purchase.transferableItems.map(({ id }) => id),
  };
}

/** "Walgreens - 62 Court St" */
export function splitLocation(location: string): { store: string; address?: string } {
  const [store = location, ...rest] = location.split(' - ');
  return { store, address: rest.join(' - ') || undefined };
}
