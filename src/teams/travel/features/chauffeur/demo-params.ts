import type { AskService, DemoParams } from '@core/services/navigation/route-params';
import type { BlacklaneBookingDetails, BlacklaneCheckoutData } from '@travel/blacklane/types';

const DAY = 24 * 60 * 60_000;
const scheduledPickupTime = new Date(Date.now() + 20 * DAY).toISOString();
const home = { address: '48 Alder Court, Brooklyn, NY 11201', latitude: 40.6943, longitude: -73.9903 };
const ride = { serviceType: 'transfer', scheduledPickupTime, pickupTimezone: 'America/New_York' };

async function bookRide(ask: AskService) {
  const { vehicleOptions } = await ask<BlacklaneCheckoutData>('POST', '/travel/blacklane/search', {
    ...ride,
    pickup: { airportIata: 'JFK' },
    dropoff: home,
  });
  const { bookingId } = await ask<BlacklaneBookingDetails>('POST', '/travel/blacklane/bookings', {
    ...ride,
    rideType: vehicleOptions[0]?.id,
    passengerDetails: { title: 'unknown', firstName: 'Ada', lastName: 'Moreno', phoneNumber: '+12125550148' },
    pickupLocation: { airportIata: 'JFK' },
    dropoffLocation: home,
    bookingDetails: {},
    payment: {
      card: {
        cardUuid: 'c0a1c2d3-0000-4000-8000-000000002101',
        isZelkCard: true,
        amountCents: vehicleOptions[0]?.priceCents,
      },
    },
  });
  return { bookingId };
}

export const demoParams: DemoParams = {
  BlacklaneCheckout: {
    params: {
      serviceType: 'transfer',
      departAt: scheduledPickupTime,
      pickupTimezone: 'America/New_York',
      pickupAirportIata: 'JFK',
      dropoffAddress: home.address,
      dropoffLatitude: String(home.latitude),
      dropoffLongitude: String(home.longitude),
    },
    shows: 'Your ride',
  },
  BlacklaneConfirmation: {
    params: bookRide,
    shows: 'View ride',
  },
  BlacklaneTripDetails: {
    async params(ask) {
      const booking = await bookRide(ask);
      for (const _ of ['confirmed', 'on the way']) {
        await ask('POST', '/-/partner/chauffeurs/dispatch', { action: 'advance' });
      }
      return booking;
    },
    shows: 'Your chauffeur is on the way',
  },
};
