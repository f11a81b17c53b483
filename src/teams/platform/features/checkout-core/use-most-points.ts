import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import { useCashToPoints } from '@core/features/points-to-cash/use-points-to-cash';
import { useAvailablePointsValue } from '@core/features/points-to-cash/use-unsafe-points-to-cash';
import { type Cents, convertCentsToDollarTyped } from '@core/services/format/money';

export interface MostPoints {
  /** Undefined until it is known. */
  maximum?: PointsSelection;
  /** Asks again. Undefined unless a request has failed. */
  retry?: () => unknown;
}

/** The most points that an amount takes, with what they are worth: the end of its slider. */
export function useMostPoints({ useCase, payableCents }: { useCase: string; payableCents: Cents }): MostPoints {
  const { loyaltyUser, hasLoyaltyUserBasicError, refetch } = useLoyaltyUser();
  const balance = useAvailablePointsValue({ useCase });
  const coversAll = payableCents > 0 && balance.valueCents >= payableCents;
  const price = useCashToPoints({
    useCase,
    cash: convertCentsToDollarTyped(payableCents),
    skip: !coversAll,
  });

  if (payableCents <= 0) return { maximum: NO_POINTS };
  if (!loyaltyUser) return { retry: hasLoyaltyUserBasicError ? refetch : undefined };
  const { isLoading, retry } = coversAll ? price : balance;
  if (isLoading || retry) return { retry };
  if (!coversAll) return { maximum: { points: balance.points, valueCents: balance.valueCents } };
  const { neededPoints } = price;
  return { maximum: neededPoints > 0 ? { points: neededPoints, valueCents: payableCents } : NO_POINTS };
}
