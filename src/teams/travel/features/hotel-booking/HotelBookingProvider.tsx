/*
 * Loads one booked stay and shares it, together with the state of its query, through a context.
 * What the query returns is fed back into it: whether the booking is pending sets the polling
 * interval of the next render. Readers take both from the hook, which throws outside the provider.
 */
import type { QueryResult } from '@kit/screen/QueryView';
import { isInactiveBookingStatus, isPendingBooking } from '@travel/bookings/status';
import type { HotelBookingRecord } from '@travel/hotels/types';
import { createContext, type ReactNode, use, useState } from 'react';
import { KEEPS_UP } from '../travel-checkout/parts/BookingView';
import { useGrowingWait } from '../travel-checkout/use-growing-wait';
import { useReturnedRewards } from '../travel-checkout/use-returned-rewards';
import { useGetHotelBookingQuery } from './requests';

interface HotelBookingValue {
  booking?: HotelBookingRecord;
  query: QueryResult<HotelBookingRecord>;
}

/**
 * Null stands for a missing provider. A booking that hasn’t loaded yet still has a value here,
 * with an undefined `booking`.
 */
const HotelBookingContext = createContext<HotelBookingValue | null>(null);

interface Props {
  /** The booking's quote id. */
  bookingId: string;
  /** The booking loads once this is false. */
  skip?: boolean;
  children: ReactNode;
}

/** Loads one booked stay, and follows it until the property has confirmed it. */
export function HotelBookingProvider({ bookingId, skip = true, children }: Props) {
  // Kept in state because the interval has to be known before the query that decides it is called.
  const [isPending, setIsPending] = useState(false);
  const pollingInterval = useGrowingWait(isPending);
  const query = useGetHotelBookingQuery({ id: bookingId }, { ...KEEPS_UP, skip, pollingInterval });
  const booking = query.currentData;
  const isNowPending = booking !== undefined && isPendingBooking(booking);
  // Setting state while rendering makes React run this component again before its children. The
  // comparison ends that; without it, the renders would never settle.
  if (isNowPending !== isPending) setIsPending(isNowPending);
  useReturnedRewards(isInactiveBookingStatus(booking?.status));
  return <HotelBookingContext value={{ booking, query }}>{children}</HotelBookingContext>;
}

export function useHotelBookingContext(): HotelBookingValue {
  const value = use(HotelBookingContext);
  if (!value) throw new Error('useHotelBookingContext must be used within a HotelBookingProvider');
  return value;
}
