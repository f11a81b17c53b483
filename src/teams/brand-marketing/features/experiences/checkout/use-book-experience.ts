/*
 * Submits a booking after comparing what the member saw with fresh data. `useSubmission` receives
 * the look-up for this experience, the `recheck`, a description and the `send` function. `recheck`
 * goes from existence to time, price and finally the means of payment; it returns a message at the
 * first difference and undefined when nothing stands in the way.
 */
import { experiencesApi } from '@core/features/experiences/requests';
import type { ExperienceBooking, ExperienceBookingRequest } from '@core/features/experiences/types';
import { loyaltyUserApi } from '@core/features/loyalty/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { isZelkCashLeft } from '@core/features/zelk-cash/recheck';
import type { ZelkCashQuestion } from '@core/features/zelk-cash/types';
import { isNotFound } from '@core/services/errors/error-checks';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useSubmission } from '@core/services/submission/use-submission';
import { useBookingLookUp } from '../booking-submission';
import { findOccurrence, getCheckoutTotals } from '../rules';

/**
 * Goes past the cached answer, since a comparison with the data already on screen would find no
 * change, and leaves no cache subscription behind.
 */
const FRESH = { forceRefetch: true, subscribe: false } as const;

interface BookingContent {
  request: ExperienceBookingRequest;
  title: string;
  /** As the member saw it. */
  startsAt?: string;
  /** How much Zelk Cash can be used. Left out when none is. */
  cashQuestion?: ZelkCashQuestion;
}

/**
 * Gives the full price, before Zelk Cash is taken off. A booking without a payment is described by
 * its title alone.
 */
function describe({ request: { payment, totalCostCents, totalCostPoints }, title }: BookingContent) {
  if (!payment) return title;
  const isInPoints = payment.paymentType === 'POINTS';
  const price = isInPoints ? `${formatNumber(totalCostPoints)} points` : formatCents(totalCostCents);
  return `${title}, ${price}`;
}

/** Books and charges once, also when the response is lost or the button is pressed twice. */
export function useBookExperience(experienceId: string) {
  const dispatch = useAppDispatch();

  /** Whether the spots are still there is left to the service, whose refusal has a sheet of its own. */
  async function recheck({ request, startsAt, cashQuestion }: BookingContent): Promise<string | undefined> {
    const { totalCostCents, totalCostPoints, payment } = request;
    const read = experiencesApi.endpoints.getExperience.initiate({ experienceId, isAuthenticated: true }, FRESH);
    // Not unwrapped, so the error comes back as a value and a missing experience can get its own
    // message before other failures are thrown.
    const { data: experience, error } = await dispatch(read);
    if (isNotFound(error)) return 'This experience is no longer offered.';
    if (error || !experience) throw error;
    const occurrence = findOccurrence(experience, request.ticketOptionId);
    // Compared only when both times are known. An occurrence that is gone passes here and is left
    // to the service.
    if (startsAt && occurrence && occurrence.startsAt !== startsAt) {
      return 'This experience has moved to another time. Check it before you book.';
    }
    const totals = getCheckoutTotals(experience, request);
    // Both prices must match, whichever one pays: 8000 cents on screen against 8500 now returns
    // the message. If no totals can be worked out, the comparison is skipped.
    if (totals && (totals.totalCostCents !== totalCostCents || totals.totalCostPoints !== totalCostPoints)) {
      return 'The price has changed. Check the new total before you book.';
    }
    if (payment?.paymentType === 'POINTS') {
      const user = await dispatch(loyaltyUserApi.endpoints.loyaltyUser.initiate(undefined, FRESH)).unwrap();
      return user.availablePoints < totalCostPoints ? 'You no longer have enough points for this booking.' : undefined;
    }
    // Free bookings and card payments without Zelk Cash are done here. Otherwise the amount
    // promised in the request must still be there.
    if (!payment?.zelkCash.isEnabled || !cashQuestion) return undefined;
    return (await isZelkCashLeft(dispatch, cashQuestion, payment.zelkCash.amount))
      ? undefined
      : 'Your Zelk Cash has changed. Check the new total before you book.';
  }

  return useSubmission<BookingContent, ExperienceBooking | undefined>({
    ...useBookingLookUp(experienceId),
    recheck,
    describe,
    resends: 1,
    // `unwrap` makes a failed request reject instead of resolving to an object with an error in
    // it. The headers come from the submission and must be passed on with the request.
    send: ({ request }, { headers }) =>
      dispatch(
        experiencesApi.endpoints.bookExperience.initiate({ booking: request, headers }, { track: false }),
      ).unwrap(),
  });
}
