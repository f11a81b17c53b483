import { replaceScreens } from '@core/services/navigation/replace-screens';
import type { Navigate } from '@core/services/navigation/route-params';

/** From a confirmation to its booking. Back then leads to the tabs, not to the search results that were booked from. */
export const openBooking = ((name: string, params?: object) =>
  replaceScreens((open) => open !== 'HomeTabs', { name, params })) as Navigate;
