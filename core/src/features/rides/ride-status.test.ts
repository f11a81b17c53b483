import * as chauffeur from './chauffeur-status';
import * as rideshare from './rideshare-status';
import { type BlacklaneRide, type LyftRide, LyftRideTypeEnum } from './types';

jest.mock('../../services/time/zone-offset', () => ({
  ...jest.requireActual<object>('../../services/time/zone-offset'),
  getDeviceZone: () => 'America/Chicago',
}));

const HELP = "Questions? We're here to help.";
const LATER = 'We will notify you when your driver is on the way';
const MARCH_6 = Date.parse('2026-03-06T21:05:00Z');

const lyftRide = (changes: Record<string, unknown>) =>
  ({
    rideDetails: {
      status: 'pending',
      rideType: LyftRideTypeEnum.LYFT,
      origin: { address: '1 Main St', lat: 40.7, lng: -74 },
      destination: { address: 'JFK', lat: 40.6, lng: -73.8 },
      ...changes,
    } as LyftRide,
  }) as const;

// Title, subtitle, header type, the buttons that show, details view.
test.each<[Record<string, unknown>, string, string, string, string, string | undefined]>([
  [{ status: 'pending' }, 'Ride requested', 'Connecting you to a driver', 'default', '', 'location'],
  [{ status: 'accepted' }, 'Driver is on the way', 'Get ready to meet your driver outside', 'default', '', 'driver'],
  [
    { status: 'accepted', origin: { address: '', lat: 1, lng: 1, etaSeconds: 200 } },
    'Driver arriving in 4 min',
    'Get ready to meet your driver outside',
    'default',
    '',
    'driver',
  ],
  [{ status: 'arrived' }, 'Your driver has arrived', 'Go meet your driver at the pickup spot', 'default', '', 'driver'],
  [{ status: 'pickedUp' }, 'Ride in progress', '', 'default', 'support', 'location'],
  [{ status: 'droppedOff' }, 'Your ride was completed', '', 'default', 'support clear', 'location'],
  [{ status: 'canceled', canceledBy: 'passenger' }, 'Ride was canceled', '', 'success', 'support clear', undefined],
  [{ status: 'canceled', canceledBy: 'driver' }, 'Ride was canceled', HELP, 'error', 'support clear', undefined],
  [{ status: 'canceled' }, 'Ride was canceled', HELP, 'error', 'support clear', undefined],
  [{ status: 'rebooking' }, 'Finding a new driver', 'Please wait a moment...', 'default', '', 'location'],
  [{ status: 'scheduled' }, 'Scheduled', LATER, 'default', 'cancel', 'location'],
  [
    { status: 'scheduled', scheduledPickupRange: { timestampMs: MARCH_6 } },
    'Scheduled',
    'Friday Mar 6, 3:05 PM CST',
    'default',
    'cancel',
    'location',
  ],
  [{ status: 'teleporting' }, 'Getting your ride details', '', 'default', '', undefined],
])('a rideshare ride with %j reads "%s"', (changes, title, subtitle, type, buttons, view) => {
  const ride = lyftRide(changes);
  const shown = [
    rideshare.shouldShowSupportButton(ride) && 'support',
    rideshare.shouldShowCancelButton(ride) && 'cancel',
    rideshare.shouldShowClearButton(ride) && 'clear',
  ];
  expect(rideshare.getHeaderProps(ride)).toEqual({
    type,
    title,
    subtitle,
    showSupportButton: buttons.includes('support'),
  });
  expect(shown.filter(Boolean).join(' ')).toBe(buttons);
  expect(rideshare.getDetailsViewToShow(ride)).toBe(view);
});

const VEHICLE = { color: 'Black', model: 'EQE', plate: 'T1' };
const CHAUFFEUR = { firstName: 'Leila', phone: '+12125550190', imageUrl: '' };
const PLACE = { address: '1 Main St', latitude: 40.7, longitude: -74, airportIata: '' };

const blacklaneRide = (changes: Partial<BlacklaneRide>, scheduledPickupTime?: string) => ({
  rideDetails: { blacklaneRideStatus: 'before', pickupLocation: PLACE, dropoffLocation: PLACE, ...changes },
  bookingDetails: { rideType: 'business_class' as const, scheduledPickupTime },
});

test.each<[string, string, string, string, string, string | undefined]>([
  ['confirmed', 'Ride requested', 'Connecting you to a driver', 'default', 'cancel', 'location'],
  ['before', 'Chauffeur is on the way', 'Get ready to meet your driver outside', 'default', '', 'driver'],
  ['pickup', 'Your chauffeur has arrived', 'Go meet your driver at the pickup spot', 'default', '', 'driver'],
  ['wait_time', 'Your chauffeur has arrived', '', 'default', '', 'driver'],
  ['during', 'Ride in progress', '', 'default', 'support', 'location'],
  ['route_changed', 'Ride in progress', '', 'default', '', 'location'],
  ['finished', 'Your ride was completed', '', 'default', 'support', 'location'],
  ['canceled_by_passenger', 'Ride was canceled', '', 'success', 'support', undefined],
  ['canceled_by_admin', 'Ride was canceled', '', 'success', 'support', undefined],
  ['driver_emergency_cancel', 'Ride was canceled', HELP, 'error', 'support', undefined],
  ['on_hold', 'Scheduled', LATER, 'default', 'cancel', 'location'],
  ['driver_no_show', 'Driver no-show', '', 'default', 'support', 'location'],
  ['no_show', 'Passenger no-show', '', 'default', 'support', 'location'],
  ['rejected', 'Ride request rejected', '', 'default', 'support', 'location'],
  ['hours_exceeded', 'Hours exceeded', '', 'default', '', 'location'],
  ['kilometers_exceeded', 'Kilometers exceeded', '', 'default', '', 'location'],
  ['unheard_of', 'Getting your ride details', '', 'default', '', 'location'],
])('a chauffeur ride that is "%s" reads "%s"', (blacklaneRideStatus, title, subtitle, type, buttons, view) => {
  const ride = blacklaneRide({ blacklaneRideStatus, vehicle: VEHICLE, chauffeur: CHAUFFEUR });
  expect(chauffeur.getHeaderProps(ride)).toEqual({ type, title, subtitle, showSupportButton: buttons === 'support' });
  expect(chauffeur.shouldShowCancelButton(ride)).toBe(buttons === 'cancel');
  expect(chauffeur.getDetailsViewToShow(ride)).toBe(view);
});

test('a chauffeur ride shows its driver once both a car and a chauffeur are assigned', () => {
  const ride = blacklaneRide({ chauffeur: CHAUFFEUR });
  expect([chauffeur.getDetailsViewToShow(ride), chauffeur.getDriverDetails(ride)]).toEqual(['location', undefined]);
  const scheduled = blacklaneRide({ blacklaneRideStatus: 'on_hold' }, new Date(MARCH_6).toISOString());
  expect(chauffeur.getSubtitle(scheduled)).toBe('Friday Mar 6, 3:05 PM CST');
});

test('an ordinary chauffeur ride shows its places; a transfer to an airport has none', () => {
  const stop = { secondaryText: '1 Main St', address: '1 Main St', lat: 40.7, lng: -74 };
  expect(chauffeur.getLocationDetails(blacklaneRide({}))).toEqual({
    origin: { mainText: 'Pickup', ...stop },
    destination: { mainText: 'Destination', ...stop },
  });
  const toAirport = { dropoffLocation: { ...PLACE, airportIata: 'JFK' } };
  expect(chauffeur.getLocationDetails(blacklaneRide(toAirport))).toBeUndefined();
  expect(chauffeur.getLocationDetails(blacklaneRide({ dropoffLocation: undefined }))).toBeUndefined();
  expect(chauffeur.getLocationDetails(blacklaneRide({ pickupLocation: undefined }))).toBeUndefined();
});

test('a car’s own photo is shown as taken, a picture of its class mirrored', () => {
  const car = { make: 'Kia', model: 'K5', year: 2024, color: 'Blue', licensePlate: 'T1', licensePlateState: 'NY' };
  const driver = { firstName: 'Ada', phoneNumber: '', imageUrl: '', rating: 4.9 };
  const imageOf = (vehicle: object) => rideshare.getDriverDetails(lyftRide({ vehicle, driver }))?.vehicle.image;
  expect(imageOf({ ...car, imageUrl: 'photo' })).toEqual({ url: 'photo', flip: false, aspectRatio: 1.3 });
  expect(imageOf(car)).toEqual({ url: expect.stringContaining('standard'), flip: true, aspectRatio: 1.2 });
  expect(rideshare.getDriverDetails(lyftRide({ vehicle: car }))).toBeUndefined();
});
