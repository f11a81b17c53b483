import { usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { useShallowEqualSelector } from '@core/features/store/hooks';
import type { AmountLimits } from './rules';

/** What the property takes now. Payments on their way no longer count as due, neither here nor for the service. */
export function useAmountLimits(): AmountLimits {
  const { totalBalanceValue } = usePaymentButtons();
  const terms = useShallowEqualSelector(({ payRent }) => ({
    minimumAmount: payRent.minimumAmount,
    underPaymentAllowed: payRent.underPaymentAllowed,
    overPaymentAllowed: payRent.overPaymentAllowed,
  }));
  return { ...terms, balanceDue: totalBalanceValue };
}
