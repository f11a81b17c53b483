import { useGetPointsActivityQuery } from '@core/features/loyalty/activity';
import { ActivitySource } from '@core/features/loyalty/types';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { toAvailableCreditItem } from './credit-configs';
import { useGetCreditCategoriesQuery, useGetCreditsQuery } from './requests';
import { hasExpired } from './rules';
import type { LoyaltyCreditInstance } from './types';

const WIDGET_ENTRY_COUNT = 4;

/** All of the member's credits. Expired ones count as `redeemed`. */
export function useAvaliableCredits() {
  const query = useGetCreditsQuery({ includeNotValid: true }, { refetchOnFocus: true });
  const instances = query.data?.instances ?? [];
  const isComplete = instances.every(({ typeDetails }) => typeDetails?.category !== undefined);
  const categories = useGetCreditCategoriesQuery(undefined, { skip: isComplete });
  const now = useTimestamp({ every: MINUTE_MS });
  const allCredits = instances.flatMap(({ typeDetails, ...credit }) => {
    const category = typeDetails?.category ?? categories.data?.[credit.id];
    return toAvailableCreditItem({ ...credit, typeDetails: { id: '', ...typeDetails, category } }, now) ?? [];
  });
  const redeemed = allCredits.filter(({ isRedeemed, isExpired }) => isRedeemed || isExpired);
  const unredeemed = allCredits.filter((item) => !redeemed.includes(item));
  const isLoading = query.isLoading || categories.isLoading;
  const knownIds = allCredits.map(({ id }) => id);
  // An empty detail, unlike a missing one, hides a credit on purpose.
  const isUnknown = (credit: LoyaltyCreditInstance) =>
    !credit.redeemedDate && credit.redemptionDetail !== '' && !hasExpired(credit, now) && !knownIds.includes(credit.id);
  return {
    allCredits,
    /** A credit of a kind that this version doesn't know may still be there to use. */
    hasUnknownCredit: !isLoading && instances.some(isUnknown),
    redeemed,
    unredeemed,
    hasNoCredits: unredeemed.length === 0,
    isLoading,
    isFetching: query.isFetching || categories.isFetching,
    error: query.error ?? categories.error,
    refetch() {
      if (!isComplete) void categories.refetch();
      return query.refetch();
    },
  };
}

export function useCreditsActivityFeed() {
  const { data, isLoading, isError, refetch } = useGetPointsActivityQuery(
    { activitySource: [ActivitySource.CREDITS] },
    { refetchOnFocus: true },
  );
  const entries = data?.entries ?? [];
  return {
    hasNoCredits: entries.length === 0,
    creditsWidgetsActivityFeed: entries.slice(0, WIDGET_ENTRY_COUNT),
    isLoading,
    isError,
    refetch,
  };
}
