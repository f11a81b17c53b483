import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { getMiniumPointsForSelector } from '@core/features/points-to-cash/rules';
import { usePointsRedemption } from '@core/features/points-to-cash/use-points-redemption';
import { useCashToPoints } from '@core/features/points-to-cash/use-points-to-cash';
import { asDollars, asPoints, type DollarAmount, ZERO_POINTS } from '@core/services/format/money';
import type { CheckoutBookingTypes } from '@travel/bookings/types';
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

/** What an order takes of the points that the member chose. It always follows from the order, the balance and the choice. */
export function useAppliedPoints({ total, ...order }: PointsOrder) {
  const { enabledPoints, enabledPointsInDollars } = useTravelCreditsContext();
  const { maximum, minimum, useCase, retry } = usePointsLimits({ total, ...order });
  const chosen = total > 0 ? enabledPoints : ZERO_POINTS;
  const fitting = Math.min(chosen, maximum ?? chosen);
  const points = fitting < minimum ? ZERO_POINTS : asPoints(fitting);
  const { dollars, hasPriceError, recheck } = usePointsRedemption(points, useCase);
  const arePriced = chosen === 0 || (maximum !== undefined && dollars !== undefined);
  return {
    points,
    /** What they pay of the order. Until they are priced, that is worked out from what the chosen ones were worth. */
    pointsValue: asDollars(Math.min(dollars ?? enabledPointsInDollars, total)),
    arePriced,
    /** Nobody can say how many the order takes, or what they are worth. */
    hasPriceError: !arePriced && (retry !== undefined || hasPriceError),
    /** For `useSubmission`. */
    recheck: async () => (points > 0 ? recheck({ points, dollars: dollars ?? 0 }) : undefined),
  };
}
