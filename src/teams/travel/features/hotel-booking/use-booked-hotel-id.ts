import { useAuth } from '@core/features/auth/selectors';
import type { HotelBookingRecord } from '@travel/hotels/types';
import { useGetLocationsAutocompleteQuery } from '../hotel-search/requests';

const HOTEL_NOT_FOUND = new Error('The booked hotel was not found');

/** A booking may name its hotel without the id that rooms are searched by. */
export function useBookedHotelId({ hotelId, hotelName, address }: HotelBookingRecord) {
  const { isAuthenticated } = useAuth();
  const search = useGetLocationsAutocompleteQuery(
    { query: hotelName, isAuthenticated },
    { skip: hotelId !== undefined },
  );
  const found = search.currentData?.searchResults?.find(
    ({ hotelSuggestion: hotel }) =>
      hotel?.name === hotelName && (!address?.city || hotel.address?.city?.trim() === address.city.trim()),
  );
  const isMissing = search.currentData !== undefined && !found;
  return {
    hotelId: hotelId ?? found?.hotelSuggestion?.id,
    /** Only while the hotel isn't known: the search may be repeated later, and fail. */
    error: found ? undefined : (search.error ?? (isMissing ? HOTEL_NOT_FOUND : undefined)),
  };
}
