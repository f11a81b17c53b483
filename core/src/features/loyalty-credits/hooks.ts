import { useGetPointsActivityQuery } from '@core/features/loyalty/activity';
import { ActivitySource } from '@core/features/loyalty/types';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { toAvailableCreditItem } from './credit-configs';
import { useGetCreditsQuery } from './requests';

const WIDGET_ENTRY_COUNT = 4;

/** All of the member's credits. Expired ones count as `redeemed`. */
export function useAvaliableCredits() {
  const { data, isLoading, isFetching, error, refetch } = useGetCreditsQuery({ includeNotValid: true });
  const allCredits = (data?.instances ?? []).flatMap(
    (credit) => toAvailableCreditItem(credit, getCurrentTimestamp()) ?? [],
  );
  const redeemed = allCredits.filter(({ isRedeemed, isExpired }) => isRedeemed || isExpired);
  const unredeemed = allCredits.filter((item) => !redeemed.includes(item));
  return {
    allCredits,
    redeemed,
    unredeemed,
    hasNoCredits: unredeemed.length === 0,
    isLoading,
    isFetching,
    error,
    refetch,
  };
}

export function useCreditsActivityFeed() {
  const { data, isLoading, isError, refetch } = useGetPointsActivityQuery({ activitySource: [ActivitySource.CREDITS] });
  const entries = data?.entries ?? [];
  return {
    hasNoCredits: entries.length === 0,
    creditsWidgetsActivityFeed: entries.slice(0, WIDGET_ENTRY_COUNT),
    isLoading,
    isError,
    refetch,
  };
}
