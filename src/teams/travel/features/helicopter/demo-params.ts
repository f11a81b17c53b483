/*
 * Supplies the route params with which the helicopter screens can be opened as a demo, each beside
 * a text to be shown. The search is a fixed object, while checkout asks the service for flights
 * first. The screens of an existing booking go through bookFlight, which finds flights, books the
 * first and returns its order.
 */
import type { AskService, DemoParams } from '@core/services/navigation/route-params';
import { toCalendarDate } from '@core/services/time/calendar-date';
import type { BladeBookingDetails, BladeSearchResult } from '@travel/blade/types';
import { addDays } from 'date-fns/addDays';

/**
 * The date is worked out once, when the module loads, and lies twenty days ahead so that the
 * search doesn't go stale.
 */
const search = {
  regionName: 'Manhattan',
  airport: 'JFK',
  direction: 'CITY' as const,
  date: toCalendarDate(addDays(new Date(), 20)),
  time: '9:00',
  passengers: 1,
};
const fareClassId = 'flex';

const passenger = {
  name: 'Ada Moreno',
  firstName: 'Ada',
  lastName: 'Moreno',
  weight: 140,
  weightUnit: 'POUNDS',
  phone: '+1 (212) 555-0148',
  email: 'ada@zelk.test',
};

async function findFlights(ask: AskService) {
  const query = new URLSearchParams(Object.entries(search).map(([name, value]) => [name, String(value)]));
  const found = await ask<BladeSearchResult[]>('GET', `/travel/blade/flights?${query}`);
  return found.map(({ product, fareClasses }) => {
    // The price of a seat is that of the flight plus the increment of the fare: 200 and 50 give
    // 250. A fare that isn't found adds nothing.
    const fare = fareClasses?.find(({ id }) => id === fareClassId);
    return { publishedFareId: product.id, price: product.pricePerSeat + (fare?.priceIncrementPerSeat ?? 0) };
  });
}

async function bookFlight(ask: AskService) {
  // The first flight is booked, and the second is the one a change can move to.
  const [flight, other] = await findFlights(ask);
  // With one passenger, no upgrades and no credits, the amount is just the price of one seat.
  const { bladeOrderId = '' } = await ask<BladeBookingDetails>('POST', '/travel/blade/bookings', {
    publishedFareId: flight?.publishedFareId,
    fareClassId,
    quantity: 1,
    amountInUSD: flight?.price,
    cardId: '2101',
    passengers: { passengers: [passenger] },
    selectedUpgrades: [],
    luggagePolicy: 'soft-bag-25',
  });
  return { bladeOrderId, publishedFareId: other?.publishedFareId ?? '' };
}

export const demoParams: DemoParams = {
  BladeResults: { params: search, shows: 'Manhattan to JFK Airport' },
  BladeCheckout: {
    // Only the first flight is used, and nothing is booked for the checkout.
    params: async (ask) => ({ publishedFareId: (await findFlights(ask))[0]?.publishedFareId, fareClassId }),
    shows: 'Upgrades and add-ons',
  },
  BladeConfirmation: { params: bookFlight, shows: 'You’re flying, Ada' },
  BladeBooking: { params: bookFlight, shows: 'Change flight' },
  BladeChangeSearch: { params: bookFlight, shows: 'Choose a new flight' },
  BladeChangeCheckout: { params: bookFlight, shows: 'Review your change' },
};
