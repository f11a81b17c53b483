import { useGetCheckDetailsQuery, useGetSplitPaymentQuery } from '@core/features/dining/requests';
import type { DiningCheckSummary } from '@core/features/dining/types';
import { useIsFocused } from '@react-navigation/native';

export const POLLING_INTERVAL = 30_000;

/** A guest's check and its split, read again and again while the screen is in front. */
export function useGuestCheck({ orderId, id: checkId }: DiningCheckSummary) {
  const options = {
    refetchOnMountOrArgChange: true,
    pollingInterval: useIsFocused() ? POLLING_INTERVAL : 0,
    skipPollingIfUnfocused: true,
    refetchOnFocus: true,
  };
  const check = useGetCheckDetailsQuery({ orderId, checkId }, options);
  const split = useGetSplitPaymentQuery({ orderId, checkId }, options);
  return { check, split };
}
