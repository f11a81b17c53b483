import {
  appliedPointsSelector,
  lowerAppliedPoints,
  restoreChosenPoints,
  setAppliedPoints,
} from '@core/features/dining/state';
import {
  convertDollarsToPoints,
  convertPointsToDollars,
  useGetConversionRateQuery,
} from '@core/features/loyalty/conversion';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { getMiniumPointsForSelector } from '@core/features/points-to-cash/rules';
import { useAppDispatch } from '@core/features/store/hooks';
import type { UserCredit } from '@core/features/user-credits/types';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import {
  asDollars,
  asPoints,
  type Cents,
  convertDollarsToCentsTyped,
  type Points,
  ZERO_CENTS,
  ZERO_POINTS,
} from '@core/services/format/money';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { useEffect } from 'react';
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

/** What the applied points are worth to the cent; nothing while the service is asked. */
export function useAppliedPointsValue(appliedPoints: Points): { pointsCents?: Cents; hasFailed: boolean } {
  const { currentData, isFetching, isError } = useGetConversionRateQuery(
    { pointAmount: appliedPoints, useCase },
    { skip: appliedPoints === 0 },
  );
  if (appliedPoints === 0) return { pointsCents: ZERO_CENTS, hasFailed: false };
  const value = isFetching ? undefined : currentData?.pointsValue;
  return {
    pointsCents: value === undefined ? undefined : convertDollarsToCentsTyped(asDollars(value)),
    hasFailed: isError && currentData === undefined,
  };
}

/**
 * Lowers the applied points when the check has become smaller than they are worth, or the balance smaller than they, and
 * gives them back once there is more room. Those that are applied while the check isn't in front are another one's.
 */
export function useFittingPoints(roomCents: Cents, isWorthTooMuch: boolean, isInFront = true) {
  const dispatch = useAppDispatch();
  const appliedPoints = useSelector(appliedPointsSelector);
  const balance = useAvailablePoints() ?? Number.POSITIVE_INFINITY;
  const hasTooManyPoints = isInFront && (isWorthTooMuch || appliedPoints > balance);
  useEffect(() => {
    // Those that there is still too little room for are lowered again.
    if (isInFront) dispatch(restoreChosenPoints());
  }, [roomCents, isInFront, dispatch]);

  useEffect(() => {
    if (!hasTooManyPoints) return undefined;
    let isCurrent = true;
    // What the service rounds up would otherwise never fit.
    const most = isWorthTooMuch ? appliedPoints - 1 : appliedPoints;
    const apply = (pointsForRoom: number) => {
      const points = asPoints(Math.min(pointsForRoom, most, balance));
      if (isCurrent) dispatch(lowerAppliedPoints(points >= MINIMUM ? points : ZERO_POINTS));
    };
    dispatch(convertDollarsToPoints({ dollarAmount: asDollars(roomCents / 100), useCase }))
      .unwrap()
      .then(({ pointsAmount = 0 }) => apply(pointsAmount))
      .catch(() => apply(0));
    return () => {
      isCurrent = false;
    };
  }, [roomCents, hasTooManyPoints, isWorthTooMuch, appliedPoints, balance, dispatch]);
  return { hasTooManyPoints };
}
