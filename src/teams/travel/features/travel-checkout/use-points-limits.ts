import { useLazyGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { getMiniumPointsForSelector } from '@core/features/points-to-cash/rules';
import { useCashToPoints } from '@core/features/points-to-cash/use-points-to-cash';
import { asDollars, asPoints, type DollarAmount, ZERO_DOLLARS, ZERO_POINTS } from '@core/services/format/money';
import type { CheckoutBookingTypes } from '@travel/bookings/types';
import { useEffect, useEffectEvent } from 'react';
import { getConversionUseCase } from './rules';
import { useTravelCreditsContext } from './TravelCreditsProvider';

export interface PointsOrder {
  bookingType: CheckoutBookingTypes;
  /** What points can pay, in US dollars: the total after credits. */
  total: DollarAmount;
}

/** The most and the fewest points that an order takes. `maximum` is undefined until it is known. */
export function usePointsLimits({ bookingType, total }: PointsOrder) {
  const useCase = getConversionUseCase(bookingType);
  const { loyaltyUser, availablePoints: available, hasLoyaltyUserBasicError, refetch } = useLoyaltyUser();
  const { neededPoints, isLoading, retry, error } = useCashToPoints({
    useCase,
    cash: asDollars(total),
    skip: total <= 0,
  });
  const isBalanceKnown = loyaltyUser !== undefined;
  const isKnown = !isLoading && isBalanceKnown && (neededPoints > 0 || total <= 0);
  return {
    useCase,
    available,
    isBalanceKnown,
    minimum: getMiniumPointsForSelector(useCase),
    maximum: isKnown ? asPoints(total > 0 ? Math.min(available, neededPoints) : 0) : undefined,
    /** Asks again. Undefined unless a request has failed. */
    retry: !isBalanceKnown && hasLoyaltyUserBasicError ? refetch : retry,
    /** Why the order has no price in points. */
    error,
  };
}

/**
 * Keeps the chosen points inside what the order takes, whatever else the member changes. It belongs to the checkout: the
 * row for points leaves the page when there is nothing left for them to pay.
 */
export function usePointsBounds({ total, ...order }: PointsOrder) {
  const { enabledPoints, setEnabledPoints } = useTravelCreditsContext();
  const { maximum, minimum, useCase } = usePointsLimits({ total, ...order });
  const [convert] = useLazyGetConversionRateQuery();
  const clear = () => setEnabledPoints(ZERO_POINTS, ZERO_DOLLARS);

  const fitToOrder = useEffectEvent(async (isCurrent: () => boolean) => {
    if (enabledPoints <= 0) return;
    if (total <= 0) return clear();
    if (maximum === undefined || enabledPoints <= maximum) return;
    if (maximum < minimum) return clear();
    const { pointsValue } = await convert({ pointAmount: maximum, useCase })
      .unwrap()
      .catch(() => ({ pointsValue: undefined }));
    if (!isCurrent()) return;
    // Without a value the surplus can't stay applied.
    if (typeof pointsValue !== 'number') clear();
    else setEnabledPoints(maximum, asDollars(pointsValue));
  });
  useEffect(() => {
    let isCurrent = true;
    void fitToOrder(() => isCurrent);
    return () => {
      isCurrent = false;
    };
  }, [total, maximum, minimum, enabledPoints]);
}
