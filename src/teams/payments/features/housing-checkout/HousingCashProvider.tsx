import { type ChoiceStore, ZelkCheckoutProvider } from '@core/features/checkout/ZelkCheckoutProvider';
import type { ZelkCheckoutState } from '@core/features/checkout/zelk-checkout-store';
import { selectPaymentZelkCashAmountInCents, selectZelkCashChoice } from '@core/features/payment-checkout/selectors';
import { setPaymentZelkCash } from '@core/features/payment-checkout/state';
import type { RootState } from '@core/features/store/slices';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { createSelector, type Store } from '@reduxjs/toolkit';
import { type ReactNode, useState } from 'react';
import { useStore } from 'react-redux';

/** Until the member chooses, its switch shows whether the payment uses any. */
const selectCash = createSelector(
  [selectZelkCashChoice, selectPaymentZelkCashAmountInCents],
  (choice, amount): ZelkCheckoutState => ({
    zelkCash: { isEnabled: amount > 0, amount, ...choice, fallbackEnabled: false },
  }),
);

/** The payment form, as the rows that offer Zelk Cash for any purchase read and write it. */
const cashOfForm = ({ getState, dispatch, subscribe }: Store<RootState>): ChoiceStore => ({
  getState: () => selectCash(getState()),
  setState(_, updater) {
    const { isEnabled, amount } = updater(selectCash(getState())).zelkCash;
    dispatch(setPaymentZelkCash({ isEnabled, amount }));
  },
  subscribe,
});

/** The screens of a housing payment each stand in a provider of their own. Their one choice is part of the payment. */
export function HousingCashProvider({ children }: { children?: ReactNode }) {
  const store = useStore<RootState>();
  const [cash] = useState(() => cashOfForm(store));
  return (
    <ZelkCheckoutProvider usecase={ZelkCashUseCase.RENT} store={cash}>
      {children}
    </ZelkCheckoutProvider>
  );
}
