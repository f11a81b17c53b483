import { clearFormDraft, saveFormDraft, selectFormDraft } from '@core/features/store/form-drafts';
import type { RootState } from '@core/features/store/slices';
import type { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import type { Store } from '@reduxjs/toolkit';
import type { ReactNode } from 'react';
import { useStore } from 'react-redux';
import { type ChoiceStore, ZelkCheckoutProvider } from './ZelkCheckoutProvider';
import { initialState, type ZelkCheckoutState } from './zelk-checkout-store';

const getKey = (purchaseId: string) => `zelk-cash:${purchaseId}`;

/** Dispatch it once the purchase is paid. */
export const forgetZelkCash = (purchaseId: string) => clearFormDraft({ formKey: getKey(purchaseId) });

function cashOfPurchase({ getState, dispatch, subscribe }: Store<RootState>, purchaseId: string): ChoiceStore {
  const formKey = getKey(purchaseId);
  const read = () => selectFormDraft(formKey)(getState()) as ZelkCheckoutState | undefined;
  return {
    getState: () => read() ?? initialState,
    setState: (_, updater) => void dispatch(saveFormDraft({ formKey, values: { ...updater(read() ?? initialState) } })),
    subscribe,
  };
}

interface Props {
  usecase: ZelkCashUseCase;
  /** What is paid for, such as a check. */
  purchaseId: string;
  children: ReactNode;
}

/** The choice to use Zelk Cash stays with the purchase while the member looks elsewhere in the app. */
export const KeptCashProvider = ({ usecase, purchaseId, children }: Props) => (
  <ZelkCheckoutProvider usecase={usecase} store={cashOfPurchase(useStore<RootState>(), purchaseId)}>
    {children}
  </ZelkCheckoutProvider>
);
