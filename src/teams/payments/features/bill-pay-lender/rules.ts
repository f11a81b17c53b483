import {
  AutopayErrorMessages,
  isPaymentAmountExceedsMaximumError,
  isPlaidLinkRequiredError,
  isVaccountNotFoundError,
} from '@core/features/autopay/errors';
import type { LenderAutopayConfig } from '@core/features/bill-pay/types';
import { getTodayDateInET } from '@core/features/mortgage/eastern-time';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { getZelkError } from '@core/services/errors/readers';
import type { PaymentTerms } from '../bill-pay-checkout/rules';

export interface OonRppsLoanRequest {
  billerDirectoryId: string;
  loanAccountNumber: string;
  methodLoanId?: string;
  /** In dollars. */
  suggestedPaymentAmount?: number;
  unitId: string;
}

function payingAccountsOf({ isBankAccount, accountId, defaultBankAccountId }: PaymentTerms) {
  if (isBankAccount) return { bankAccountId: accountId };
  return { creditCardId: accountId, ...(defaultBankAccountId && { bankAccountId: defaultBankAccountId }) };
}

export const buildLenderPayment = (terms: PaymentTerms, loanId: string) => ({
  loanId,
  amountCents: terms.amountCents,
  ...payingAccountsOf(terms),
  useZelkCash: terms.useZelkCash,
  useCredit: terms.useCredit,
  ...(terms.userConsent && { userConsent: terms.userConsent }),
});

export type OonMortgagePaymentBody = ReturnType<typeof buildLenderPayment>;

interface AutopayTerms {
  amountCents: number;
  cardUuid: string;
  day: number;
  loanId: string;
  unitUuid: string;
  useZelkCash?: boolean;
}

export const buildAutopayRequest = ({ amountCents, cardUuid, day, loanId, unitUuid, useZelkCash }: AutopayTerms) => ({
  flowType: 'OON_RPPS',
  amountType: 'FIXED',
  amountCents,
  paymentMethodId: cardUuid,
  paymentMethodType: 'ZELK_CARD',
  frequency: 'MONTHLY',
  scheduleDay: day,
  contextId: loanId,
  groupId: unitUuid,
  contextType: 'LOAN',
  effectiveDate: getTodayDateInET().format('YYYY-MM-DD'),
  noPresetLimitAcknowledged: true,
  ...(useZelkCash !== undefined && { useZelkCash }),
});

export type OonRppsAutopayRequest = ReturnType<typeof buildAutopayRequest>;

/** `known`: a request, or the autopay as it was read before. */
export const isSavedAs = (config: LenderAutopayConfig, known: LenderAutopayConfig | OonRppsAutopayRequest) =>
  config.amountCents === known.amountCents &&
  config.scheduleDay === known.scheduleDay &&
  config.paymentMethodId === known.paymentMethodId &&
  (config.useZelkCash ?? false) === (known.useZelkCash ?? false);

export function autopayFailureText(error: unknown) {
  const { code } = getZelkError(error);
  if (isPaymentAmountExceedsMaximumError(code)) return AutopayErrorMessages.PAYMENT_AMOUNT_EXCEEDS_MAXIMUM;
  if (isPlaidLinkRequiredError(code)) return AutopayErrorMessages.PLAID_NOT_LINKED;
  if (isVaccountNotFoundError(code)) return AutopayErrorMessages.VACCOUNT_NOT_FOUND;
  return getErrorMessage(error, 'Failed to set up autopay. Please try again.');
}
