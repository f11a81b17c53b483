import { useGetAddititonalPointsEarnedQuery } from '@core/features/loyalty/conversion';
import type { AdditionalPointsEarnUseCase } from '@core/features/loyalty/types';

interface Purchase {
  useCase: AdditionalPointsEarnUseCase;
  /** The part that is paid in cash. */
  dollarAmount: number;
  skip?: boolean;
}

/** The extra points that a purchase is estimated to earn. */
export function useEstimatedPointsEarned({ useCase, dollarAmount, skip = false }: Purchase) {
  const query = useGetAddititonalPointsEarnedQuery({ useCase, dollarAmount }, { skip });
  const { data, isFetching, isError, isSuccess } = query;
  return {
    // After a failure, `data` is still the estimate for another amount.
    additionalPointsEarned: skip || isError ? 0 : (data?.additionalPointsEarned ?? 0),
    isLoading: isFetching,
    isError,
    isSuccess,
  };
}
