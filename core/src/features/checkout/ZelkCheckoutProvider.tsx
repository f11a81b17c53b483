import type { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import type { Cents } from '@core/services/format/money';
import { createContext, type ReactNode, useContext, useState, useSyncExternalStore } from 'react';
import { ZelkCheckoutStore } from './zelk-checkout-store';

/** Where a purchase keeps its choice. */
export type ChoiceStore = Pick<ZelkCheckoutStore, 'getState' | 'setState' | 'subscribe'>;

interface Checkout {
  usecase: ZelkCashUseCase;
  store: ChoiceStore;
}

const CheckoutContext = createContext<Checkout | undefined>(undefined);

function useCheckout() {
  const checkout = useContext(CheckoutContext);
  if (!checkout) throw new Error('The checkout core must be used within a ZelkCheckoutProvider');
  return checkout;
}

interface Props {
  usecase: ZelkCashUseCase;
  /** For a purchase whose parts stand in several providers. */
  store?: ChoiceStore;
  children?: ReactNode;
}

/** Every purchase has a choice of its own, as another one can be begun over it. */
export function ZelkCheckoutProvider({ usecase, store, children }: Props) {
  const [own] = useState(() => new ZelkCheckoutStore());
  return <CheckoutContext value={{ usecase, store: store ?? own }}>{children}</CheckoutContext>;
}

/** What the member has chosen for the purchase around this screen. */
export function useZelkCheckoutContext() {
  const { usecase, store } = useCheckout();
  const { zelkCash } = useSyncExternalStore(
    (listener) => store.subscribe(listener),
    () => store.getState(usecase),
  );
  return { usecase, store, zelkCash };
}

export function useZelkCheckoutActions() {
  const { usecase, store } = useCheckout();
  return {
    setZelkCash: ({ isEnabled, amount }: { isEnabled: boolean; amount: Cents }) =>
      store.setState(usecase, (state) => ({ ...state, zelkCash: { ...state.zelkCash, isEnabled, amount } })),
  };
}
