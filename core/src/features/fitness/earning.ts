import { useFeatureVariant } from '@core/features/flags/use-feature-flags';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { WalletCardProductEnum } from '@core/features/wallet/vocabulary';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { toInstant } from '@core/services/time/date-time';
import { useMemo } from 'react';
import { useGetFitnessClassBookingsV2Query } from './requests';
import { useFitnessPartner } from './use-fitness-partner';

export const DEFAULT_FITNESS_PROMO_MULTIPLIER = 10;
/** So many bookings of a promotion earn its multiplier. */
const PROMOTED_BOOKINGS = 5;

export interface FitnessPointsPromo {
  startTime?: string;
  endTime?: string;
  multiplier?: number;
}

const isWithin = (instant: number, startTime?: string, endTime?: string) =>
  Boolean(startTime && endTime && instant > toInstant(startTime) && instant < toInstant(endTime));

/** The promotion's multiplier, if the member's next booking earns it. */
export function useFitnessPointsPromoOverride(promo?: FitnessPointsPromo): number | undefined {
  const { startTime, endTime, multiplier = DEFAULT_FITNESS_PROMO_MULTIPLIER } = promo ?? {};
  // Judged when the promotion changes, not as time passes.
  const isActive = useMemo(() => isWithin(getCurrentTimestamp(), startTime, endTime), [startTime, endTime]);
  const { data, isFetching } = useGetFitnessClassBookingsV2Query(
    { includeSoulcycle: true, timeframe: 'all', sortBy: 'bookingCreationTime', limit: PROMOTED_BOOKINGS },
    { skip: !isActive },
  );
  if (!isActive || !data || isFetching) return undefined;
  const used = data.filter(({ createdAt }) => createdAt && isWithin(toInstant(createdAt), startTime, endTime)).length;
  return used < PROMOTED_BOOKINGS ? multiplier : undefined;
}

export function useFitnessPointsPromo(): number | undefined {
  const { enabled, payload } = useFeatureVariant('fitnessPointsPromo');
  return useFitnessPointsPromoOverride(enabled ? (payload?.value as FitnessPointsPromo | undefined) : undefined);
}

/** What a card's edition adds to the multiplier. */
const CARD_MULTIPLIERS = new Map<string | undefined, number>([
  [WalletCardProductEnum.ZELK_MC_CARDLESS_ELBRIN, 2],
  [WalletCardProductEnum.ZELK_MC_CARDLESS_TOLVO, 1],
  [WalletCardProductEnum.ZELK_MC_CARDLESS_SAPREL, 1],
]);
export const getCreditCardMultiplier = (cardProduct?: string): number => CARD_MULTIPLIERS.get(cardProduct) ?? 0;

/** How many points a booking earns for each dollar. `override` stands in for the partner's own multiplier. */
export function useFitnessPlxMultiplier(brand?: string, card?: WalletCreditCard, override?: number): number {
  const { fitnessPartner } = useFitnessPartner(brand);
  return (override || fitnessPartner?.loyaltyMultiplier || 1) + getCreditCardMultiplier(card?.cardProduct);
}
