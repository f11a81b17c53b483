import { useZelkCash, type ZelkCashInput } from '@core/features/zelk-cash/use-zelk-cash';
import { asCents, type Cents, ZERO_CENTS } from '@core/services/format/money';
import { useZelkCheckoutContext } from './ZelkCheckoutProvider';
import type { ZelkCheckoutState } from './zelk-checkout-store';

type Choice = Pick<ZelkCheckoutState['zelkCash'], 'isEnabled' | 'amount'>;

/**
 * What Zelk Cash pays now. While nobody can say how much can be used, that is as much as when the member turned it on, but
 * never more than what is due.
 */
export const getAppliedCash = ({ isEnabled, amount }: Choice, due: Cents, eligible = amount): Cents =>
  isEnabled ? asCents(Math.max(0, Math.min(eligible, due))) : ZERO_CENTS;

/** The member's Zelk Cash for the purchase around this screen, and what it pays of the amount due. */
export function useAppliedZelkCash({ amount = ZERO_CENTS, creditCardId }: Omit<ZelkCashInput, 'useCase'>) {
  const { usecase, zelkCash } = useZelkCheckoutContext();
  const cash = useZelkCash({ amount, useCase: usecase, creditCardId });
  return {
    ...cash,
    useCase: usecase,
    isEnabled: zelkCash.isEnabled,
    appliedCash: getAppliedCash(zelkCash, amount, cash.isKnown ? cash.usableCash : undefined),
  };
}
