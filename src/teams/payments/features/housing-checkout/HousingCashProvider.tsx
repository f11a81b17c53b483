import { ZelkCheckoutProvider } from '@core/features/checkout/ZelkCheckoutProvider';
import { type ZelkCheckoutState, ZelkCheckoutStore } from '@core/features/checkout/zelk-checkout-store';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { type ReactNode, useEffect } from 'react';

/** The screens of a housing payment each stand in a provider of their own, and must see one choice. */
const store = new ZelkCheckoutStore();
let mounted = 0;

export const forgetCashChoice = () => store.reset(ZelkCashUseCase.RENT);

/** A choice belongs to one payment: it goes with the last screen of its checkout. */
function keepWhileMounted() {
  mounted += 1;
  return () => {
    mounted -= 1;
    // When one screen takes the place of another, the new one mounts right after the old one has gone.
    queueMicrotask(() => {
      if (mounted === 0) forgetCashChoice();
    });
  };
}

export function HousingCashProvider({ children }: { children?: ReactNode }) {
  useEffect(keepWhileMounted, []);
  return (
    <ZelkCheckoutProvider usecase={ZelkCashUseCase.RENT} store={store}>
      {children}
    </ZelkCheckoutProvider>
  );
}

/** For a payment over which another one can be begun: its choice as it stands, and the way back to it. */
export const getCashChoice = () => store.getState(ZelkCashUseCase.RENT);
export const restoreCashChoice = (choice: ZelkCheckoutState) => store.setState(ZelkCashUseCase.RENT, () => choice);
