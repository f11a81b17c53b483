import { useUser } from '@core/features/user/use-user';
import type { HotelGuest } from '@travel/hotels/types';
import { useSelector } from 'react-redux';
import { useGetHotelBookingQuery } from '../hotel-booking/requests';
import { selectGuests } from './state';

/** Who stays in each room: as typed, else as in the booking that is being changed, else the member. */
export function useGuests(oldQuoteId?: string) {
  const entered = useSelector(selectGuests);
  const member = useUser();
  const { currentData: old } = useGetHotelBookingQuery({ id: oldQuoteId ?? '' }, { skip: !oldQuoteId });
  const booked = old?.mainGuest ? [old.mainGuest, ...(old.additionalGuests ?? [])] : [];

  return function getGuest(index: number): HotelGuest | undefined {
    const known = entered[index] ?? booked[index];
    if (known || index > 0) return known;
    const { firstName, lastName, email, phoneNumber } = member;
    return { firstName, lastName, email, phoneNumber };
  };
}

/** Every room needs a name, and the property has to reach the main guest. */
export const isGuestComplete = (guest: HotelGuest | undefined, index: number): guest is HotelGuest =>
  Boolean(guest?.firstName && guest.lastName && (index > 0 || (guest.email && guest.phoneNumber)));
