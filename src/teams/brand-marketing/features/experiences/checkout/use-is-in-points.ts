import { selectExperienceCheckout } from '@core/features/experiences/state';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { useSelector } from 'react-redux';
import type { CheckoutTotals } from '../rules';

type Totals = Pick<CheckoutTotals, 'totalCostPoints' | 'totalCostCents'>;

/** Whether points pay for everything. They stay chosen while an add-on or another guest costs more than the member has. */
export function useIsInPoints({ totalCostPoints, totalCostCents }: Totals): boolean {
  const { paysWithPoints } = useSelector(selectExperienceCheckout);
  // The service checks a balance that the app couldn't load.
  const isEnough = (useAvailablePoints() ?? totalCostPoints) >= totalCostPoints;
  return totalCostPoints > 0 && (totalCostCents === 0 || (paysWithPoints && isEnough));
}
