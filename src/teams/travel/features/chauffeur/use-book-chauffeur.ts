import { getBlacklaneVehicleDetails } from '@core/features/rides/ride-types';
import { useAppDispatch } from '@core/features/store/hooks';
import { asDollars, type Cents } from '@core/services/format/money';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import type { LookUpOptions, Verdict } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { formatAmount } from '@travel/amounts';
import { getRideBookingState } from '@travel/blacklane/booking';
import type { BlacklaneBookingDetails, BlacklaneCancellationPolicy } from '@travel/blacklane/types';
import { forgetChoices } from '@travel/bookings/choices';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { readChauffeurError } from '@travel/errors/codes';
import { type ChauffeurOrder, type ChauffeurSearch, chauffeurApi, refreshAfterChauffeurPayment } from './requests';

/** The partner may still be working on a booking that was accepted; the confirmation follows it. */
function judgeRide(booking: BlacklaneBookingDetails): Verdict {
  const state = getRideBookingState(booking);
  if (state === 'canceled') return 'canceled';
  if (state === 'failed') return 'refused';
  return booking.bookingId ? 'accepted' : 'unknown';
}

/** Finds out what became of a booking whose response was lost. */
export function useChauffeurLookUp(): LookUpOptions<BlacklaneBookingDetails> {
  const dispatch = useAppDispatch();
  return {
    name: 'chauffeur-booking',
    readAnswer: judgeRide,
    async lookUp({ idempotencyKey }) {
      const request = chauffeurApi.endpoints.findChauffeurBooking.initiate(idempotencyKey, {
        forceRefetch: true,
        subscribe: false,
      });
      return getOnlyRecord(await dispatch(request).unwrap());
    },
    onAccepted(booking) {
      dispatch(forgetChoices(CheckoutBookingTypes.BLACKLANE));
      dispatch(refreshAfterChauffeurPayment());
      if (!booking) return;
      // The confirmation shows this answer, and what has changed since once it is read again.
      const entry = { endpointName: 'getChauffeurBooking', arg: booking.bookingId, value: booking } as const;
      dispatch(chauffeurApi.util.upsertQueryEntries([entry]));
    },
  };
}

const freeUntilOf = ({ freeUntil }: Partial<BlacklaneCancellationPolicy> = {}) =>
  freeUntil ? Date.parse(freeUntil) : 0;

/** A later end of the free cancellation is no reason to ask again: each search may count it from its own time. */
const isWorse = (now?: BlacklaneCancellationPolicy, seen?: BlacklaneCancellationPolicy) =>
  now !== undefined && (now.type !== seen?.type || freeUntilOf(now) < freeUntilOf(seen));

interface Content {
  order: ChauffeurOrder;
  /** What the member read on the checkout. */
  priceCents: Cents;
  cancellationPolicy?: BlacklaneCancellationPolicy;
  totalText: string;
}

interface Options {
  search: ChauffeurSearch;
  /** Reads points and credits again. */
  recheckPayment: () => Promise<string | undefined>;
}

export function useBookChauffeur({ search, recheckPayment }: Options) {
  const dispatch = useAppDispatch();

  async function recheckRide({ order, priceCents, cancellationPolicy }: Content) {
    const request = chauffeurApi.endpoints.searchChauffeurs.initiate(search, { forceRefetch: true });
    const running = dispatch(request);
    // The subscription keeps the answer, so that the checkout shows the new prices.
    const { vehicleOptions, cancellationPolicy: policyNow } = await running.unwrap().finally(running.unsubscribe);
    const now = vehicleOptions.find(({ id }) => id === order.rideType);
    const { title } = getBlacklaneVehicleDetails(order.rideType);
    if (!now) return `${title} was just taken. Please choose another car.`;
    if (now.priceCents !== priceCents) {
      const toAmount = (cents: Cents) => formatAmount(asDollars(cents / 100), now.currency);
      return `${title} now costs ${toAmount(now.priceCents)} instead of ${toAmount(priceCents)}. Please review the new total.`;
    }
    return isWorse(policyNow, cancellationPolicy)
      ? 'The terms for canceling this ride have changed. Please review them.'
      : undefined;
  }

  return useSubmission<Content, BlacklaneBookingDetails>({
    ...useChauffeurLookUp(),
    resends: 2,
    readError: readChauffeurError,
    describe: ({ order, totalText }) => `${getBlacklaneVehicleDetails(order.rideType).title} for ${totalText}`,
    recheck: async (content) => (await recheckRide(content)) ?? recheckPayment(),
    send({ order }, { headers }) {
      const request = chauffeurApi.endpoints.bookChauffeur.initiate({ order, headers }, { track: false });
      return dispatch(request).unwrap();
    },
  });
}
