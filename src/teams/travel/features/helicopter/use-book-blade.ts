import { useAppDispatch } from '@core/features/store/hooks';
import { isRefusal } from '@core/services/errors/error-checks';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { getOnlyRecord } from '@core/services/submission/find-by-key';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmission } from '@core/services/submission/use-submission';
import { formatAmount } from '@travel/amounts';
import { getUpgradesTotal } from '@travel/blade/fares';
import type { BladeBookingDetails, BladeBookingRequest, BladeFlightQuote } from '@travel/blade/types';
import { forgetChoices } from '@travel/bookings/choices';
import { judgeBooking } from '@travel/bookings/status';
import { CheckoutBookingTypes } from '@travel/bookings/types';
import { TravelApiPattern } from '@travel/errors/codes';
import { travelErrorMessages } from '@travel/texts/errors';
import { useTravelErrorText } from '../travel-checkout/use-booking-refusal';
import { bladeApi, refreshAfterBladePayment, refreshBladeFlights } from './requests';
import { bladeBooked, bladeSent } from './state';

/** Leads back to the list, as it is now. */
export function useChooseAnotherFlight() {
  const dispatch = useAppDispatch();
  const goBack = useNavigationGoBack();
  return () => {
    dispatch(refreshBladeFlights());
    goBack();
  };
}

/** Finds out what became of a booking whose answer was lost. */
export function useBladeBookingLookUp(): LookUpOptions<BladeBookingDetails> {
  const dispatch = useAppDispatch();
  return {
    name: 'blade-booking',
    readAnswer: ({ bladeOrderId, status }) => judgeBooking(bladeOrderId, status),
    async lookUp({ idempotencyKey }) {
      const request = bladeApi.endpoints.findBladeBooking.initiate(idempotencyKey, {
        forceRefetch: true,
        subscribe: false,
      });
      return getOnlyRecord(await dispatch(request).unwrap());
    },
    onAccepted(booking) {
      dispatch(bladeBooked());
      dispatch(forgetChoices(CheckoutBookingTypes.BLADE));
      dispatch(refreshAfterBladePayment());
      if (!booking) return;
      // The confirmation shows this answer, and what has changed since once it is read again.
      const entry = { endpointName: 'getBladeBooking', arg: booking.bladeOrderId, value: booking } as const;
      dispatch(bladeApi.util.upsertQueryEntries([entry]));
    },
  };
}

export interface BladeOrderContent {
  order: BladeBookingRequest;
  /** What the member read on the review: the price before any credit, the departure, the route and the total. */
  listPrice: number;
  departureDatetime: string;
  title: string;
  totalText: string;
}

/** The price of an order before credits and points, as the flight is sold now. */
export function getListPrice({ product, fareClasses, upgrades }: BladeFlightQuote, order: BladeBookingRequest): number {
  const fare = fareClasses.find(({ id }) => id === order.fareClassId);
  const quantities = Object.fromEntries(order.selectedUpgrades.map(({ upgradeId, quantity }) => [upgradeId, quantity]));
  const seats = (product.pricePerSeat + (fare?.priceIncrementPerSeat ?? 0)) * order.quantity;
  return seats + getUpgradesTotal(upgrades, quantities, order.quantity);
}

interface Options {
  /** Reads points and credits again. */
  recheckPayment: () => Promise<string | undefined>;
}

export function useBookBlade({ recheckPayment }: Options) {
  const dispatch = useAppDispatch();
  const getErrorText = useTravelErrorText(TravelApiPattern.BLADE);

  return useSubmission<BladeOrderContent, BladeBookingDetails>({
    ...useBladeBookingLookUp(),
    resends: 1,
    describe: ({ title, totalText }) => `${title} for ${totalText}`,
    async recheck({ order, listPrice, departureDatetime }) {
      // First, because the quote no longer names a free flight that was used elsewhere.
      const paymentMessage = await recheckPayment();
      if (paymentMessage) return paymentMessage;
      const { publishedFareId, quantity } = order;
      const request = bladeApi.endpoints.getBladeFlight.initiate(
        { publishedFareId, passengers: quantity },
        { forceRefetch: true, subscribe: false },
      );
      const { data: quote, error } = await dispatch(request);
      // After a failure `data` still holds the earlier quote.
      if (error || !quote) {
        // Without a refusal of the service the flight may still be there.
        if (!isRefusal(error)) throw error;
        return getErrorText(error);
      }
      if (!quote.fareClasses.some(({ id }) => id === order.fareClassId)) return travelErrorMessages.EXPIRED_RATE;
      if (Date.parse(quote.product.departureDatetime) !== Date.parse(departureDatetime)) {
        return 'This flight has moved to another time. Please review it.';
      }
      const current = getListPrice(quote, order);
      if (Math.abs(current - listPrice) < 0.005) return undefined;
      return `The price changed from ${formatAmount(listPrice)} to ${formatAmount(current)}. Please review the new total.`;
    },
    send({ order }, { headers }) {
      dispatch(bladeSent(order.publishedFareId));
      return dispatch(bladeApi.endpoints.createBladeBooking.initiate({ order, headers }, { track: false })).unwrap();
    },
  });
}
