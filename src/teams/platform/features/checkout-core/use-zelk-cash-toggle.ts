import { useZelkCheckoutActions, useZelkCheckoutContext } from '@core/features/checkout/ZelkCheckoutProvider';
import type { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { fsEvent } from '@core/services/events/feature-events';
import { asCents, type Cents, ZERO_CENTS } from '@core/services/format/money';
import { useEffect } from 'react';

export interface ZelkCashToggleInput {
  /** What is due before Zelk Cash. */
  amount?: Cents;
  /** The card that pays the rest. */
  creditCardId?: number;
  onToggle?: (isEnabled: boolean, amount: Cents) => void;
}

export function logZelkCashToggle(useCase: ZelkCashUseCase, amount: Cents | undefined, isOn: boolean) {
  fsEvent('Zelk Cash', { useCase, amountCents: amount ?? null, toggledTo: isOn ? 'on' : 'off' });
}

/** The member's choice to use Zelk Cash for the purchase around it. */
export function useZelkCashToggle({ amount, creditCardId, onToggle }: ZelkCashToggleInput) {
  const { usecase, zelkCash } = useZelkCheckoutContext();
  const { setZelkCash } = useZelkCheckoutActions();
  const cash = useZelkCash({ amount, useCase: usecase, creditCardId });
  const { usableCash, isFetching, isError } = cash;
  const isKnown = !isFetching && !isError;
  const { isEnabled } = zelkCash;

  function apply(isOn: boolean, applied: Cents) {
    setZelkCash({ isEnabled: isOn, amount: applied });
    onToggle?.(isOn, applied);
  }

  /** Without a value it turns the other way. It turns on only once there is something to use. */
  function toggle(isOn = !isEnabled) {
    if (isOn && !(isKnown && usableCash > 0)) return;
    logZelkCashToggle(usecase, amount, isOn);
    apply(isOn, isOn ? usableCash : ZERO_CENTS);
  }

  // Another amount or card changes how much can be used: what is applied follows, and the choice stays where that is
  // nothing. While nobody can say how much it is, it stays, but is never more than what is due.
  const allowed = isError ? asCents(Math.max(0, Math.min(zelkCash.amount, amount ?? 0))) : usableCash;
  useEffect(() => {
    if (isEnabled && !isFetching && allowed !== zelkCash.amount) apply(true, allowed);
  }, [isFetching, allowed]);

  return {
    ...cash,
    useCase: usecase,
    isEnabled,
    appliedCash: zelkCash.amount,
    canTurnOn: isKnown && usableCash > 0,
    toggle,
  };
}
