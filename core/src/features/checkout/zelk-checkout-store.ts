import type { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { type Cents, ZERO_CENTS } from '@core/services/format/money';
import { isRecord } from '@core/services/utilities/is-record';

/** What the member has chosen for one purchase, shared by the screens of its checkout. */
export interface ZelkCheckoutState {
  zelkCash: {
    /** As much as could be used when it was turned on. `useAppliedZelkCash` tells what it pays now. */
    amount: Cents;
    /** Whether the member wants to use it. */
    isEnabled: boolean;
    fallbackEnabled: boolean;
  };
}

/** One record for all stores, so that a screen without a choice is never redrawn for another empty record. */
export const initialState: ZelkCheckoutState = {
  zelkCash: { amount: ZERO_CENTS, isEnabled: false, fallbackEnabled: false },
};

function isSame(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (!isRecord(one) || !isRecord(other)) return false;
  const keys = Object.keys(one);
  return keys.length === Object.keys(other).length && keys.every((key) => isSame(one[key], other[key]));
}

/** Holds the state of one use case, the one written last: a choice for one purchase never reaches another. */
export class ZelkCheckoutStore {
  private currentUsecase: ZelkCashUseCase | null = null;
  private currentState = initialState;
  private readonly listeners = new Set<() => void>();

  getCurrentUsecase() {
    return this.currentUsecase;
  }

  getState(usecase: ZelkCashUseCase): ZelkCheckoutState {
    return usecase === this.currentUsecase ? this.currentState : initialState;
  }

  setState(usecase: ZelkCashUseCase, updater: (state: ZelkCheckoutState) => ZelkCheckoutState) {
    const base = this.getState(usecase);
    const next = updater(base);
    if (usecase === this.currentUsecase && isSame(next, base)) return;
    this.currentUsecase = usecase;
    this.currentState = next;
    this.notifyListeners();
  }

  subscribe(listener: () => void): () => void {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  }

  subscribeToUsecase(usecase: ZelkCashUseCase, callback: (state: ZelkCheckoutState) => void) {
    return this.subscribe(() => {
      if (usecase === this.currentUsecase) callback(this.currentState);
    });
  }

  reset(usecase: ZelkCashUseCase) {
    if (usecase !== this.currentUsecase) return;
    this.currentState = initialState;
    this.notifyListeners();
  }

  clearAll() {
    this.currentUsecase = null;
    this.currentState = initialState;
    this.listeners.clear();
  }

  getDebugInfo() {
    return {
      currentUsecase: this.currentUsecase,
      currentState: this.currentState,
      listenerCount: this.listeners.size,
    };
  }

  notifyListeners() {
    for (const listener of this.listeners) listener();
  }
}
