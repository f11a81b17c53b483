import { buildPaymentBreakdown } from '@core/features/mortgage/amounts';
import { lastFourOf } from '@core/features/mortgage/autopay';
import { getTodayDateInET } from '@core/features/mortgage/eastern-time';
import type {
  Money,
  MortgagePaymentBody,
  MortgagePaymentResponse,
  MortgagePaymentSubmission,
} from '@core/features/mortgage/types';
import { getPaymentMethodType, type WalletMethodType } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';

type Derived =
  | 'additionalPrincipal'
  | 'additionalEscrow'
  | 'paymentMethodType'
  | 'paymentMethodLastFour'
  | 'isEditMode'
  | 'amountDueId';

export interface PaymentEntries extends Omit<MortgagePaymentSubmission, Derived> {
  method: WalletAccount;
  additionalPrincipal: number;
  additionalEscrow: number;
}

const METHOD_LABELS: Record<WalletMethodType, MortgagePaymentSubmission['paymentMethodType']> = {
  BANK_ACCOUNT: 'Bank account',
  THIRD_PARTY_CARD: 'Credit card',
  ZELK_MASTERCARD: 'Credit card',
  ZELK_MASTERCARD_V2: 'Credit card',
  // A mortgage can't be paid with Venmo.
  VENMO: 'Bank account',
};

const toMoney = (amount: number): Money | undefined => (amount > 0 ? { amount, currencyCode: 'USD' } : undefined);

/** Empty extras are left out, not sent as zero. */
export const buildSubmission = ({ method, ...entries }: PaymentEntries): MortgagePaymentSubmission => ({
  ...entries,
  amountDueId: entries.loanBalance.id,
  paymentMethodType: METHOD_LABELS[getPaymentMethodType(method)],
  paymentMethodLastFour: lastFourOf(method),
  additionalPrincipal: toMoney(entries.additionalPrincipal),
  additionalEscrow: toMoney(entries.additionalEscrow),
  fees: entries.fees?.length ? entries.fees : undefined,
  isEditMode: entries.editPaymentId !== undefined,
  points: Math.floor(entries.points ?? 0) || undefined,
  pointsCashValue: entries.pointsCashValue || undefined,
});

export const toPaymentBody = (submission: MortgagePaymentSubmission): MortgagePaymentBody => ({
  paymentDate: submission.paymentDate,
  paymentAccountId: submission.paymentAccountId,
  amountDueId: submission.amountDueId,
  paymentMode: submission.paymentMode,
  additionalPrincipal: submission.additionalPrincipal,
  additionalEscrow: submission.additionalEscrow,
  fees: submission.fees,
  points: submission.points,
  pointsCashValue: submission.pointsCashValue,
  useZelkCash: submission.useZelkCash,
  expectedTotal: submission.expectedTotal,
});

/** The payment as the member reviewed it, for a receipt where the service says less. */
export const toExpectedPayment = (submission: MortgagePaymentSubmission): MortgagePaymentResponse => ({
  id: '',
  status: submission.paymentDate > getTodayDateInET().format('YYYY-MM-DD') ? 'scheduled' : 'pending',
  method: submission.paymentMethodType === 'Credit card' ? 'CREDIT_CARD' : 'BANK_ACCOUNT',
  paymentSource: 'ONE_TIME',
  paymentDate: submission.paymentDate,
  paymentMode: submission.paymentMode,
  isZelk: true,
  paymentAccountId: submission.paymentAccountId,
  lastFour: submission.paymentMethodLastFour,
  total: { amount: submission.expectedTotal },
  breakdown: {
    ...(submission.paymentMode === 'contractual' && buildPaymentBreakdown(submission.loanBalance)),
    additionalPrincipal: submission.additionalPrincipal?.amount,
    additionalEscrow: submission.additionalEscrow?.amount,
  },
  fees: submission.fees ?? [],
  pointsUsed: submission.points,
  pointsUsedCashValue: submission.pointsCashValue,
  useZelkCash: submission.useZelkCash,
});
