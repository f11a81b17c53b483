import { type TierType, UserTierDisplayNames, UserTierNames } from './types';

export const VantorPurple = '#0C0F2E';
export const VANTOR_GRADIENT = [VantorPurple, '#00000000'] as const;

const EARNED_TIERS = ['SILVER', 'GOLD', 'RODEDIZA'] as const;

/** Vantor has no tier type of its own: like any unknown name, it gives "BLUE". */
export const getTierTypeFromName = (tierName?: string | null): TierType =>
  EARNED_TIERS.find((type) => UserTierNames[type] === tierName) ?? 'BLUE';

/** "Gold Tier" gives "Gold". Without a name, the member is Blue. */
export const getTierWord = (tierName?: string | null): string => tierName?.split(' ')[0] || UserTierDisplayNames.BLUE;

interface TierProgress {
  currentTierName?: string;
  tierPoints?: number | null;
  tierSpend?: number | null;
  tierPointsThreshold?: number | null;
  tierSpendThreshold?: number | null;
}

/** A missing or zero threshold is never met. */
const meets = (amount?: number | null, threshold?: number | null) => (threshold ? (amount ?? 0) >= threshold : false);

export const userHasMaintainedTier = ({ currentTierName = UserTierNames.BLUE, ...progress }: TierProgress): boolean =>
  currentTierName === UserTierNames.BLUE ||
  meets(progress.tierPoints, progress.tierPointsThreshold) ||
  meets(progress.tierSpend, progress.tierSpendThreshold);
