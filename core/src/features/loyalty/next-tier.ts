import { getTierWord } from '@core/features/loyalty/tiers';
import type { LoyaltyUser } from '@core/features/loyalty/types';

export interface Goal {
  current: number;
  target: number;
  remaining: number;
  /** From 0 to 1. */
  progress: number;
}

/** A missing or zero threshold is no way to reach a tier. */
export function toGoal(current: number, target: number | null): Goal | undefined {
  if (!target) return undefined;
  const progress = Math.min(1, Math.max(0, current / target));
  return { current, target, remaining: Math.max(0, target - current), progress };
}

export interface NextTier {
  name: string;
  points?: Goal;
  /** In dollars. */
  spend?: Goal;
}

/** Meeting either goal earns the tier. Undefined at the highest one. */
export function getNextTier(member: LoyaltyUser): NextTier | undefined {
  if (!member.nextTierName) return undefined;
  return {
    name: getTierWord(member.nextTierName),
    points: toGoal(member.tierPoints, member.nextTierPointThreshold),
    spend: toGoal(member.tierSpend, member.nextTierSpendThreshold),
  };
}
