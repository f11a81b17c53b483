/*
 * Prepares the ride screen for a demo by booking a ride for a fixed order through the given `ask`,
 * then opens the screen with that order's id. The text in `shows` is part of the pickup address.
 */
import type { BookingHandle, LyftFareEstimate } from '@core/features/rides/types';
import type { DemoParams } from '@core/services/navigation/route-params';

const orderId = 'order-1042';
const pickupLocation = { latitude: 40.6955, longitude: -73.9878, address: 'Osteria Lina, Brooklyn' };
const dropoffLocation = { latitude: 40.7128, longitude: -74.006, address: '1 Centre Street, New York' };

export const demoParams: DemoParams = {
  DiningRide: {
    async params(ask) {
      // The query takes text, so the coordinates are converted.
      const route = new URLSearchParams({
        startLatitude: String(pickupLocation.latitude),
        startLongitude: String(pickupLocation.longitude),
        endLatitude: String(dropoffLocation.latitude),
        endLongitude: String(dropoffLocation.longitude),
      });
      const fares = await ask<{ fareEstimates: LyftFareEstimate[] }>('GET', `/lyft/concierge/fare-estimates?${route}`);
      // The booking needs the token and type of a fare, so the estimates are asked for first. An
      // empty list sends both as undefined.
      await ask<BookingHandle>('POST', '/lyft/concierge/bookings', {
        costToken: fares.fareEstimates[0]?.costToken,
        rideType: fares.fareEstimates[0]?.rideType,
        pickupLocation,
        dropoffLocation,
        passengerDetails: { firstName: 'Ada', lastName: 'Moreno', phoneNumber: '+12125550148' },
        bookingContext: { source: 'DINING', orderId },
      });
      // The same id as in the booking context, which ties the screen to the booking made above.
      return { orderId };
    },
    shows: 'Osteria Lina',
  },
};
