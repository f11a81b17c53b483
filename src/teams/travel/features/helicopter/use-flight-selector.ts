import { isInactiveBookingStatus } from '@travel/bookings/status';
import { type BookedFlight, useGetFlightBookingsQuery } from '@travel/flights/booking-requests';
import type { Slice } from '@travel/flights/types';
import { parseFlightNumber } from '@travel/itinerary/flight-number';
import { isFlightBookingInPast } from '@travel/trips/bookings';
import { useState } from 'react';

export const SheetView = {
  /** The member's upcoming flights to pick from. */
  SELECTION: 'SELECTION',
  FREE_FORM_INPUT: 'FREE_FORM_INPUT',
} as const;
export type SheetView = (typeof SheetView)[keyof typeof SheetView];

/** The state of a sheet that picks or takes an airline flight. */
export function useFlightSelector({ initialValue = '' }: { initialValue?: string } = {}) {
  const [sheetView, setSheetView] = useState<SheetView>(SheetView.SELECTION);
  const [flightNumber, setFlightNumber] = useState(initialValue);
  const parsed = parseFlightNumber(flightNumber);
  return {
    sheetView,
    flightNumber,
    parsedAirline: parsed?.airline,
    parsedFlightNumber: parsed?.flightNumber,
    isFlightNumberValid: parsed !== undefined,
    onFlightNumberChange: setFlightNumber,
    openFreeFormInput: () => setSheetView(SheetView.FREE_FORM_INPUT),
    goToSelection: () => setSheetView(SheetView.SELECTION),
    reset: (value = initialValue) => setFlightNumber(value),
  };
}

export interface UpcomingFlight {
  /** "UA 123". After a change of planes on the way to the airport, that of the flight that lands there. */
  flightNumber: string;
  slice: Slice;
}

/** Both directions of every upcoming booking that touches the airport. One without its airline's code can't be sent. */
export const getFlightsAt = (bookings: BookedFlight[], airportCode: string): UpcomingFlight[] =>
  bookings
    .filter((booking) => !isInactiveBookingStatus(booking.status) && !isFlightBookingInPast(booking.slices))
    .map(({ slices }) => slices ?? [])
    .filter((slices) =>
      slices.some(({ origin, destination }) => [origin.iataCode, destination.iataCode].includes(airportCode)),
    )
    .flat()
    .flatMap((slice) => {
      const flight = slice.destination.iataCode === airportCode ? slice.segments.at(-1) : slice.segments[0];
      if (!flight) return [];
      const { marketingCarrier, marketingCarrierFlightNumber = '' } = flight;
      const flightNumber = `${marketingCarrier?.iataCode ?? ''} ${marketingCarrierFlightNumber}`;
      return parseFlightNumber(flightNumber) ? { flightNumber, slice } : [];
    });

export function useUpcomingFlights({ airportCode }: { airportCode: string }) {
  const { currentData = [], isError, error, isFetching, refetch } = useGetFlightBookingsQuery();
  return { isError, error, isFetching, refetch, flights: getFlightsAt(currentData, airportCode) };
}
