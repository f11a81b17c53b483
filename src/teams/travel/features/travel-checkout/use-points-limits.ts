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
 * Keeps the chosen points inside what the order takes, whatever else the member changes, and brings them back once it takes
 * them again. It belongs to the checkout: the row for points leaves the page when there is nothing left for them to pay.
 */
export function usePointsBounds({ total, ...order }: PointsOrder) {
  const { chosenPoints, enabledPoints, setEnabledPoints, choosePoints } = useTravelCreditsContext();
  const { maximum, minimum, useCase, retry } = usePointsLimits({ total, ...order });
  const [convert] = useLazyGetConversionRateQuery();
  const most = total > 0 && chosenPoints > 0 ? maximum : ZERO_POINTS;
  const wanted = most && Math.min(chosenPoints, most);
  const fitting = wanted && wanted < minimum ? ZERO_POINTS : wanted;

  const fitToOrder = useEffectEvent(async (isCurrent: () => boolean) => {
    if (fitting === undefined || fitting === enabledPoints) return;
    if (fitting === 0) return setEnabledPoints(ZERO_POINTS, ZERO_DOLLARS);
    // Points that come back keep the price that they were chosen at, while it is known.
    const { pointsValue } = await convert({ pointAmount: fitting, useCase }, true)
      .unwrap()
      .catch(() => ({ pointsValue: undefined }));
    if (!isCurrent()) return;
    // Nobody can agree to points without a value.
    if (typeof pointsValue !== 'number') choosePoints(ZERO_POINTS, ZERO_DOLLARS);
    else setEnabledPoints(asPoints(fitting), asDollars(pointsValue));
  });
  useEffect(() => {
    let isCurrent = true;
    void fitToOrder(() => isCurrent);
    return () => {
      isCurrent = false;
    };
  }, [fitting, enabledPoints]);

  const areFitting = fitting === enabledPoints;
  /** `areUnpriced`: nobody can say how many the order takes. */
  return { areFitting, areUnpriced: !areFitting && retry !== undefined };
}
