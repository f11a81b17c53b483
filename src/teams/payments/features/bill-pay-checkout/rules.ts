import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import { type Cents, convertDollarsToCentsTyped } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { RentPaymentQuote } from '../housing-checkout/submission/use-rent-payment-quote';

export const SELECT_METHOD_TOAST = 'Please select a payment method to continue';
export const MINIMUM_TOAST = 'Payment amount must be at least $1';

/** What the request of a Venmo or lender payment is built from. Account ids are empty when there is no account. */
export interface PaymentTerms {
  amountCents: Cents;
  isBankAccount: boolean;
  accountId: string;
  defaultBankAccountId: string;
  useZelkCash: boolean;
  useCredit: boolean;
  userConsent?: true;
}

export const paymentTermsOf = ({ amount, method, points, rentCreditAmount, zelkCashEnabled }: RentPaymentQuote) => ({
  amountCents: convertDollarsToCentsTyped(amount),
  isBankAccount: checkIsBankAccount(method),
  useZelkCash: zelkCashEnabled,
  useCredit: points > 0 || rentCreditAmount > 0,
});

interface AuthorizeBlock {
  isCheckPayment?: boolean;
  isBillPayAI?: boolean;
  isEdit?: boolean;
  /** In dollars. */
  amount?: number;
}

export function getBillPayAuthorizeBlockCopy({ isCheckPayment, isBillPayAI, isEdit, amount = 0 }: AuthorizeBlock) {
  if (isBillPayAI || isCheckPayment) {
    return {
      title: isBillPayAI ? 'Confirm your payment' : 'Review & Pay',
      summaryTitle: 'Payment summary',
      paymentAmountTitle: 'Payment amount',
      buttonLabel: `Pay ${toCurrencyString(amount)}`,
    };
  }
  return {
    title: 'Authorize your payment',
    summaryTitle: 'Authorization summary',
    paymentAmountTitle: 'Authorization amount',
    buttonLabel: isEdit ? 'Update' : 'Authorize',
  };
}
