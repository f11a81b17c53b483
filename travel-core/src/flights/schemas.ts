import * as s from '@core/services/network/schema';
import { isInDollars, type TravelAmount } from '../amounts';
import type { BookingListSlice } from './booking-list';
import type { FlightPlace, Segment, Slice } from './types';

/** A number or its text. An unreadable price must not pass for a free flight. */
export const amountSchema = s.custom<TravelAmount>(
  'an amount',
  (value) => String(value ?? '').trim() !== '' && Number.isFinite(Number(value)),
);

interface Extra {
  totalAmount?: TravelAmount;
  totalCurrency?: string;
}

/** The seats or bags that can be added to an order, which is paid in US dollars. One without a price isn't free. */
export const extrasSchema =
  <T extends Extra>(): s.Schema<T[] | undefined> =>
  (value, path) =>
    s
      .optional(s.array(s.object<T>({})))(value, path)
      ?.filter(({ totalAmount, totalCurrency }) => totalAmount !== undefined && isInDollars(totalCurrency));

const codeSchema = s.object<FlightPlace>({ iataCode: s.string });

/** Screens name a flight by its cities, so a place without one goes by its airport. */
const placeSchema: s.Schema<FlightPlace> = (value, path) => {
  const place = codeSchema(value, path);
  return { ...place, cityName: place.cityName || place.name || place.iataCode };
};

const segmentSchema = s.object<Segment>({
  origin: placeSchema,
  destination: placeSchema,
  departingAt: s.dateString,
  arrivingAt: s.dispensable(s.dateString),
});

/** A journey without one of its flights would be a wrong one, so a bad flight costs them all. */
export const slicesSchema = s.array(
  s.object<Slice>({ origin: placeSchema, destination: placeSchema, segments: s.array(segmentSchema) }),
);

/** Those of a flight in a list of bookings or on a trip. */
export const bookedSlicesSchema = s.array(
  s.object<BookingListSlice>({
    segments: s.array(
      s.object({ departureTime: s.dispensable(s.dateString), arrivalTime: s.dispensable(s.dateString) }),
    ) as never,
  }),
);
