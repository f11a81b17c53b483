import { convertDollarsToCentsTyped } from '@core/services/format/money';
import { estimateSelection, type PointsSelection } from './rules';
import { usePointsToCash } from './use-points-to-cash';

/** What the member's whole balance is worth here: a slider's end, and the rate of everything before it. */
export function useAvailablePointsValue({ useCase, partnerId }: { useCase: string; partnerId?: string }) {
  const { availablePoints, creditValue, isLoading, retry } = usePointsToCash({
    useCase,
    partnerId,
    skipQueryForZeroPoints: true,
  });
  return { points: availablePoints, valueCents: convertDollarsToCentsTyped(creditValue), isLoading, retry };
}

/** For values that follow a finger: no request can keep up with it, so they go by the rate of the slider's end. */
export const useUnsafePointsToCash = (maximum: PointsSelection) => (points: number) => {
  const estimate = estimateSelection(points, maximum);
  return estimate && { points: estimate.points, unsafeValueCents: estimate.valueCents };
};
