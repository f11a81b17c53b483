import { useAuth } from '@core/features/auth/selectors';
import type { PointAmount } from '@core/services/format/money';
import { getRoundedAwardPricing } from '@travel/flights/award-pricing';
import { useGetAwardPricingQuery } from './requests';

export function useAwardPricing() {
  // The bonus depends on the member's status, which logging in changes without emptying a guest's cache.
  const { isAuthenticated } = useAuth();
  const { currentData: data, isLoading } = useGetAwardPricingQuery(isAuthenticated ? 'member' : 'guest');
  return { data, isLoading };
}

/** An award price in points to transfer; null without one. */
export const useRoundedAwardPricing = (awardPrice?: PointAmount | null, discount?: number | null) =>
  getRoundedAwardPricing(awardPrice, discount);
