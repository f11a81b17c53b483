import type { DollarAmount } from '@core/services/format/money';
import type { CheckoutBookingTypes } from '@travel/bookings/types';
import { getCashDue } from '@travel/hotels/payments';
import { describeMissingCredit, sumCredits, useTravelCheckoutOrderTotal } from './rules';
import { useTravelCreditsContext } from './TravelCreditsProvider';
import type { TravelCredit } from './types';
import { useAppliedPoints } from './use-points-limits';

interface Order {
  bookingType: CheckoutBookingTypes;
  /** What credits, points and a card pay together, in US dollars. */
  payable: DollarAmount;
  /** What each credit pays of the order, as `calculateAdjustedCreditAmounts` works it out. */
  credits: TravelCredit[];
}

/** How a travel checkout is paid: what points and the card have left to pay, and the check at the press. */
export function useTravelPayment({ bookingType, payable, credits }: Order) {
  const { isLoading, turnOffUnknownCredits, refetch } = useTravelCreditsContext();
  const creditsApplied = sumCredits(credits);
  const afterCredits = getCashDue({ total: payable, credits: creditsApplied, isPostPaid: false });
  const { points, pointsValue, ...price } = useAppliedPoints({ bookingType, total: afterCredits });
  const totalText = useTravelCheckoutOrderTotal({
    totalCashAmount: payable,
    pointsToApply: points,
    pointsAppliedDollarValue: pointsValue,
    travelCreditsDiscount: creditsApplied,
  });

  function findOffReason(): string | undefined {
    if (turnOffUnknownCredits) return 'We couldn’t check your credits. Try again above, or turn them off.';
    return price.hasPriceError ? 'We couldn’t price your points. Try again under “Use points”.' : undefined;
  }
  const offReason = findOffReason();
  const isSettled = !isLoading && !turnOffUnknownCredits && price.arePriced;
  return {
    creditsApplied,
    /** What points can pay. */
    afterCredits,
    /** What the order takes of the chosen points, and what they pay of it in US dollars. */
    points,
    pointsValue,
    /** What the card is charged. */
    due: getCashDue({ total: afterCredits, pointsValue, isPostPaid: false }),
    totalText,
    /** The amounts on the screen are final, so the member can agree to them. */
    isSettled,
    isSettling: !isSettled && !offReason,
    /** Why the amounts can't be settled, for the button. */
    offReason,
    /** For the `recheck` of a submission. The screen's own queries are read again, so it shows what is left. */
    async recheck(): Promise<string | undefined> {
      if (creditsApplied > 0) {
        const fresh = await refetch().unwrap();
        const message = describeMissingCredit(credits, fresh.credits);
        if (message) return message;
      }
      return price.recheck();
    },
  };
}
