import { useAppliedZelkCash } from '@core/features/checkout/use-applied-zelk-cash';
import { useZelkCheckoutActions } from '@core/features/checkout/ZelkCheckoutProvider';
import type { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { fsEvent } from '@core/services/events/feature-events';
import { type Cents, ZERO_CENTS } from '@core/services/format/money';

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
  const { setZelkCash } = useZelkCheckoutActions();
  const cash = useAppliedZelkCash({ amount, creditCardId });
  const { useCase, isEnabled, usableCash, isFetching, isError } = cash;
  const canTurnOn = usableCash > 0 && !isFetching && !isError;

  /** Without a value it turns the other way. It turns on only once there is something to use. */
  function toggle(isOn = !isEnabled) {
    if (isOn && !canTurnOn) return;
    logZelkCashToggle(useCase, amount, isOn);
    const applied = isOn ? usableCash : ZERO_CENTS;
    setZelkCash({ isEnabled: isOn, amount: applied });
    onToggle?.(isOn, applied);
  }

  return { ...cash, canTurnOn, toggle };
}
