import { isVerified } from './bank-accounts';
import {
  checkIsThirdPartyCard,
  checkIsZelkCreditCard,
  isAuthorizedUsersCard,
  selectDebitCard,
  selectZelkV2Card,
} from './item-tests';
import type { Wallet, WalletAccount, WalletBankAccount, WalletCreditCard } from './types';
import type { AcceptedPaymentMethod } from './vocabulary';

// Which methods of the wallet may pay for what. Checkouts take their methods from here, through `useWallet(useCase)`.

/** The wallet as the rules see it: other issuers' cards parted by what they can do. */
export interface WalletLists {
  zelkCards: WalletCreditCard[];
  bankAccounts: WalletBankAccount[];
  thirdPartyCards: WalletCreditCard[];
  creditCards: WalletCreditCard[];
  debitCards: WalletCreditCard[];
  disabledCards: WalletCreditCard[];
  /** HSA and FSA cards. They pay for health care alone, so only the delivery store takes them. */
  healthCards: WalletCreditCard[];
}

export interface ConstraintResult {
  acceptedPaymentMethods: WalletAccount[];
  disabledPaymentMethods: WalletAccount[];
}

/** The service has disabled the card for every use, as when it has expired. */
export const isDisabledCard = ({ thirdPartyCardType }: Pick<WalletCreditCard, 'thirdPartyCardType'>) =>
  thirdPartyCardType === 'DISABLED';
export const isHealthCard = ({ thirdPartyCardType }: Pick<WalletCreditCard, 'thirdPartyCardType'>) =>
  thirdPartyCardType === 'HSA_OR_FSA_DEBIT_CARD';

/** What a property must accept to take another issuer's card. Charge cards count as debit here. */
export const scopeOfCard = ({ thirdPartyCardType }: Pick<WalletCreditCard, 'thirdPartyCardType'>) =>
  thirdPartyCardType === 'CREDIT_CARD' ? 'THIRD_PARTY_CREDIT_CARD' : 'THIRD_PARTY_DEBIT_CARD';

export function partWallet({ creditCards, bankAccounts }: Pick<Wallet, 'creditCards' | 'bankAccounts'>): WalletLists {
  const thirdPartyCards = creditCards.filter(checkIsThirdPartyCard);
  const usable = thirdPartyCards.filter((card) => !isDisabledCard(card) && !isHealthCard(card));
  return {
    zelkCards: creditCards.filter(checkIsZelkCreditCard),
    bankAccounts,
    thirdPartyCards,
    creditCards: usable.filter((card) => !selectDebitCard(card)),
    debitCards: usable.filter(selectDebitCard),
    disabledCards: thirdPartyCards.filter(isDisabledCard),
    healthCards: thirdPartyCards.filter(isHealthCard),
  };
}

const result = (accepted: WalletAccount[], disabled: WalletAccount[] = []): ConstraintResult => ({
  acceptedPaymentMethods: accepted,
  disabledPaymentMethods: disabled,
});

const partBanks = (accounts: WalletBankAccount[]) => ({
  verified: accounts.filter(isVerified),
  unverified: accounts.filter((account) => !isVerified(account)),
});

export interface LedgerAcceptance {
  methods: readonly AcceptedPaymentMethod[];
  acceptsZelkCard: boolean;
  isLoading: boolean;
  hasFailed: boolean;
}

/** A ledger that can't be read doesn't stop anybody from paying rent. */
export function rentConstraint(lists: WalletLists, ledger: LedgerAcceptance, isBillPay = false): ConstraintResult {
  const { zelkCards, bankAccounts, debitCards, creditCards, disabledCards, healthCards } = lists;
  const isOpen = isBillPay || ledger.isLoading || ledger.hasFailed;
  const takesZelk = isBillPay || ledger.acceptsZelkCard;
  const takesAch = isOpen || ledger.methods.includes('ACH');
  const takesCard = (card: WalletCreditCard) => isOpen || ledger.methods.includes(scopeOfCard(card));
  const cards = [...debitCards, ...creditCards];
  const { verified, unverified } = partBanks(bankAccounts);
  return result(
    [...(takesZelk ? zelkCards : []), ...(takesAch ? verified : []), ...cards.filter(takesCard)],
    [
      ...(takesZelk ? [] : zelkCards),
      ...(takesAch ? unverified : bankAccounts),
      ...cards.filter((card) => !takesCard(card)),
      ...disabledCards,
      ...healthCards,
    ],
  );
}

export function mortgageConstraint(lists: WalletLists, mayAuthorizedUsersPay: boolean): ConstraintResult {
  const { zelkCards, bankAccounts, thirdPartyCards, healthCards } = lists;
  const isRefused = (card: WalletCreditCard) =>
    !mayAuthorizedUsersPay && selectZelkV2Card(card) && isAuthorizedUsersCard(card);
  const isDebitOrCharge = ({ thirdPartyCardType }: WalletCreditCard) =>
    thirdPartyCardType === 'DEBIT_CARD' || thirdPartyCardType === 'CHARGE_CARD';
  const credit = thirdPartyCards.filter((card) => !isDebitOrCharge(card) && !isHealthCard(card));
  const isTaken = (card: WalletCreditCard) => card.brand === 'MASTERCARD' && !isDisabledCard(card);
  const { verified, unverified } = partBanks(bankAccounts);
  return result(
    [
      ...zelkCards.filter((card) => !isRefused(card)),
      ...credit.filter(isTaken),
      ...thirdPartyCards.filter(isDebitOrCharge),
      ...verified,
    ],
    [...zelkCards.filter(isRefused), ...credit.filter((card) => !isTaken(card)), ...healthCards, ...unverified],
  );
}

/** Delivery orders, which may hold health care products. */
export const storefrontConstraint = ({ zelkCards, thirdPartyCards }: WalletLists) =>
  result([...zelkCards, ...thirdPartyCards.filter((card) => !isDisabledCard(card))]);

/** Payments that only a bank account can make. */
export function zelkProtectConstraint({ bankAccounts }: WalletLists): ConstraintResult {
  const { verified, unverified } = partBanks(bankAccounts);
  return result(verified, unverified);
}

export const applicationFeesConstraint = (lists: WalletLists) =>
  result(
    [...lists.zelkCards, ...lists.debitCards, ...lists.creditCards],
    [...lists.bankAccounts, ...lists.disabledCards, ...lists.healthCards],
  );

/** Classes, experiences, travel, rides and restaurants. */
export const bookingConstraint = ({ zelkCards, creditCards, debitCards }: WalletLists) =>
  result([...zelkCards, ...creditCards, ...debitCards]);

/** Gym memberships and spa treatments, which a bank account can pay for too. */
export function gymConstraint(lists: WalletLists): ConstraintResult {
  const { verified, unverified } = partBanks(lists.bankAccounts);
  return result(
    [...bookingConstraint(lists).acceptedPaymentMethods, ...verified],
    [...unverified, ...lists.disabledCards, ...lists.healthCards],
  );
}

export const soulCycleConstraint = ({ zelkCards, creditCards }: WalletLists) => result([...zelkCards, ...creditCards]);

export const pharmacyConstraint = ({ zelkCards, creditCards }: WalletLists) =>
  result([...zelkCards, ...creditCards.filter(({ thirdPartyCardType }) => thirdPartyCardType === 'CREDIT_CARD')]);

export const zelkCardOnlyConstraint = ({ zelkCards }: WalletLists) => result(zelkCards);
