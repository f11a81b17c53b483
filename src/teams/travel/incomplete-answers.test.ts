import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { transferPartnersApi } from '@core/features/transfer-partners/requests';
import { flightBookingApi } from '@travel/flights/booking-requests';
import { flightCheckoutApi } from '@travel/flights/checkout/requests';
import { chauffeurApi } from './features/chauffeur/requests';
import { flightSearchApi } from './features/flight-search/requests';
import { bladeApi } from './features/helicopter/requests';
import { hotelsApi } from './features/hotel-search/requests';
import { airportsApi } from './features/travel-search/requests';

async function ask(request: unknown, data: unknown) {
  const answer = async () => ({ data });
  const fetcher = { get: answer, post: answer };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  return (await store.dispatch(request as never)) as { data?: unknown };
}

const [order, headers] = [{} as never, {}];
const slices = [
  {
    origin: { iataCode: 'JFK' },
    destination: { iataCode: 'LAX' },
    segments: [{ origin: { iataCode: 'JFK' }, destination: { iataCode: 'LAX' }, departingAt: '2026-03-05T09:05:00' }],
  },
];
const ride = { bookingId: '7', bookingStatus: 'booked', scheduledPickupTime: '2026-03-05T14:05:00Z' };
const transfer = { bladeOrderId: '7', status: 'CONFIRMED', departureDatetime: '2026-03-05T14:05:00Z' };
const flight = { id: '7', status: 'CONFIRMED', slices };
const changes = { offers: [{ offerId: '7', slices, changeTotalAmount: -12.5, newTotalAmount: 120 }] };
const offer = {
  id: '7',
  slices,
  passengers: [{ id: '1', type: 'adult' }],
  owner: { name: 'JetBlue' },
  totalAmount: '120.00',
  expiresAt: '2026-03-05T14:05:00Z',
};

test.each([
  ['a booked ride', chauffeurApi.endpoints.bookChauffeur.initiate({ order, headers }), ride],
  ['a looked-up ride', chauffeurApi.endpoints.findChauffeurBooking.initiate('key'), [ride]],
  ['a booked helicopter', bladeApi.endpoints.createBladeBooking.initiate({ order, headers }), transfer],
  ['a booked flight without its airline', flightCheckoutApi.endpoints.bookFlight.initiate({ order, headers }), flight],
  ['a flight of a trip', flightBookingApi.endpoints.getFlightBooking.initiate('7'), flight],
  ['a flight change priced in numbers', flightBookingApi.endpoints.searchFlightChanges.initiate(order), changes],
  ['a fare without currency and points', flightSearchApi.endpoints.getFlightOffer.initiate('7'), offer],
])('%s can be read', async (_, request, answer) => {
  expect(await ask(request, answer)).toMatchObject({ data: answer });
});

test.each([
  ['flights', flightSearchApi.endpoints.searchFlights, { awardPricingResults: [{ cabinClass: 'economy' }] }, 'offers'],
  ['hotels', hotelsApi.endpoints.searchHotels, { availableAmenities: ['POOL', null] }, 'hotels'],
])('no %s were found only when the service says so', async (_, { initiate }, answer, list) => {
  expect(await ask(initiate({} as never), { ...answer, [list]: null })).toMatchObject({ data: { [list]: [] } });
  expect(await ask(initiate({} as never), { ...answer, [list]: [{}] })).toMatchObject({ isError: true });
});

test('a helicopter flight whose fares can’t be read isn’t one whose fare sold out', async () => {
  const quote = { product: { ...transfer, id: '7', arrivalDatetime: '2026-03-05T14:15:00Z', pricePerSeat: 195 } };
  const request = bladeApi.endpoints.getBladeFlight.initiate({ publishedFareId: '7', passengers: 1 });
  const answer = { ...quote, luggagePolicy: { id: '1', text: '' }, fareClasses: [{ id: 'saver' }] };
  expect(await ask(request, answer)).toMatchObject({ data: answer });
  expect(await ask(request, { ...answer, fareClasses: undefined })).toMatchObject({ isError: true });
});

test('a partner account is linked unless it says otherwise', async () => {
  const memberships = { a: { memberId: '4711' }, b: { memberId: '4712', isRegistered: false }, c: {} };
  expect(await ask(transferPartnersApi.endpoints.getAllLoyaltyMemberships.initiate(), memberships)).toMatchObject({
    data: { a: { isRegistered: true }, b: { isRegistered: false }, c: { isRegistered: false } },
  });
});

test('a bed of unknown kind costs only itself, and a rate isn’t offered with a part of its refund terms', async () => {
  const king = { type: 'King', count: 1 };
  const plain = { id: '1', priceDetails: { usdAmounts: { total: 300 } }, cancellationTimeline: [] };
  const later = { before: '2026-03-05T14:05:00Z', refundAmount: 150 };
  const unclear = { ...plain, id: '2', cancellationTimeline: [{ refundAmount: 300 }, later] };
  const room = { name: 'Suite', rates: [unclear, plain], bedTypes: [{ count: 1 }, king] };
  const request = hotelsApi.endpoints.getHotelDetails.initiate({ hotelId: '7' } as never);
  const answer = { id: '7', name: 'Canal & Sand', rooms: [room] };
  expect(await ask(request, answer)).toMatchObject({ data: { rooms: [{ rates: [plain], bedTypes: [king] }] } });
});

test('a lounge that can’t be read isn’t gone, and one whose airport can’t be read is still there', async () => {
  const request = airportsApi.endpoints.getAirportLounges.initiate({ loungeId: '7' } as never);
  const airport = { iataCode: 'JFK', name: 'John F. Kennedy' };
  expect(await ask(request, { airport, lounges: [{ id: '7' }] })).toMatchObject({ isError: true });
  const lounge = { id: '7', name: 'Juniper Lounge' };
  expect(await ask(request, { airport: {}, lounges: [lounge] })).toMatchObject({ data: { lounges: [lounge] } });
  expect(await ask(request, { airport })).toMatchObject({ data: { lounges: [] } });
});

test('a seat map without its rows is left out', async () => {
  const answer = { data: [{ segmentId: 'a' }, { segmentId: 'b', cabins: [{ rows: [] }] }] };
  const request = flightCheckoutApi.endpoints.getSeatMaps.initiate({ offerId: '7' });
  expect(await ask(request, answer)).toMatchObject({ data: { data: [{ segmentId: 'b' }] } });
});

test('what can’t be paid in dollars, or has no price, isn’t offered', async () => {
  const euros = { totalCurrency: 'EUR', totalAmount: '28.00' };
  const found = flightSearchApi.endpoints.searchFlights.initiate({} as never);
  expect(await ask(found, { offers: [offer, { ...offer, ...euros }] })).toMatchObject({ data: { offers: [offer] } });
  expect(await ask(found, { offers: [{ ...offer, ...euros }] })).toMatchObject({ data: { offers: [], sentCount: 1 } });

  const availableServices = [{ id: 'a', ...euros }, { id: 'b' }, { id: 'c', totalAmount: '0.00' }];
  const payable = [{ id: 'c', totalAmount: '0.00' }];
  const { data } = await ask(flightSearchApi.endpoints.getFlightOffer.initiate('7'), { ...offer, availableServices });
  expect(data).toHaveProperty('availableServices', payable);
  const cabins = [{ rows: [{ sections: [{ elements: [{ type: 'seat', availableServices }] }] }] }];
  const seats = await ask(flightCheckoutApi.endpoints.getSeatMaps.initiate({ offerId: '7' }), {
    data: [{ segmentId: 'a', cabins }],
  });
  expect(seats.data).toHaveProperty('data.0.cabins.0.rows.0.sections.0.elements.0.availableServices', payable);
});

test('a ride that the service only prices is the one that was asked for', async () => {
  const search = { serviceType: 'transfer', scheduledPickupTime: 'soon', pickup: { airportIata: 'JFK' } };
  const answer = { vehicleOptions: [{ id: 'business_class', priceCents: 128_00, currency: 'USD' }] };
  const request = chauffeurApi.endpoints.searchChauffeurs.initiate(search);
  expect(await ask(request, answer)).toMatchObject({ data: { ...answer, trip: search, vatLookup: {} } });
  expect(await ask(request, { ...answer, trip: { serviceType: 'shuttle' } })).toMatchObject({ data: { trip: search } });
});
