import { findStatusLevel } from '@core/features/loyalty/status-levels';
import { useStatusLevels } from '@core/features/status-tracking/use-status-levels';
import { useLoyaltyUser } from './requests';

/**
 * `currentTier` is always present: the lowest level for guests and until the member's record has loaded. Where something
 * is said or marked as the member's own, use `ownTier`, which is undefined until their status is known.
 */
export function useTier() {
  const { loyaltyUser, loadingLoyaltyUser, loyaltyUserError } = useLoyaltyUser();
  const currentTier = findStatusLevel(useStatusLevels(), loyaltyUser?.currentTierName);
  return {
    currentTier,
    ownTier: loyaltyUser && currentTier,
    loadingLoyaltyUser,
    loyaltyUserError,
  };
}
