import { useGetConversionRateQuery } from '@core/features/loyalty/conversion';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import type { ConversionRequest } from '@core/features/loyalty/types';
import { asDollars, asPoints, type Dollars, type Points } from '@core/services/format/money';
import { useState } from 'react';
import { DEFAULT_RATE, readPointsNeeded, readPointsValue } from './rules';

/** `currentData`: a value is shown beside the amount that it was worked out for, or not at all. */
function useConversion(question: ConversionRequest, skip: boolean) {
  const { currentData, isFetching, isError, error, refetch } = useGetConversionRateQuery(question, { skip });
  return {
    answer: currentData,
    isLoading: isFetching && !currentData,
    /** Asks again. Undefined unless the request has failed. */
    retry: isError && !currentData ? refetch : undefined,
    error,
  };
}

interface PointsToCashInput {
  useCase: string;
  /** The whole balance when absent. */
  pointsToUse?: number;
  skipQueryForZeroPoints?: boolean;
  partnerId?: string;
}

/** What points are worth. */
export function usePointsToCash({
  useCase,
  pointsToUse,
  skipQueryForZeroPoints = false,
  partnerId,
}: PointsToCashInput) {
  const balance = useAvailablePoints();
  const availablePoints: Points = asPoints(pointsToUse ?? balance ?? 0);
  const { answer, isLoading, retry } = useConversion(
    { useCase, pointAmount: availablePoints, partnerId },
    availablePoints <= 0 && skipQueryForZeroPoints,
  );
  const value = answer && readPointsValue(answer);

  // The last known multiplier stays while another amount is converted.
  const [multiplier, setMultiplier] = useState(DEFAULT_RATE);
  if (value && value.multiplier !== multiplier) setMultiplier(value.multiplier);

  return {
    partnerId,
    availablePoints,
    availableCredit: asDollars(value?.availableCredit ?? 0),
    availableDiscount: asDollars(value?.availableDiscount ?? 0),
    hasBonus: value?.hasBonus ?? false,
    multiplier: value?.multiplier ?? multiplier,
    creditValue: asDollars(value?.creditValue ?? 0),
    isLoading,
    retry,
  };
}

interface CashToPointsInput {
  useCase: string;
  cash: Dollars;
  partnerId?: string;
  skip?: boolean;
}

/** What an amount costs in points: `neededPoints`. The others tell a discount from the standard price. */
export function useCashToPoints({ useCase, cash, partnerId, skip = false }: CashToPointsInput) {
  const { answer, isLoading, retry, error } = useConversion({ useCase, dollarAmount: cash, partnerId }, skip);
  const { hasDiscount, calculatedPoints, pointDiscount } = readPointsNeeded(answer ?? {});
  return {
    calculatedPoints: asPoints(calculatedPoints),
    pointDiscount: asPoints(pointDiscount),
    hasDiscount,
    neededPoints: asPoints(hasDiscount ? pointDiscount : calculatedPoints),
    isLoading,
    retry,
    error,
  };
}
