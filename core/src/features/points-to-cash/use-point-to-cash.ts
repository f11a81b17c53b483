import { useCorePaymentFormContext } from '@core/features/checkout/payment-form';
import { useGetConversionRateQuery } from '@core/features/loyalty/conversion';
import type { ConversionRequest } from '@core/features/loyalty/types';
import { readRates } from './rules';

const FAILED = 'Failed to fetch conversion rates';

/** The rate and the value of points at the checkout around this screen. */
export function usePointToCash({ pointAmount }: { pointAmount?: number }) {
  const { useCase = '', partnerId } = useCorePaymentFormContext().metadata.zelkPoints ?? {};
  const question: ConversionRequest = { useCase, pointAmount, partnerId };
  const { currentData, isFetching, error } = useGetConversionRateQuery(question, { skip: !useCase || !pointAmount });
  return {
    isLoading: isFetching && !currentData,
    error: error ? messageOf(error) : null,
    ...readRates(currentData ?? {}),
  };
}

const messageOf = (error: unknown) => (error instanceof Error ? error.message : FAILED);
