import { lastFourOf } from '@core/features/mortgage/autopay';
import type { Money, MortgagePaymentBody, MortgagePaymentSubmission } from '@core/features/mortgage/types';
import { checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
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

const toMoney = (amount: number): Money | undefined => (amount > 0 ? { amount, currencyCode: 'USD' } : undefined);

/** Empty extras are left out, not sent as zero. */
export const buildSubmission = ({ method, ...entries }: PaymentEntries): MortgagePaymentSubmission => ({
  ...entries,
  amountDueId: entries.loanBalance.id,
  paymentMethodType: checkIsWalletCreditCard(method) ? 'Credit card' : 'Bank account',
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
