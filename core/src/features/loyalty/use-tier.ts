import { findStatusLevel } from '@core/features/status-tracking/status-levels';
import { useStatusLevels } from '@core/features/status-tracking/use-status-levels';
import { useLoyaltyUser } from './requests';

/** `currentTier` is always present: the lowest level for guests and until the member's record has loaded. */
export function useTier() {
  const { loyaltyUser, loadingLoyaltyUser, loyaltyUserError } = useLoyaltyUser();
  const currentTier = findStatusLevel(useStatusLevels(), loyaltyUser?.currentTierName);
  return { currentTier, isTierKnown: loyaltyUser !== undefined, loadingLoyaltyUser, loyaltyUserError };
}
