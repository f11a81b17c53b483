/*
 * Decides what happens when a member picks a hotel rate. The returned callback checks expiry
 * first, then sign-in, and goes to checkout with the rate, the trip and any booking being changed
 * when both checks pass. An expired rate ends the call after a toast, a tracking event and a
 * refresh of the hotel.
 */
import { useAuth } from '@core/features/auth/selectors';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { showToast } from '@kit/toasts/show-toast';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { isRateExpired } from '@travel/hotels/rates';
import type { HotelRate } from '@travel/hotels/types';
import { travelErrorMessages } from '@travel/texts/errors';
import { useDispatch } from 'react-redux';
import { refreshHotel } from '../hotel-search/requests';

interface RateChoice {
  hotelId: string;
  tripId?: string;
  /** The booking that is being changed. */
  oldQuoteId?: string;
}

/** Takes a rate to checkout. An expired one is replaced by fresh rates; a guest signs in and comes back to the hotel. */
export function useRateChoice({ hotelId, tripId, oldQuoteId }: RateChoice) {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const dispatch = useDispatch();

  return (rate: HotelRate) => {
    // Expiry comes before the sign-in check, so a guest isn't sent to sign in for a rate that can
    // no longer be booked.
    if (isRateExpired(rate.expiresAt)) {
      showToast({ animationType: 'BOTTOM', type: 'negative', title: travelErrorMessages.RATE_EXPIRED });
      void trackEvent(ZelkEventType.ERROR, {
        code: TravelTrackingEvents.HOTEL_RATE_EXPIRED,
        metadata: {
          screen: oldQuoteId ? TravelTrackingScreens.HOTEL_CHANGE_CHECKOUT : TravelTrackingScreens.HOTEL_DRILL_IN,
          hotelId,
        },
      });
      dispatch(refreshHotel(hotelId));
      return;
    }
    if (!isAuthenticated) return askToSignIn();
    // The whole rate travels along with its id, so checkout has the offer as the member saw it.
    navigateTo('HotelCheckout', { rateId: rate.id, originalRate: rate, tripId, oldQuoteId });
  };
}
