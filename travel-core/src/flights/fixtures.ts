/** Flight records for tests. */
import type { FlightCarrier, FlightOffer, FlightPlace, Segment, Slice } from './types';

const PLACES: Record<string, [city: string, timeZone: string]> = {
  JFK: ['New York', 'America/New_York'],
  ORD: ['Chicago', 'America/Chicago'],
  LAX: ['Los Angeles', 'America/Los_Angeles'],
  HND: ['Tokyo', 'Asia/Tokyo'],
};

export const place = (iataCode: string): FlightPlace => ({
  id: `arp_${iataCode}`,
  iataCode,
  name: `${iataCode} Airport`,
  cityName: PLACES[iataCode]?.[0] ?? `${iataCode} City`,
  timeZone: PLACES[iataCode]?.[1],
  iataCountryCode: 'US',
});

export const carrier = (iataCode: string): FlightCarrier => ({
  iataCode,
  name: `${iataCode} Air`,
  logoSymbolUrl: `${iataCode}.svg`,
});

/** The route is written as "JFK-LAX". */
export function segment(route: string, overrides: Partial<Segment> = {}): Segment {
  const [origin = '', destination = ''] = route.split('-');
  return {
    id: `seg_${route}`,
    origin: place(origin),
    destination: place(destination),
    departingAt: '2026-03-05T09:05:00',
    arrivingAt: '2026-03-05T12:30:00',
    duration: 'PT6H25M',
    marketingCarrier: carrier('DL'),
    operatingCarrier: carrier('DL'),
    marketingCarrierFlightNumber: '123',
    operatingCarrierFlightNumber: '9123',
    passengers: [{ cabinClass: 'economy' }],
    ...overrides,
  };
}

export function slice(segments: [Segment, ...Segment[]], overrides: Partial<Slice> = {}): Slice {
  const { origin } = segments[0];
  const { destination } = segments.at(-1) ?? segments[0];
  return { id: `sli_${origin.iataCode}`, origin, destination, duration: 'PT6H25M', segments, ...overrides };
}

export const nonstop = (route: string, departingAt: string, arrivingAt = departingAt): Slice =>
  slice([segment(route, { departingAt, arrivingAt })]);

export const offer = (slices: FlightOffer['slices']): FlightOffer => ({
  id: 'off_1',
  slices,
  passengers: [{ id: 'pas_1', type: 'adult' }],
  owner: carrier('AF'),
  baseAmount: '30.00',
  baseCurrency: 'USD',
  taxAmount: '10.00',
  taxCurrency: 'USD',
  totalAmount: '40.00',
  totalCurrency: 'USD',
  totalPointsRequired: 3200,
  expiresAt: '2026-03-01T10:00:00Z',
});
