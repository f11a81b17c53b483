import { selectFeatureFlags } from '@core/features/flags/state';
import {
  selectAcceptablePaymentMethods,
  selectAcceptablePaymentMethodZelkCard,
  selectLoadingLedger,
  selectLoadingLedgerError,
} from '@core/features/pay-rent/selectors';
import type { RootState } from '@core/features/store/slices';
import { createSelector } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import {
  applicationFeesConstraint,
  bookingConstraint,
  type ConstraintResult,
  gymConstraint,
  mortgageConstraint,
  pharmacyConstraint,
  rentConstraint,
  soulCycleConstraint,
  storefrontConstraint,
  type WalletLists,
  zelkCardOnlyConstraint,
  zelkProtectConstraint,
} from './constraints';
import { selectWalletLists } from './selectors';

export const ZELK_CARD_ONLY_CONSTRAINTS = ['oon-mortgage', 'oon-venmo', 'check-pay'] as const;
/** They take the Zelk Card and credit cards, but no debit card. */
export const CREDIT_CARD_ONLY_CONSTRAINTS = ['soul-cycle', 'pharmacy'] as const;
export const RENT_MORTGAGE_WALLET_CONSTRAINTS = [
  'rent',
  'mortgage',
  'oon-mortgage',
  'oon-venmo',
  'bill-pay',
  'check-pay',
] as const;

export type WalletUseCase =
  | (typeof RENT_MORTGAGE_WALLET_CONSTRAINTS)[number]
  | 'storefront'
  | 'ach'
  | 'application-fees'
  | 'fitness'
  | 'travel'
  | 'dining'
  | 'rides'
  | 'experiences'
  | 'gym'
  | (typeof CREDIT_CARD_ONLY_CONSTRAINTS)[number];

type Rule = (state: RootState) => ConstraintResult;

const ofLists = (rule: (lists: WalletLists) => ConstraintResult): Rule => createSelector([selectWalletLists], rule);

const ledgerAcceptance = createSelector(
  [
    selectAcceptablePaymentMethods,
    selectAcceptablePaymentMethodZelkCard,
    selectLoadingLedger,
    selectLoadingLedgerError,
  ],
  (methods, acceptsZelkCard, isLoading, hasFailed) => {
    // A ledger may leave out what the property accepts. That refuses nothing.
    const isUnknown = methods.length === 0;
    return { methods, acceptsZelkCard: acceptsZelkCard || isUnknown, isLoading, hasFailed: hasFailed || isUnknown };
  },
);

const rent = createSelector([selectWalletLists, ledgerAcceptance], (lists, ledger) => rentConstraint(lists, ledger));
const billPay = createSelector([selectWalletLists, ledgerAcceptance], (lists, ledger) =>
  rentConstraint(lists, ledger, true),
);
const mortgage = createSelector(
  [selectWalletLists, (state: RootState) => selectFeatureFlags(state).cardAuthUserRentPayments === true],
  mortgageConstraint,
);
const storefront = ofLists(storefrontConstraint);
const zelkProtect = ofLists(zelkProtectConstraint);
const applicationFees = ofLists(applicationFeesConstraint);
const booking = ofLists(bookingConstraint);
const gym = ofLists(gymConstraint);
const soulCycle = ofLists(soulCycleConstraint);
const pharmacy = ofLists(pharmacyConstraint);
const zelkCardOnly = ofLists(zelkCardOnlyConstraint);

const RULES: Record<WalletUseCase, Rule> = {
  rent,
  'bill-pay': billPay,
  mortgage,
  'oon-mortgage': zelkCardOnly,
  'oon-venmo': zelkCardOnly,
  'check-pay': zelkCardOnly,
  storefront,
  ach: zelkProtect,
  'application-fees': applicationFees,
  fitness: booking,
  travel: booking,
  dining: booking,
  rides: booking,
  experiences: booking,
  gym,
  'soul-cycle': soulCycle,
  pharmacy,
};

export const selectWalletConstraint = (useCase: WalletUseCase = 'rent'): Rule => RULES[useCase];

/** Which accounts a use of money accepts, and which it shows but disables. */
export const useWalletConstraint = (useCase?: WalletUseCase) => useSelector(selectWalletConstraint(useCase));

export const useRentConstraint = ({ isBillPay = false }: { isBillPay?: boolean; disableUpsell?: boolean } = {}) =>
  useSelector(isBillPay ? billPay : rent);
export const useMortgageConstraint = () => useSelector(mortgage);
export const useStorefrontConstraint = () => useSelector(storefront);
export const useZelkProtectConstraint = () => useSelector(zelkProtect);
export const useApplicationFeesConstraint = () => useSelector(applicationFees);
export const useFitnessConstraint = () => useSelector(booking);
export const useTravelConstraint = useFitnessConstraint;
export const useSoulCycleConstraint = () => useSelector(soulCycle);
export const usePharmacyConstraint = () => useSelector(pharmacy);
