import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { Navigate } from '@core/services/navigation/route-params';

/** Where members look after the bookings of a trip, and make more. */
export const isTripScreen = (name: string) => name === 'Trip' || name === 'TripProposal';

/** Shows a booking or its receipt. Back then leads to its trip or the tabs, not to the search results that were booked from. */
export const openBooking = ((name: string, params?: object) =>
  replaceScreens((open) => open !== 'HomeTabs' && !isTripScreen(open), { name, params })) as Navigate;
