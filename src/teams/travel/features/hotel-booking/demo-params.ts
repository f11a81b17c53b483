/*
 * Sample parameters that open the two stay screens, each with a text it shows.
 */
import type { DemoParams } from '@core/services/navigation/route-params';

export const demoParams: DemoParams = {
  HotelBooking: { params: { quoteId: 'stay-48213907' }, shows: 'Canal & Sand' },
  HotelChange: { params: { quoteId: 'stay-48213907' }, shows: 'Choose your new room' },
};
