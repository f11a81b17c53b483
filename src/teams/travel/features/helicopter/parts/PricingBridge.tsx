import { roundTo } from '@core/services/format/decimals';
import { asDollars, type DollarAmount, type Dollars, type Points } from '@core/services/format/money';
import { TravelCreditType } from '@travel/bookings/types';
import { useEffect } from 'react';
import { getCreditKey } from '../../travel-checkout/rules';
import { useTravelCreditsContext } from '../../travel-checkout/TravelCreditsProvider';
import type { TravelCredit } from '../../travel-checkout/types';

interface Due {
  totalDue: DollarAmount;
  /** Free flights pay for new seats only. */
  freeFlightIds?: string[];
}

/** The member's balance for helicopter flights. */
export const findBladeCredit = (credits: TravelCredit[], freeFlightIds: string[] = []) =>
  credits.find(
    ({ type, creditInstanceId = '' }) =>
      type === TravelCreditType.BLADE_CREDIT && !freeFlightIds.includes(creditInstanceId),
  );

/** How the member's BLADE credit and points cover what a change costs. No other credit takes part. */
export function useBladeModificationPricing({ totalDue, freeFlightIds = [] }: Due) {
  const { enabledPoints, enabledPointsInDollars, credits, enabledCreditsMap } = useTravelCreditsContext();
  const credit = findBladeCredit(credits, freeFlightIds);
  const amount = credit && enabledCreditsMap[getCreditKey(credit)] ? (credit.amount ?? 0) : 0;
  const cappedBladeCreditAmount = asDollars(Math.min(amount, totalDue));
  const remainder = roundTo(Math.max(0, totalDue - cappedBladeCreditAmount), 2);
  return {
    enabledPoints,
    cappedBladeCreditAmount,
    pointsFullyCoverPurchase: enabledPoints > 0 && Number(enabledPointsInDollars) >= remainder,
    creditsFullyCoverPurchase: cappedBladeCreditAmount >= totalDue,
  };
}

export interface BladeModificationPricingState {
  points: Points;
  pointsInDollars: Dollars;
  bladeCreditAmount: Dollars;
  pointsFullyCoverPurchase: boolean;
  creditsFullyCoverPurchase: boolean;
}

interface Props extends Due {
  onStateChange: (state: BladeModificationPricingState) => void;
}

/** Reports the pricing to a screen that holds the credits provider itself. */
export function PricingBridge({ onStateChange, ...order }: Props) {
  const { enabledPointsInDollars } = useTravelCreditsContext();
  const pricing = useBladeModificationPricing(order);
  const { enabledPoints: points, cappedBladeCreditAmount: bladeCreditAmount } = pricing;
  const { pointsFullyCoverPurchase, creditsFullyCoverPurchase } = pricing;
  const pointsInDollars = asDollars(Number(enabledPointsInDollars));
  useEffect(() => {
    onStateChange({ points, pointsInDollars, bladeCreditAmount, pointsFullyCoverPurchase, creditsFullyCoverPurchase });
  }, [points, pointsInDollars, bladeCreditAmount, pointsFullyCoverPurchase, creditsFullyCoverPurchase, onStateChange]);
  return null;
}
