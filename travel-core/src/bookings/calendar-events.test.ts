import { getTripCalendarEvents } from '../itinerary/calendar';
import type { Trip } from '../trips/types';
import { getCalendarEventForHotel, getCalendarEventsForTrip } from './calendar-events';

const airport = (name: string, timeZone?: string) => ({
  id: name,
  name,
  iataCode: name,
  iataCountryCode: 'US',
  timeZone,
});
const carrier = { name: 'Northwind', iataCode: 'NW', logoSymbolUrl: '' };
const flight = {
  origin: airport('JFK', 'America/New_York'),
  destination: airport('LHR', 'Europe/London'),
  departingAt: '2026-03-20T21:00:00',
  arrivingAt: '2026-03-21T09:00:00',
  marketingCarrier: carrier,
  marketingCarrierFlightNumber: '12',
};

test('a flight ends on the clocks of its departure', () => {
  const [event, ...others] = getCalendarEventsForTrip([{ segments: [flight, { ...flight, arrivingAt: undefined }] }]);
  expect(others).toEqual([]);
  expect(event).toMatchObject({
    label: 'JFK to LHR (Northwind 12)',
    startDateTime: '2026-03-20T21:00:00',
    // New York is already on summer time, London isn't.
    endDateTime: '2026-03-21T05:00:00',
    timeZone: 'America/New_York',
  });
  const [unzoned] = getCalendarEventsForTrip([{ segments: [{ ...flight, destination: airport('LHR') }] }]);
  expect(unzoned?.endDateTime).toBe('2026-03-21T09:00:00');
  expect(getCalendarEventsForTrip()).toEqual([]);
});

test('a flight across the date line doesn’t end before it begins where no zone is known', () => {
  const times = { departingAt: '2026-03-20T17:00:00', arrivingAt: '2026-03-20T11:00:00', duration: 'PT10H' };
  const [event] = getCalendarEventsForTrip([{ segments: [times] }]);
  expect(event).toMatchObject({ startDateTime: '2026-03-20T17:00:00', endDateTime: '2026-03-21T03:00:00' });
});

test('a stay without times runs from midnight to midnight', () => {
  const stay = { checkInDate: '2026-03-07', checkOutDate: '2026-03-09' };
  expect(getCalendarEventForHotel({ name: 'H', address: { city: 'Paris', countryCode: 'FR' } }, stay)).toMatchObject({
    locationName: ', Paris, , France',
    startDateTime: '2026-03-07T00:00:00',
    endDateTime: '2026-03-09T00:00:00',
    timeZone: null,
  });
});

test('a trip titles a flight as the flight’s own page does, or a phone’s calendar would get it twice', () => {
  const { departingAt: departureTime, arrivingAt: arrivalTime, origin, destination } = flight;
  const segment = { origin, destination, departureTime, arrivalTime, airlineCode: 'NW', flightNumber: '12' };
  const trip = { flightBookings: [{ status: 'CONFIRMED', owner: carrier, slices: [{ segments: [segment] }] }] };
  expect(getTripCalendarEvents(trip as unknown as Trip)).toEqual(getCalendarEventsForTrip([{ segments: [flight] }]));
});
