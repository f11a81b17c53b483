import type { FlightService, Slice } from '../flights/types';
import { passengerTypeLabelMap } from './passenger-texts';
import type { BookingPassenger } from './types';

/** What a traveler's card shows: labels with their values, in order. */
export type TravelerDetailsRecord = Record<string, string>;

const SEAT = /^seat_(\d+)_(\w+?)_(.+)$/;

const getSeats = (passengerId: string, services: FlightService[]) =>
  services.flatMap(({ id }) => {
    const [, segment, seat, owner] = SEAT.exec(id) ?? [];
    return seat && owner === passengerId ? [{ segment: Number(segment), seat }] : [];
  });

/** A booked passenger with their seats, in flying order, and added bags. Travel document numbers stay out. */
export function getPassengerTravelerDetails(
  { id, type, givenName, middleName, familyName }: BookingPassenger,
  slices: Slice[] | null,
  services: FlightService[] | null,
): TravelerDetailsRecord {
  const segments = slices?.flatMap((slice) => slice.segments) ?? [];
  const seats = getSeats(id, services ?? []).sort((a, b) => a.segment - b.segment);
  const bags = services?.find((service) => service.id === `bag_${id}`)?.quantity ?? 0;
  return {
    [passengerTypeLabelMap[type] ?? 'Passenger']: [givenName, middleName, familyName].filter(Boolean).join(' '),
    ...(seats.length > 0 && {
      Seats: seats
        .map(({ segment, seat }) =>
          [seat, segments.length > 1 && segments[segment]?.origin.iataCode].filter(Boolean).join(' from '),
        )
        .join(', '),
    }),
    ...(bags > 0 && { 'Added bags': String(bags) }),
  };
}
