import { useFittingPoints, usePointsValue } from '@app/teams/platform/features/checkout-core/use-fitting-points';
import { appliedPointsSelector, setAppliedPoints } from '@core/features/dining/state';
import { convertPointsToDollars } from '@core/features/loyalty/conversion';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { getMiniumPointsForSelector } from '@core/features/points-to-cash/rules';
import { useAppDispatch } from '@core/features/store/hooks';
import type { UserCredit } from '@core/features/user-credits/types';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { asDollars, asPoints, type Cents, type Points, ZERO_CENTS, ZERO_POINTS } from '@core/services/format/money';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useSelector } from 'react-redux';

const useCase = ConvertPointsUseCase.MOBILE_DINING_CHECKOUT;
const MINIMUM = getMiniumPointsForSelector(useCase);

/** What the member's points and dining credits, if these are known, are worth at a restaurant. */
export function usePointsCalculation(diningCredits?: readonly UserCredit[]) {
  const dispatch = useAppDispatch();
  const balance = useAvailablePoints();
  const availablePoints = balance ?? 0;
  const appliedPoints = useSelector(appliedPointsSelector);

  const { answer, isAsking } = useLatestAnswer(
    availablePoints,
    async (pointAmount: number) => {
      try {
        return (await dispatch(convertPointsToDollars({ pointAmount, useCase })).unwrap()).pointsValue ?? 0;
      } catch (failure) {
        void trackEvent(ZelkEventType.ERROR, {
          metadata: {
            category: 'Dining Checkout',
            action: 'Convert Points to Dollars',
            pointAmount,
            error: (failure as { message?: string }).message,
          },
        });
        return 0;
      }
    },
    { pause: 0 },
  );

  const pointsDollarValue = asDollars(answer ?? 0);
  const diningCreditTotalValue = asDollars((diningCredits ?? []).reduce((sum, { value }) => sum + value, 0));
  return {
    pointsDollarValue,
    diningCreditTotalValue,
    creditAvailable: asDollars(diningCreditTotalValue + pointsDollarValue),
    /** False until the credits and the balance are known, and when its points could not be valued. */
    isCreditKnown: diningCredits !== undefined && (balance === 0 || pointsDollarValue > 0),
    availablePoints,
    appliedPoints,
    isLoadingPoints: isAsking,
    updateAppliedPoints: (points: Points) => void dispatch(setAppliedPoints(points)),
  };
}

/** As many of the applied points as the rest of the check takes, with what the service counts them for. */
export function useFittingDiningPoints(payableCents: Cents) {
  const chosen = { points: useSelector(appliedPointsSelector), valueCents: ZERO_CENTS };
  const { applied, most, isSettling, offReason } = useFittingPoints({ useCase, chosen, payableCents });
  const { valueCents: mostCents = ZERO_CENTS } = usePointsValue(useCase, applied.points);
  // Rounded up, they are worth more than there is to pay.
  const fitting = !isSettling && mostCents > payableCents ? applied.points - 1 : applied.points;
  const points = asPoints(fitting >= MINIMUM ? fitting : 0);
  const value = usePointsValue(useCase, points);
  /** Undefined unless nobody can say how many pay, or how much. */
  const retry = offReason ? most.retry : value.retry;
  if (retry) return { points: ZERO_POINTS, pointsCents: ZERO_CENTS, isSettled: true, retry };
  return {
    points,
    pointsCents: value.valueCents ?? applied.valueCents,
    isSettled: !isSettling && value.valueCents !== undefined && !value.isFetching,
  };
}
