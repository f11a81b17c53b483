/*
 * Converts between the wallet, the setup forms and the request that saves an autopay. Going out, a
 * chosen account becomes an id in the field for its kind, and each of the two forms has its own
 * builder for the request. Coming back, a stored autopay is matched to the wallet account it draws
 * on. A last check compares a stored autopay with a request, reducing both to the same list of
 * terms.
 */
import {
  checkIsBankAccount,
  checkIsThirdPartyCard,
  checkIsZelkCardV2,
  getPaymentMethodType,
  isAuthorizedUsersCard,
  type WalletMethodType,
} from '@core/features/wallet/item-tests';
import type { WalletAccount, WalletBankAccount, WalletCreditCard } from '@core/features/wallet/types';
import { mapLegacyMethodToCorvanta } from './adapters';
import { isAutopaySetUp } from './selectors';
import {
  type AutopayConfig,
  type AutopayFormValues,
  AutopaymentMethod,
  type AutopayRequest,
  type PaymentIds,
} from './types';

export interface AutopayWallet {
  bankAccounts: WalletBankAccount[];
  zelkCards: WalletCreditCard[];
  thirdPartyCards: WalletCreditCard[];
}

/**
 * Wallet ids are converted to text before comparing, because requests carry them as strings. A
 * missing id matches nothing.
 */
const withId = <Account extends WalletAccount>(accounts: Account[], id?: string) =>
  accounts.find((account) => String(account.id) === id);

/** A card and a bank account can have the same id, so each kind has a field of its own. */
export function paymentIdsOf(account?: WalletAccount): PaymentIds {
  if (checkIsBankAccount(account)) return { bankAccountId: String(account.id) };
  if (checkIsZelkCardV2(account)) return { zelkCardId: String(account.id) };
  return checkIsThirdPartyCard(account) ? { thirdPartyCreditCardId: String(account.id) } : {};
}

/**
 * Searches the bank accounts first, then the Zelk Cards, then the third-party cards, and stops at
 * the first match.
 */
export const derivePaymentIdsFromPaymentMethod = (id: string | undefined, wallet: AutopayWallet): PaymentIds =>
  paymentIdsOf(withId(wallet.bankAccounts, id) ?? withId(wallet.zelkCards, id) ?? withId(wallet.thirdPartyCards, id));

/**
 * Typed as a full Record, so a new wallet method type doesn't compile until someone decides
 * whether autopay can use it.
 */
const AUTOPAYMENT_METHODS: Record<WalletMethodType, AutopaymentMethod | undefined> = {
  BANK_ACCOUNT: AutopaymentMethod.BankAccount,
  THIRD_PARTY_CARD: AutopaymentMethod.ThirdPartyCard,
  ZELK_MASTERCARD: AutopaymentMethod.ZelkCard,
  ZELK_MASTERCARD_V2: AutopaymentMethod.Cardless,
  // Can't be charged without the member.
  VENMO: undefined,
};

export const autopaymentMethodOf = (account: WalletAccount) => AUTOPAYMENT_METHODS[getPaymentMethodType(account)];

/** The account that an autopay draws on; absent once it has left the wallet. */
export function findAutopayAccount(config: AutopayRequest, wallet: AutopayWallet): WalletAccount | undefined {
  const { bankAccountId, thirdPartyCreditCardId, zelkCardId } = config;
  switch (mapLegacyMethodToCorvanta(config.autopaymentMethod)) {
    case 'ACH':
      // An id that is no longer in the wallet gives undefined. Falling through to the default
      // account would show one that the autopay doesn't draw on.
      if (bankAccountId) return withId(wallet.bankAccounts, bankAccountId);
      return wallet.bankAccounts.find(({ defaultAccount }) => defaultAccount);
    case 'CARD':
      return withId(wallet.thirdPartyCards, thirdPartyCreditCardId);
    case 'ZELK_CARD':
      if (zelkCardId) return withId(wallet.zelkCards, zelkCardId);
      // With no card named, the owner's card is preferred, then one that isn't an authorized
      // user's, then whichever comes first. An empty list gives undefined.
      return (
        wallet.zelkCards.find(({ role }) => role === 'OWNER') ??
        wallet.zelkCards.find((card) => !isAuthorizedUsersCard(card)) ??
        wallet.zelkCards[0]
      );
    // A method that this version doesn't know still names its account.
    default:
      // Also reached when the method is missing, so the ids alone decide.
      return (
        withId(wallet.bankAccounts, bankAccountId) ??
        withId(wallet.thirdPartyCards, thirdPartyCreditCardId) ??
        withId(wallet.zelkCards, zelkCardId)
      );
  }
}

/** Without `keepDay`, a share below 100% runs on the 1st. */
export function transformValuesToAutopayRequest(
  values: AutopayFormValues,
  keepDay: boolean,
  wallet?: AutopayWallet,
): AutopayRequest & Pick<AutopayFormValues, 'payWithPointsStrategy'> {
  const { paymentType, percentagePaymentAmount, autopaymentMethod, payWithPointsStrategy } = values;
  // A percentage of 100 isn't a share: it is sent as `payInFull`, without `percentageOfBalance`,
  // and keeps the chosen day.
  const isShare = paymentType === 'PERCENTAGE' && percentagePaymentAmount !== 100;
  // Ids found in the wallet override those in the form values; without a wallet the form's own are
  // used.
  const { bankAccountId, thirdPartyCreditCardId, zelkCardId } = {
    ...values,
    ...(wallet && derivePaymentIdsFromPaymentMethod(values.paymentMethodId, wallet)),
  };
  // A condition that fails spreads nothing, so its key is absent from the request. For example,
  // PERCENTAGE with 40 on day 15 and `keepDay` false gives day 1, `payInFull` false and
  // `percentageOfBalance` 40. With 100 it gives day 15 and `payInFull` true.
  return {
    autopaymentMethod,
    paymentDayOfMonth: isShare && !keepDay ? 1 : values.paymentDayOfMonth,
    payInFull: paymentType === 'FULL' || (paymentType === 'PERCENTAGE' && !isShare),
    zelkProtectOn: values.zelkProtectOn,
    useZelkCash: values.zelkCashEnabled,
    payWithPointsStrategy,
    ...(payWithPointsStrategy === 'FIXED_AMOUNT' && { pointAmount: values.pointAmount }),
    ...(paymentType === 'FIXED' && { amount: values.fixedPaymentAmount }),
    ...(isShare && { percentageOfBalance: percentagePaymentAmount }),
    ...(autopaymentMethod === AutopaymentMethod.BankAccount && bankAccountId && { bankAccountId }),
    ...(autopaymentMethod === AutopaymentMethod.ThirdPartyCard && thirdPartyCreditCardId && { thirdPartyCreditCardId }),
    ...(zelkCardId && { zelkCardId }),
  };
}

/** The state of the older setup form, which keeps its amounts as typed. */
interface LegacyAutopayForm {
  paymentDayOfMonth: number;
  payInFull: boolean;
  amount?: string;
  isPercentage?: boolean;
  percentage?: string;
  paymentMethodType?: string;
  paymentMethodId?: string;
  useZelkCash?: boolean;
}

/**
 * The result is spread into the request, so an empty object leaves the method out altogether. That
 * happens for an unknown type and for a bank account without an id.
 */
function legacyMethodOf({ paymentMethodType, paymentMethodId: id, useZelkCash }: LegacyAutopayForm): AutopayRequest {
  switch (paymentMethodType) {
    case 'ZELK_MASTERCARD_V2':
      // Of these methods, this one alone passes on `useZelkCash`; for the others the form's choice
      // is dropped.
      return { autopaymentMethod: AutopaymentMethod.Cardless, zelkCardId: id, useZelkCash };
    case 'THIRD_PARTY_CARD':
      return { autopaymentMethod: AutopaymentMethod.ThirdPartyCard, thirdPartyCreditCardId: id };
    case 'BANK_ACCOUNT':
      return id ? { autopaymentMethod: AutopaymentMethod.BankAccount, bankAccountId: id } : {};
    case 'ZELK_MASTERCARD':
      return { autopaymentMethod: AutopaymentMethod.ZelkCard };
    default:
      return {};
  }
}

/**
 * A typed amount takes precedence over a percentage: '25.50' with '40' sends amount 25.5 and no
 * share. The test is on the text, so '0' counts as an amount too. Percentages lose their decimals,
 * so '33.5' becomes 33.
 */
export function createAutopayRequest(form: LegacyAutopayForm): AutopayRequest {
  const { paymentDayOfMonth, payInFull, amount, isPercentage, percentage = '' } = form;
  return {
    paymentDayOfMonth,
    zelkProtectOn: false,
    payInFull,
    ...(amount && { amount: Number.parseFloat(amount) }),
    ...(!amount && isPercentage && { percentageOfBalance: Number.parseInt(percentage, 10) }),
    ...legacyMethodOf(form),
  };
}

/** Beside the one that is meant, the service may hold an amount or a share of 0. */
const termsOf = (autopay: AutopayRequest) =>
  [
    mapLegacyMethodToCorvanta(autopay.autopaymentMethod),
    autopay.bankAccountId,
    autopay.thirdPartyCreditCardId,
    autopay.paymentDayOfMonth,
    autopay.payInFull ? 100 : autopay.percentageOfBalance || undefined,
    autopay.amount || undefined,
    autopay.useZelkCash === true,
    autopay.payWithPointsStrategy === 'FIXED_AMOUNT' && autopay.pointAmount,
  ].join();

/** Whether the service holds these terms. Corvanta's doesn't say which Zelk Card pays. */
export const isSavedAs = (config: AutopayConfig, request: AutopayRequest) =>
  isAutopaySetUp(config) &&
  termsOf(config) === termsOf(request) &&
  (config.zelkCardId ?? request.zelkCardId) === request.zelkCardId;
