import { type ChoiceStore, ZelkCheckoutProvider } from '@core/features/checkout/ZelkCheckoutProvider';
import { initialState } from '@core/features/checkout/zelk-checkout-store';
import { selectDiningCheckout, setZelkCash } from '@core/features/dining/state';
import type { RootState } from '@core/features/store/slices';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { ownValue } from '@core/services/utilities/own-value';
import type { Store } from '@reduxjs/toolkit';
import type { ReactNode } from 'react';
import { useStore } from 'react-redux';

function cashOfCheck({ getState, dispatch, subscribe }: Store<RootState>, checkId: string): ChoiceStore {
  const read = () => ownValue(selectDiningCheckout(getState()).zelkCash, checkId);
  return {
    getState: () => read() ?? initialState,
    hasChoice: () => read() !== undefined,
    setState: (_, updater) => void dispatch(setZelkCash({ checkId, choice: updater(read() ?? initialState) })),
    reset: () => void dispatch(setZelkCash({ checkId })),
    subscribe,
  };
}

/** The choice to use Zelk Cash stays with the check, as its tip and its points do. */
export const DiningCashProvider = ({ checkId, children }: { checkId: string; children: ReactNode }) => (
  <ZelkCheckoutProvider usecase={ZelkCashUseCase.DINING} store={cashOfCheck(useStore<RootState>(), checkId)}>
    {children}
  </ZelkCheckoutProvider>
);
