import type { RouteEntry } from '@core/services/navigation/route-entry';
import { selectScreens, travelAuthScreens, travelNonAuthScreens } from '@travel/routes';
import { advisorScreens } from './features/advisor/routes';
import { chauffeurScreens } from './features/chauffeur/routes';
import { flightBookingScreens } from './features/flight-booking/routes';
import { flightCheckoutScreens } from './features/flight-checkout/routes';
import { flightSearchScreens } from './features/flight-search/routes';
import { helicopterScreens } from './features/helicopter/routes';
import { hotelScreens } from './features/hotel/routes';
import { hotelBookingScreens } from './features/hotel-booking/routes';
import { hotelCheckoutScreens } from './features/hotel-checkout/routes';
import { hotelSearchScreens } from './features/hotel-search/routes';
import { priorityPassScreens } from './features/lounges/routes';
import { statusMatchScreens } from './features/status-match/routes';
import { transferPartnerScreens } from './features/transfer-partners/routes';
import { travelerScreens } from './features/travelers/routes';
import { tripsScreens } from './features/trips/routes';

/** The team's screens; one line a feature. The lists in `@travel/routes` say which of them need a signed-in member. */
const screens: RouteEntry[] = [
  ...chauffeurScreens,
  ...flightBookingScreens,
  ...flightCheckoutScreens,
  ...flightSearchScreens,
  ...helicopterScreens,
  ...hotelScreens,
  ...hotelBookingScreens,
  ...hotelCheckoutScreens,
  ...hotelSearchScreens,
  ...priorityPassScreens,
  ...statusMatchScreens,
  ...transferPartnerScreens,
  ...travelerScreens,
  ...tripsScreens,
];

export const signedInScreens = [...selectScreens(travelAuthScreens, screens), ...advisorScreens];

export const openScreens = selectScreens(travelNonAuthScreens, screens);
