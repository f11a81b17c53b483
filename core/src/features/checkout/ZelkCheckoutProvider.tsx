import type { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import type { Cents } from '@core/services/format/money';
import { createContext, type ReactNode, useContext, useEffect, useSyncExternalStore } from 'react';
import { type ZelkCheckoutState, ZelkCheckoutStore } from './zelk-checkout-store';

/** The screens of one checkout each stand in a provider of their own and must see one choice. */
const store = new ZelkCheckoutStore();
const mounted = new Map<ZelkCashUseCase, number>();

/** A choice belongs to one purchase: it goes with the last screen of its checkout. */
function keepWhileMounted(usecase: ZelkCashUseCase) {
  mounted.set(usecase, (mounted.get(usecase) ?? 0) + 1);
  return () => {
    mounted.set(usecase, (mounted.get(usecase) ?? 1) - 1);
    // When one screen takes the place of another, the new one mounts right after the old one has gone.
    queueMicrotask(() => {
      if (!mounted.get(usecase)) store.reset(usecase);
    });
  };
}

const UsecaseContext = createContext<ZelkCashUseCase | undefined>(undefined);

function useUsecase() {
  const usecase = useContext(UsecaseContext);
  if (!usecase) throw new Error('The checkout core must be used within a ZelkCheckoutProvider');
  return usecase;
}

export function ZelkCheckoutProvider({ usecase, children }: { usecase: ZelkCashUseCase; children?: ReactNode }) {
  useEffect(() => keepWhileMounted(usecase), [usecase]);
  return <UsecaseContext value={usecase}>{children}</UsecaseContext>;
}

/** For a checkout over which another purchase can be begun: its choice as it stands, and the way back to it. */
export const getCheckoutChoice = (usecase: ZelkCashUseCase) => store.getState(usecase);
export const restoreCheckoutChoice = (usecase: ZelkCashUseCase, choice: ZelkCheckoutState) =>
  store.setState(usecase, () => choice);

const subscribe = (listener: () => void) => store.subscribe(listener);

/** What the member has chosen for the purchase around this screen. */
export function useZelkCheckoutContext() {
  const usecase = useUsecase();
  const { zelkCash } = useSyncExternalStore(subscribe, () => store.getState(usecase));
  return { usecase, zelkCash, hasChoice: store.hasChoice(usecase) };
}

export function useZelkCheckoutActions() {
  const usecase = useUsecase();
  return {
    setZelkCash: ({ isEnabled, amount }: { isEnabled: boolean; amount: Cents }) =>
      store.setState(usecase, (state) => ({ ...state, zelkCash: { ...state.zelkCash, isEnabled, amount } })),
    forgetChoice: () => store.reset(usecase),
  };
}
