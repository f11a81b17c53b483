import type { AdditionalPointsEarnUseCase } from '@core/features/loyalty/types';
import { useEstimatedPointsEarned } from '../travel-checkout/use-estimated-points-earned';

interface Payment {
  cashChargedDollars: number;
  zelkCashApplied: number;
  /** In dollars. */
  pointsValueApplied: number;
}

/** Only a booking that is paid for without points and Zelk Cash earns extra points, by the whole dollar. */
export const computePointsEarningBase = ({ cashChargedDollars, zelkCashApplied, pointsValueApplied }: Payment) => ({
  isEligible: zelkCashApplied <= 0 && pointsValueApplied <= 0,
  dollarAmount: Math.max(0, Math.floor(cashChargedDollars)),
});

/** The extra points that a helicopter or chauffeur booking is estimated to earn. */
export function useTravelPointsEarned({ useCase, ...payment }: Payment & { useCase: AdditionalPointsEarnUseCase }) {
  const base = computePointsEarningBase(payment);
  const skip = !base.isEligible || base.dollarAmount <= 0;
  return { ...useEstimatedPointsEarned({ useCase, dollarAmount: base.dollarAmount, skip }), ...base };
}
