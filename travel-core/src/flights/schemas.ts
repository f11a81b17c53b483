import * as s from '@core/services/network/schema';
import type { FlightPlace, Segment, Slice } from './types';

const placeSchema = s.object<FlightPlace>({ iataCode: s.string });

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
