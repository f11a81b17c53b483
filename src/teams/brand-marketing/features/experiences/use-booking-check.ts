import { isBookingAllowed } from '@core/features/experiences/rules';
import type { BookingCheck, Experience } from '@core/features/experiences/types';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { type TierType, UserTierNames } from '@core/features/loyalty/types';
import { useTimestamp } from '@core/services/time/use-time';

const TIER_TYPES = Object.keys(UserTierNames) as TierType[];

/** The member's status tier; none for a guest. */
export function useTierType(): TierType | undefined {
  const { loyaltyUser } = useLoyaltyUser();
  return TIER_TYPES.find((type) => UserTierNames[type] === loyaltyUser?.currentTierName);
}

/** Whether the member may book now. Follows the clock, so that an open page notices when booking opens. */
export function useBookingCheck(experience: Experience): BookingCheck {
  // The rule reads the clock itself, which the compiler can't see.
  'use no memo';
  const tier = useTierType();
  useTimestamp({ every: 5000 });
  return isBookingAllowed(experience, tier, experience.metadata?.bookingEndTime);
}
