import { getPickupDay } from '@travel/blacklane/pickup-time';
import { useGetFlightLookupQuery } from '@travel/itinerary/flight-lookup';
import { parseFlightNumber } from '@travel/itinerary/flight-number';

interface Flight {
  flightNumber?: string | null;
  /** The pickup's instant. */
  departAt?: string;
  pickupTimezone?: string;
}

/** The scheduled flight behind a flight number on the day of the pickup, if there is exactly one. */
export function useFlightLookup({ flightNumber, departAt, pickupTimezone }: Flight) {
  const parsed = flightNumber ? parseFlightNumber(flightNumber) : undefined;
  const departureDate = getPickupDay(departAt, pickupTimezone);
  const isEnabled = parsed !== undefined && departureDate !== undefined;
  const { currentData, isLoading, isFetching, isError } = useGetFlightLookupQuery(
    { airline: parsed?.airline ?? '', flightNumber: parsed?.flightNumber ?? '', departureDate: departureDate ?? '' },
    { skip: !isEnabled },
  );
  const flights = isEnabled && !isError ? (currentData?.flights ?? []) : [];
  const [flight = null] = flights.length === 1 ? flights : [];
  return { flight, isLoading, isFetching };
}
