import { getErrorMessage } from '@core/services/errors/error-checks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showInfoBanner } from '@kit/toasts/banners';
import { useErrorMessages } from '@travel/errors/content-messages';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import type { FlightRecommendation, HotelRecommendation } from '@travel/trips/recommendations';
import { getFlightRecDetails, getHotelRecDetails } from '@travel/trips/recommendations-details';
import { tripsApi } from '@travel/trips/requests';
import type { ItineraryItem } from '@travel/trips/types';
import { useState } from 'react';

export const getFlightPrice = ({ offerDetails }: FlightRecommendation) => getFlightRecDetails(offerDetails).costCash;

export function getHotelPrice({ quoteDetails: { hotelDetails, stayDetails } }: HotelRecommendation) {
  const [room] = hotelDetails.rooms ?? [];
  const { checkInDate, checkOutDate } = stayDetails;
  return getHotelRecDetails(hotelDetails, room, room?.rates[0], checkInDate, checkOutDate).totalCost;
}

function announcePriceChange(former: string, current: string) {
  if (former && current && former !== current)
    showInfoBanner(`The price is now ${current}`, `It was ${former} when your advisor saved it.`);
}

/** Takes an accepted flight or hotel to its checkout, at the current price. */
export function useBooking(tripId: string) {
  const [refreshSavedItem] = tripsApi.useLazyRefreshSavedItemQuery();
  const { navigateTo } = useZelkNavigation();
  const { handleError } = useErrorHandler();
  // A price can fail for a reason of the trip, the airline or the hotel.
  const { getErrorMessageForCode } = useErrorMessages();
  const [openingItemId, setOpeningItemId] = useState<string>();

  async function open({ flightRecommendation, hotelRecommendation }: ItineraryItem) {
    const savedItemId = (flightRecommendation ?? hotelRecommendation)?.id;
    if (!savedItemId) return;
    const fresh = await refreshSavedItem({ tripId, savedItemId }).unwrap();
    if (flightRecommendation && fresh.flightRecommendation) {
      announcePriceChange(getFlightPrice(flightRecommendation), getFlightPrice(fresh.flightRecommendation));
      navigateTo('FlightCheckout', { initialCheckoutOfferId: fresh.flightRecommendation.offerDetails.id, tripId });
    }
    const rate = fresh.hotelRecommendation?.quoteDetails.hotelDetails.rooms?.[0]?.rates[0];
    if (hotelRecommendation && fresh.hotelRecommendation && rate) {
      announcePriceChange(getHotelPrice(hotelRecommendation), getHotelPrice(fresh.hotelRecommendation));
      navigateTo('HotelCheckout', { rateId: rate.id, originalRate: rate, tripId });
    }
  }

  return {
    openingItemId,
    /** Returns whether the checkout has opened. */
    async book(item: ItineraryItem): Promise<boolean> {
      if (openingItemId) return false;
      setOpeningItemId(item.id);
      try {
        await open(item);
        return true;
      } catch (error) {
        handleError({
          error,
          trackingCode: TravelTrackingEvents.TRIP_ERROR,
          trackingScreen: TravelTrackingScreens.TRIP,
          errorMessage:
            getErrorMessageForCode(error)?.body ??
            getErrorMessage(error, 'We couldn’t get a current price. Please try again.'),
        });
        return false;
      } finally {
        setOpeningItemId(undefined);
      }
    },
  };
}
