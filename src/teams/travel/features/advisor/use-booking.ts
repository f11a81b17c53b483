import { getErrorMessage } from '@core/services/errors/error-checks';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { countLeftOut } from '@core/services/network/schema';
import { showErrorBanner, showInfoBanner } from '@kit/toasts/banners';
import { useErrorMessages } from '@travel/errors/content-messages';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import type { FlightRecommendation, HotelRecommendation } from '@travel/trips/recommendations';
import { getFlightRecDetails, getHotelRecDetails } from '@travel/trips/recommendations-details';
import { getItineraryItemRecommendationState } from '@travel/trips/recommendations-groups';
import { tripsApi, useGetTripsQuery } from '@travel/trips/requests';
import { findTrip } from '@travel/trips/rules';
import { type ItineraryItem, RecommendationReviewState } from '@travel/trips/types';
import { useState } from 'react';

export const getFlightPrice = ({ offerDetails }: FlightRecommendation) => getFlightRecDetails(offerDetails).costCash;

export function getHotelPrice({ quoteDetails: { hotelDetails, stayDetails } }: HotelRecommendation) {
  const [room] = hotelDetails.rooms ?? [];
  const { checkInDate, checkOutDate } = stayDetails;
  return getHotelRecDetails(hotelDetails, room, room?.rates[0], checkInDate, checkOutDate).totalCost;
}

function announcePriceChange(former: string, current: string) {
  if (former && current && former !== current)
    showInfoBanner(`The price is now ${current}`, `It was ${former} before.`);
}

/** Takes an accepted flight or hotel to its checkout, at the current price. */
export function useBooking(tripId: string) {
  const [refreshSavedItem] = tripsApi.useLazyRefreshSavedItemQuery();
  const { refetch } = useGetTripsQuery();
  const { navigation, navigateTo } = useZelkNavigation();
  const { handleError } = useErrorHandler();
  // A price can fail for a reason of the trip, the airline or the hotel.
  const { getErrorMessageForCode } = useErrorMessages();
  const [openingItemId, setOpeningItemId] = useState<string>();

  /** The member may have booked or declined it on another device. */
  async function isStillAccepted(itemId: string): Promise<boolean> {
    const leftOut = countLeftOut();
    const { data, isSuccess } = await refetch();
    // What can't be read isn't gone.
    if (!isSuccess || countLeftOut() > leftOut) return true;
    const item = findTrip(data.trips, tripId)?.itinerary?.items?.find(({ id }) => id === itemId);
    return item !== undefined && getItineraryItemRecommendationState(item) === RecommendationReviewState.USER_ACCEPTED;
  }

  function openFlight(saved: FlightRecommendation, current: FlightRecommendation) {
    announcePriceChange(getFlightPrice(saved), getFlightPrice(current));
    navigateTo('FlightCheckout', { initialCheckoutOfferId: current.offerDetails.id, tripId });
    return true;
  }

  function openHotel(saved: HotelRecommendation, current: HotelRecommendation) {
    const rate = current.quoteDetails.hotelDetails.rooms?.[0]?.rates[0];
    if (!rate) {
      showErrorBanner('This room is gone', 'Ask your advisor for another one.');
      return false;
    }
    announcePriceChange(getHotelPrice(saved), getHotelPrice(current));
    navigateTo('HotelCheckout', { rateId: rate.id, originalRate: rate, tripId });
    return true;
  }

  return {
    openingItemId,
    /** Returns whether the checkout has opened. */
    async book({ id, flightRecommendation, hotelRecommendation }: ItineraryItem): Promise<boolean> {
      const savedItemId = (flightRecommendation ?? hotelRecommendation)?.id;
      if (openingItemId || !savedItemId) return false;
      setOpeningItemId(id);
      try {
        // An answer without the record means that it stays as it was saved.
        const [answer, isAccepted] = await Promise.all([
          refreshSavedItem({ tripId, savedItemId }).unwrap(),
          isStillAccepted(id),
        ]);
        // A member who went back meanwhile stays where they are.
        if (!navigation.isFocused()) return false;
        if (!isAccepted) {
          showErrorBanner('Your proposal has changed', 'You may have booked or declined this on another device.');
          return false;
        }
        if (flightRecommendation)
          return openFlight(flightRecommendation, answer.flightRecommendation ?? flightRecommendation);
        return hotelRecommendation
          ? openHotel(hotelRecommendation, answer.hotelRecommendation ?? hotelRecommendation)
          : false;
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
