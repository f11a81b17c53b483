import type { RootState } from '@core/features/store/slices';
import { useContactDetails } from '@core/features/user/use-contact-details';
import { useUser } from '@core/features/user/use-user';
import type { HotelGuest } from '@travel/hotels/types';
import { toTravelerName } from '@travel/travelers/names';
import { useSelector } from 'react-redux';
import { useGetHotelBookingQuery } from '../hotel-booking/requests';
import { selectGuests } from './state';

export interface GuestsOf {
  hotelId: string;
  /** Of the booked stay that is being changed. */
  oldQuoteId?: string;
}

/** Who is typed for one hotel is nobody's guest at another, or in a stay that is already booked. */
export const getStayId = ({ hotelId, oldQuoteId }: GuestsOf) => oldQuoteId ?? hotelId;

/** Who stays in each room: as typed, else as in the booking that is being changed, else the member. */
export function useGuests({ hotelId, oldQuoteId }: GuestsOf) {
  const entered = useSelector((state: RootState) => selectGuests(state, getStayId({ hotelId, oldQuoteId })));
  const { firstName, lastName } = useUser();
  const contact = useContactDetails();
  const { currentData: old } = useGetHotelBookingQuery({ id: oldQuoteId ?? '' }, { skip: !oldQuoteId });
  const booked = old?.mainGuest ? [old.mainGuest, ...(old.additionalGuests ?? [])] : [];

  function findGuest(index: number): HotelGuest | undefined {
    const known = entered[index] ?? booked[index];
    const isLoading = oldQuoteId !== undefined && !old;
    if (known || index > 0 || isLoading) return known;
    return { firstName, lastName, ...contact };
  }

  /** Without the curly apostrophes and trailing blanks of phone keyboards, as on every other booking. */
  return function getGuest(index: number): HotelGuest | undefined {
    const guest = findGuest(index);
    return guest && { ...guest, firstName: toTravelerName(guest.firstName), lastName: toTravelerName(guest.lastName) };
  };
}

/** Every room needs a name, and the property has to reach the main guest. */
export const isGuestComplete = (guest: HotelGuest | undefined, index: number): guest is HotelGuest =>
  Boolean(guest?.firstName && guest.lastName && (index > 0 || (guest.email && guest.phoneNumber)));
