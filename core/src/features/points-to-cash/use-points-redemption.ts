import {
  convertPointsToDollars,
  refreshPointsRates,
  useGetConversionRateQuery,
} from '@core/features/loyalty/conversion';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import type { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useDebounce } from '@core/services/utilities/use-debounce';

const DEBOUNCE_MS = 200;

/** Points, and the dollars that the member was shown for them. */
export interface PricedPoints {
  points: number;
  dollars: number;
}

export function getAmountError(points: number, minimum: number, available: number): string | undefined {
  if (points > available) return `You have ${formatPoints(available)} points available.`;
  return points < minimum ? `Redeem at least ${formatPoints(minimum)} points.` : undefined;
}

/** Prices an amount of points while the member changes it. */
export function usePointsRedemption(points: number, useCase: ConvertPointsUseCase) {
  const dispatch = useAppDispatch();
  const pointAmount = useDebounce(points, DEBOUNCE_MS);
  // `data` would still be the price of the amount before.
  const { currentData, isError, error, refetch } = useGetConversionRateQuery(
    { useCase, pointAmount },
    { skip: pointAmount <= 0 },
  );
  const isSettled = pointAmount === points;
  const quoted = isSettled ? currentData?.pointsValue : undefined;

  return {
    /** Undefined until exactly these points are priced. */
    dollars: points === 0 ? 0 : quoted,
    hasPriceError: isSettled && isError,
    priceError: error,
    isPricing: points > 0 && quoted === undefined && !(isSettled && isError),
    retryPrice: refetch,
    /** For `useSubmission`. */
    async recheck(order: PricedPoints): Promise<string | undefined> {
      const [{ availablePoints }, { pointsValue = 0 }] = await Promise.all([
        dispatch(
          loyaltyUserApi.endpoints.loyaltyUser.initiate(undefined, { forceRefetch: true, subscribe: false }),
        ).unwrap(),
        dispatch(convertPointsToDollars({ useCase, pointAmount: order.points })).unwrap(),
      ]);
      if (order.points > availablePoints) return `You now have ${formatPoints(availablePoints)} points available.`;
      if (pointsValue === order.dollars) return undefined;
      dispatch(refreshPointsRates());
      await refetch();
      return `${formatPoints(order.points)} points are now worth ${toCurrencyString(pointsValue)}.`;
    },
  };
}
