import { useAppDispatch } from '@core/features/store/hooks';
import type { WalletAccount } from '@core/features/wallet/types';
import type { Cents, Dollars, Points } from '@core/services/format/money';
import { useSelector } from 'react-redux';
import { pointsApplied, setPaymentAmountInCents } from './actions';
import { setPaymentMethod, setSelectedBnplProvider } from './choices';
import {
  selectNetPayment,
  selectPaymentAmountInCents,
  selectPaymentMetadata,
  selectPaymentMethod,
  selectPaymentZelkCashEnabled,
  selectPayWithPoints,
  selectSelectedBnplProvider,
} from './selectors';
import { setPaymentMetadata } from './state';
import type { BnplProvider, PaymentMetadata } from './types';

/** The payment that the member is putting together, and its setters. Everything is in cents. */
export function usePaymentForm() {
  const dispatch = useAppDispatch();
  return {
    paymentMethod: useSelector(selectPaymentMethod),
    selectedBnplProvider: useSelector(selectSelectedBnplProvider),
    /** What the member chose to pay. */
    paymentAmountInCents: useSelector(selectPaymentAmountInCents),
    payWithPoints: useSelector(selectPayWithPoints),
    zelkCashEnabled: useSelector(selectPaymentZelkCashEnabled),
    ...useSelector(selectNetPayment),
    setPaymentMethod: (method?: WalletAccount) => dispatch(setPaymentMethod(method)),
    setPaymentAmountInCents: (cents: Cents) => dispatch(setPaymentAmountInCents(cents)),
    setSelectedBnplProvider: (provider?: BnplProvider) => dispatch(setSelectedBnplProvider(provider)),
    setPoints: (points: Points, cashValue: Dollars) => dispatch(pointsApplied({ points, cashValue })),
  };
}

/** A mortgage, or a home outside the network: the same form. */
export const useMortgagePaymentForm = usePaymentForm;
export const useOONHousingPaymentForm = usePaymentForm;

function useFormWithMetadata() {
  const dispatch = useAppDispatch();
  return {
    ...usePaymentForm(),
    metadata: useSelector(selectPaymentMetadata),
    setMetadata: (metadata: PaymentMetadata) => dispatch(setPaymentMetadata(metadata)),
  };
}

/** Rent to a landlord by Venmo: `metadata.selectedRecipient` is who gets it. */
export const useVenmoPaymentForm = useFormWithMetadata;
/** Rent through the property's own portal: `metadata.billPayAiConfig` says which. */
export const useAiPaymentForm = useFormWithMetadata;

/** The form's method as an account of the wallet; Venmo is one of the app's own making and counts as well. */
export const asWalletAccount = (method?: WalletAccount | null): WalletAccount | undefined => method ?? undefined;
