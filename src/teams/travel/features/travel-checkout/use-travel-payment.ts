import { usePointsRedemption } from '@core/features/points-to-cash/use-points-redemption';
import { asDollars, type DollarAmount } from '@core/services/format/money';
import type { CheckoutBookingTypes } from '@travel/bookings/types';
import { getCashDue } from '@travel/hotels/payments';
import { useEffect, useEffectEvent } from 'react';
import { describeMissingCredit, getConversionUseCase, sumCredits, useTravelCheckoutOrderTotal } from './rules';
import { useTravelCreditsContext } from './TravelCreditsProvider';
import type { TravelCredit } from './types';
import { usePointsBounds } from './use-points-limits';

interface Order {
  bookingType: CheckoutBookingTypes;
  /** What credits, points and a card pay together, in US dollars. */
  payable: DollarAmount;
  /** What each credit pays of the order, as `calculateAdjustedCreditAmounts` works it out. */
  credits: TravelCredit[];
}

/** How a travel checkout is paid: what points and the card have left to pay, and the check at the press. */
export function useTravelPayment({ bookingType, payable, credits }: Order) {
  const { isLoading, refetch, enabledPoints, enabledPointsInDollars, setEnabledPoints } = useTravelCreditsContext();
  const creditsApplied = sumCredits(credits);
  const afterCredits = getCashDue({ total: payable, credits: creditsApplied, isPostPaid: false });
  const { areFitting, areUnpriced } = usePointsBounds({ bookingType, total: afterCredits });
  const points = usePointsRedemption(enabledPoints, getConversionUseCase(bookingType));
  const totalText = useTravelCheckoutOrderTotal({
    totalCashAmount: payable,
    pointsToApply: enabledPoints,
    pointsAppliedDollarValue: enabledPointsInDollars,
    travelCreditsDiscount: creditsApplied,
  });

  // A recheck may find that the points are worth something else by now.
  const updateValue = useEffectEvent((dollars: number) => {
    if (dollars !== enabledPointsInDollars) setEnabledPoints(enabledPoints, asDollars(dollars));
  });
  useEffect(() => {
    if (points.dollars !== undefined) updateValue(points.dollars);
  }, [points.dollars]);

  const isSettled = !isLoading && areFitting;
  return {
    creditsApplied,
    /** What points can pay. */
    afterCredits,
    /** What the card is charged. */
    due: getCashDue({ total: afterCredits, pointsValue: enabledPointsInDollars, isPostPaid: false }),
    totalText,
    /** The amounts on the screen are final, so the member can agree to them. */
    isSettled,
    isSettling: !isSettled && !areUnpriced,
    /** Why the amounts can't be settled, for the button. */
    offReason: areUnpriced ? 'We couldn’t price your points. Try again under “Use points”.' : undefined,
    /** For the `recheck` of a submission. The screen's own queries are read again, so it shows what is left. */
    async recheck(): Promise<string | undefined> {
      if (creditsApplied > 0) {
        const fresh = await refetch().unwrap();
        const message = describeMissingCredit(credits, fresh.credits);
        if (message) return message;
      }
      return enabledPoints > 0 ? points.recheck({ points: enabledPoints, dollars: enabledPointsInDollars }) : undefined;
    },
  };
}
