import { convertPointsToDollars } from '@core/features/loyalty/conversion';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { asDollars } from '@core/services/format/money';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { useEffect, useState } from 'react';

const NOTHING = { pointAmount: 0, dollarAmount: asDollars(0), defaultDollarAmount: asDollars(0) };

/**
 * What points are worth for rides. Both amounts are 0 until a conversion has succeeded, and stay those of the last one:
 * `pointAmount` says for how many points.
 */
export function usePointsToDollars(pointAmount: number) {
  const dispatch = useAppDispatch();
  const [amounts, setAmounts] = useState(NOTHING);
  const [attempt, setAttempt] = useState(0);
  const [failedAttempt, setFailedAttempt] = useState<number>();
  useEffect(() => {
    if (!(pointAmount > 0)) return;
    let isCurrent = true;
    dispatch(convertPointsToDollars({ pointAmount, useCase: ConvertPointsUseCase.LYFT }))
      .unwrap()
      .then(
        ({ pointsValue = 0, defaultPointsValue = 0 }) => {
          if (!isCurrent) return;
          setAmounts({
            pointAmount,
            dollarAmount: asDollars(pointsValue),
            defaultDollarAmount: asDollars(defaultPointsValue),
          });
        },
        () => {
          if (isCurrent) setFailedAttempt(attempt);
          return trackEvent('Failed to convert points to dollars for Lyft', { availablePoints: pointAmount });
        },
      );
    return () => {
      isCurrent = false;
    };
  }, [dispatch, pointAmount, attempt]);
  useRetryFailed(failedAttempt === attempt, () => setAttempt(attempt + 1));
  return amounts;
}
