import { useAuth } from '@core/features/auth/selectors';
import type { PointAmount } from '@core/services/format/money';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { useClock } from '@core/services/time/use-time';
import { getRoundedAwardPricing, isBonusRunning, type TransferTerms } from '@travel/flights/award-pricing';
import { useGetAwardPricingQuery } from './requests';

/** The award pricing as it is now: outside its time, a bonus is worth 0 percent. */
export function useAwardPricing() {
  // The bonus depends on the member's status, which logging in changes without emptying a guest's cache.
  const { isAuthenticated } = useAuth();
  const { currentData, isLoading } = useGetAwardPricingQuery(isAuthenticated ? 'member' : 'guest', {
    // The Travel tab stays open from one month's bonus to the next.
    refetchOnFocus: true,
  });
  const hasBonusNow = useClock(() => currentData !== undefined && isBonusRunning(currentData, getCurrentTimestamp()));
  const data = currentData && (hasBonusNow ? currentData : { ...currentData, bonusMultiplierPercentage: 0 });
  return { data, isLoading };
}

/** An award price in points to transfer; null without one. */
export const useRoundedAwardPricing = (
  awardPrice?: PointAmount | null,
  discount?: number | null,
  terms?: TransferTerms,
) => getRoundedAwardPricing(awardPrice, discount, terms);
