/*
 * Builds the request bodies for creating and changing a mortgage autopay, reads the current one,
 * and describes its payment method for display. Both bodies take their amounts from
 * `recurringPaymentOf`, so they can't disagree on how a payment is split. A payment method is
 * known either as an account at the servicer or as one in the member's wallet, and the servicer's
 * account takes precedence in the label and the details.
 */
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { ownValue } from '@core/services/utilities/own-value';
import { type RewardQuestion, useMortgageRewardPoints } from './amounts';
import { useGetMortgageAutopayQuery } from './requests';
import type { CreateAutopayBody, MortgageAutopay, ServicerPaymentAccount, UpdateAutopayBody } from './types';

export interface AutopayInput {
  paymentAccountId: string | number;
  paymentDate: string;
  additionalPrincipal: number;
  escrowAmount: number;
  useZelkCash?: boolean;
  isExternalTransfer?: boolean;
}

/**
 * An additional principal of 0 is left out altogether, while escrow is sent even when it is 0.
 */
const recurringPaymentOf = ({ additionalPrincipal, escrowAmount }: AutopayInput) => ({
  ...(additionalPrincipal > 0 ? { additionalPrincipalPayment: { totalAmount: additionalPrincipal } } : {}),
  escrowPayment: { totalAmount: escrowAmount },
});

/**
 * Undefined leaves the choice out of the body; false is sent as an explicit no.
 */
const zelkCashOf = ({ useZelkCash }: AutopayInput) => (useZelkCash === undefined ? {} : { useZelkCash });

export const buildCreateAutopayPayload = (input: AutopayInput): CreateAutopayBody => ({
  paymentAccountId: input.paymentAccountId,
  frequency: 'FIXED_DAY_EVERY_N_MONTHS',
  recurrenceSchedule: { everyNth: 1 },
  recurringPaymentType: 'CONTRACTUAL',
  recurringPayment: recurringPaymentOf(input),
  durationType: 'UNTIL_CANCELED',
  paymentDate: input.paymentDate,
  ...zelkCashOf(input),
  ...(input.isExternalTransfer ? { isExternalTransfer: true } : {}),
});

/**
 * The schedule, the recurrence type and the duration are set only on creation, so an update
 * carries none of them.
 */
export const buildUpdateAutopayPayload = (input: AutopayInput): UpdateAutopayBody => ({
  recurringPayment: recurringPaymentOf(input),
  paymentAccountId: input.paymentAccountId,
  paymentDate: input.paymentDate,
  ...zelkCashOf(input),
});

/** Only a monthly autopay can be moved from the servicer into the app. */
export const isExternalMonthlyRecurrence = (autopay?: Pick<MortgageAutopay, 'externalAutopaymentConfig'>) =>
  ['MONTHLY', 'FIXED_DAY_EVERY_N_MONTHS'].includes(autopay?.externalAutopaymentConfig?.recurrence ?? '');

export function useLoanAutopay({ loanId }: { loanId: string | undefined }) {
  // The empty id only satisfies the argument type; `skip` keeps it from being requested.
  const query = useGetMortgageAutopayQuery({ loanId: loanId ?? '' }, { skip: !loanId });
  // `currentData` is undefined while another loan's autopay loads, where `data` would still hold
  // the previous loan's.
  const autopay = query.currentData;
  return {
    autopay,
    isActiveForLoan: autopay?.autopaymentConfig !== undefined,
    isLoading: query.isLoading,
    isError: query.isError,
  };
}

interface MethodQuestion extends RewardQuestion {
  paymentAccount?: ServicerPaymentAccount;
  matchedWalletAccount?: WalletAccount;
}

const isCard = (account: ServicerPaymentAccount) => account.type === 'PAYMENT_CARD';

const ACCOUNT_LABELS: Partial<Record<string, string>> = {
  SAVINGS: 'Savings account',
  MONEY_MARKET: 'Money market account',
};
const CARD_LABELS: Partial<Record<string, string>> = { DEBIT_CARD: 'Debit card', CREDIT_CARD: 'Credit card' };

/**
 * The order matters: a servicer account is settled before the wallet type is looked at, and an
 * account type without a label of its own falls back to "Bank account".
 */
function labelOf({ paymentAccount, paymentMethodType: type, paymentMethodCreditCard: card }: MethodQuestion) {
  if (paymentAccount && isCard(paymentAccount)) return 'Debit card';
  if (paymentAccount) return ownValue(ACCOUNT_LABELS, paymentAccount.accountInformation?.accountType) ?? 'Bank account';
  if (type === 'BANK_ACCOUNT') return 'Bank account';
  if (type === 'ZELK_MASTERCARD' || type === 'ZELK_MASTERCARD_V2' || card?.isZelkCard) return 'Zelk Mastercard';
  return type === 'THIRD_PARTY_CARD' ? (ownValue(CARD_LABELS, card?.thirdPartyCardType) ?? 'Card') : 'Payment method';
}

export function lastFourOf(account: WalletAccount): string {
  // Venmo is tested first, so its accounts never reach the choice between bank and card digits.
  if (checkIsVenmoPaymentMethod(account)) return '****';
  // `||` masks an empty string as well as a missing number.
  return (checkIsBankAccount(account) ? account.achAccount : account.cardNumberLastFour) || '****';
}

function detailsOf({ paymentAccount, matchedWalletAccount }: MethodQuestion) {
  if (paymentAccount) return `Ending in ${paymentAccount.accountInformation?.last4 ?? '****'}`;
  return matchedWalletAccount ? `Ending in ${lastFourOf(matchedWalletAccount)}` : '';
}

export function usePaymentMethodDetails(question: MethodQuestion) {
  const { paymentAccount } = question;
  const isServicerCard = paymentAccount !== undefined && isCard(paymentAccount);
  const servicerType = isServicerCard ? 'THIRD_PARTY_CARD' : 'BANK_ACCOUNT';
  // A servicer account may come without a wallet type, so one is derived from it; a given type
  // still wins. A servicer card with a payment method id and no type counts as a third-party debit
  // card and shows "250" points. Without the id the result is "0".
  const { points } = useMortgageRewardPoints({
    ...question,
    paymentMethodType: question.paymentMethodType ?? (paymentAccount && servicerType),
    paymentMethodCreditCard: isServicerCard ? { thirdPartyCardType: 'DEBIT_CARD' } : question.paymentMethodCreditCard,
  });
  return { label: labelOf(question), details: detailsOf(question), estimatedPoints: String(points) };
}
