import { useZelkCheckoutActions, useZelkCheckoutContext } from '@core/features/checkout/ZelkCheckoutProvider';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { fsEvent } from '@core/services/events/feature-events';
import { type Cents, ZERO_CENTS } from '@core/services/format/money';

import { useEffect } from 'react';

export interface ZelkCashToggleInput {
  /** What is due before Zelk Cash. */
  amount?: Cents;
  /** The card that pays the rest. */
  creditCardId?: number;
  onToggle?: (isEnabled: boolean, amount: Cents) => void;
}

/** The member's choice to use Zelk Cash for the purchase around it. */
export function useZelkCashToggle({ amount, creditCardId, onToggle }: ZelkCashToggleInput) {
  const { usecase, zelkCash } = useZelkCheckoutContext();
  const { setZelkCash } = useZelkCheckoutActions();
  const cash = useZelkCash({ amount, useCase: usecase, creditCardId });
  const { usableCash, isFetching, isError } = cash;
  const isKnown = !isFetching && !isError;
  const { isEnabled } = zelkCash;

  function apply(isOn: boolean) {
    const applied = isOn ? usableCash : ZERO_CENTS;
    setZelkCash({ isEnabled: isOn, amount: applied });
    onToggle?.(isOn, applied);
  }

  /** Without a value it turns the other way. It turns on only once there is something to use. */
  function toggle(isOn = !isEnabled) {
    if (isOn && !(isKnown && usableCash > 0)) return;
    fsEvent('Zelk Cash', {
      useCase: usecase,
      amountCents: amount ?? null,
      toggledTo: isOn ? 'on' : 'off',
    });
    apply(isOn);
  }

  // Another amount or card changes how much can be used: what is applied follows, or ends.
  useEffect(() => {
    if (isEnabled && isKnown && usableCash !== zelkCash.amount) apply(usableCash > 0);
  }, [isKnown, usableCash]);

  return {
    ...cash,
    useCase: usecase,
    isEnabled,
    appliedCash: zelkCash.amount,
    canTurnOn: isKnown && usableCash > 0,
    toggle,
  };
}
