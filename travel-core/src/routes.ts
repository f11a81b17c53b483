import type { travelRoutes } from '@core/services/navigation/route-names';

type TravelRouteName = keyof typeof travelRoutes;

export const bookingNoAuthScreens: TravelRouteName[] = ['FlightSearch', 'FlightDetails', 'HotelSearch', 'Hotel'];

export const bookingAuthRequiredScreens: TravelRouteName[] = [
  'FlightCheckout',
  'FlightConfirmation',
  'FlightBooking',
  'FlightChangeSearch',
  'FlightChangeCheckout',
  'PassengerForm',
  'TravelerProfiles',
  'EditTravelerProfile',
  'HotelCheckout',
  'HotelGuestForm',
  'HotelConfirmation',
  'HotelBooking',
  'HotelChange',
  'AllBookings',
];

/** Travel routes that work without signing in. */
export const travelNonAuthScreens: TravelRouteName[] = [
  // Status match
  'StatusMatch',
  'StatusMatchPage',
  'StatusMatchForm',
  'StatusMatchSuccess',
  // Transfer partners
  'TransferPartnerHome',
  'TransferPartner',
  'PointsCredentialCatcher',
  'PartnerSettings',
  'TransferComplete',
  'TransferPoints',
  'TransferPartnerLinking',
  // Flights and hotels
  ...bookingNoAuthScreens,
  // Lounges
  'PriorityPass',
  'AvailableLounges',
  'Lounge',
  'MembershipCard',
  'PassInstructions',
];

/** Searches for helicopter transfers and chauffeur rides, and what follows them. */
export const travelSearchAuthRequiredScreens: TravelRouteName[] = [
  'BladeSearch',
  'BladeResults',
  'BladeCheckout',
  'BlacklaneCheckout',
  'BlacklaneConfirmation',
  'BlacklaneTripDetails',
  'BladePickupAddress',
  'BladeConfirmation',
];

/** Travel routes that need a signed-in member. */
export const travelAuthScreens: TravelRouteName[] = [
  ...bookingAuthRequiredScreens,
  ...travelSearchAuthRequiredScreens,
  'BladeBooking',
  'BladeChangeSearch',
  'BladeChangeCheckout',
  // Trips
  'Trip',
  'YourTrips',
];

/** The screens that exist for a route list, in the list's order. */
export const selectScreens = <Screen extends { name: string }>(names: TravelRouteName[], screens: Screen[]): Screen[] =>
  names.flatMap((name) => screens.filter((screen) => screen.name === name));
