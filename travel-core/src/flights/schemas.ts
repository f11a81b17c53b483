import * as s from '@core/services/network/schema';
import type { FlightCarrier, FlightPlace, Segment, Slice } from './types';

const placeSchema = s.object<FlightPlace>({ iataCode: s.string });

const segmentSchema = s.object<Segment>({
  origin: placeSchema,
  destination: placeSchema,
  departingAt: s.dateString,
  arrivingAt: s.dateString,
  marketingCarrier: s.object<FlightCarrier>({ name: s.string, iataCode: s.string }),
  marketingCarrierFlightNumber: s.string,
});

/** A journey without one of its flights would be a wrong one, so a bad flight costs them all. */
export const slicesSchema = s.array(
  s.object<Slice>({ id: s.string, origin: placeSchema, destination: placeSchema, segments: s.array(segmentSchema) }),
);
