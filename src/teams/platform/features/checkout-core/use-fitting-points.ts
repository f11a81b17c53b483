import { useGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { useAvailablePoints, useLoyaltyUser } from '@core/features/loyalty/requests';
import { fitPoints, NO_POINTS, type PointsSelection } from '@core/features/points-to-cash/rules';
import { useCashToPoints } from '@core/features/points-to-cash/use-points-to-cash';
import { useAvailablePointsValue } from '@core/features/points-to-cash/use-unsafe-points-to-cash';
import {
  asCents,
  asDollars,
  type Cents,
  convertCentsToDollarTyped,
  convertDollarsToCentsTyped,
} from '@core/services/format/money';

export interface MostPoints {
  /** Undefined until it is known. */
  maximum?: PointsSelection;
  /** Asks again. Undefined unless a request has failed. */
  retry?: () => unknown;
}

interface Amount {
  useCase: string;
  payableCents: Cents;
}

/** The most points that an amount takes, with what they are worth: the end of its slider. */
function useMostPoints({ useCase, payableCents }: Amount): MostPoints {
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

/** What the service gives for points now. */
export function usePointsValue(useCase: string, points: number) {
  const question = { useCase, pointAmount: points };
  const { currentData, isFetching, isError, refetch } = useGetConversionRateQuery(question, { skip: points <= 0 });
  const value = points <= 0 ? 0 : currentData?.pointsValue;
  return {
    /** Undefined until it is known. */
    valueCents: value === undefined ? undefined : convertDollarsToCentsTyped(asDollars(value)),
    isFetching,
    /** Asks again. Undefined unless nobody can say what they are worth. */
    retry: isError && value === undefined ? refetch : undefined,
  };
}

/**
 * As many of the chosen points as an amount takes, at what they are worth now. The checkout holds the choice alone, so that
 * all of it applies again once there is room.
 */
export function useFittingPoints({ chosen, ...amount }: Amount & { chosen: PointsSelection }) {
  const { useCase, payableCents } = amount;
  const balance = useAvailablePoints() ?? Number.POSITIVE_INFINITY;
  const most = useMostPoints(amount);
  const { points } = chosen;
  const valueCents = usePointsValue(useCase, points).valueCents ?? chosen.valueCents;
  const fitting = fitPoints({ points, valueCents }, { payableCents, balance, maximum: most.maximum });
  return {
    /** For the slider. */
    most,
    /** Until it is known how many fit, what they pay is known already. */
    applied: fitting ?? { points, valueCents: asCents(Math.min(valueCents, payableCents)) },
    isSettling: !fitting && !most.retry,
    /** Nobody can say how many fit, and the card must not pay in their place. For the button. */
    offReason:
      !fitting && most.retry
        ? 'We couldn’t price your points. Try again under “Use points”, or clear them.'
        : undefined,
  };
}
