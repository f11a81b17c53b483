import { formatBookedFlightInfo, formatBookingAsOffer, formatBookingAsSelectedOffer } from './booking-details';
import {
  bookFlightResponseToFlightBookingWithType,
  convertFlightBookingDetailsToFlightBookingWithType,
  getFormattedFlightData,
  getOrderedFlightBookings,
} from './booking-list';
import { carrier, nonstop, offer, segment, slice } from './fixtures';
import { formatOffersIntoGroupedFlightOffers } from './grouped-offers';
import { formatIncludedServices, getIncludedServices, type IncludedServices } from './included-services';
import { formatFlightOffer, formattedFlightOfferToOffer } from './offers';

const outbound = slice([segment('JFK-LAX', { passengers: [{ baggages: [{ type: 'checked', quantity: 2 }] }] })]);
const inbound = slice([segment('LAX-JFK', { marketingCarrier: carrier('UA') })]);

test('an offer keeps its airlines apart and survives the way back', () => {
  const formatted = formatFlightOffer(offer([outbound, inbound]));
  expect(formatted).toMatchObject({
    airline: { name: 'AF Air', icon: 'AF.svg' },
    outboundAirline: { name: 'DL Air' },
    returnAirline: { name: 'UA Air' },
    isRoundTrip: true,
  });
  expect(formatFlightOffer(formattedFlightOfferToOffer(formatted))).toEqual(formatted);

  const group = formatOffersIntoGroupedFlightOffers(offer([outbound]));
  expect(group).toMatchObject({ groupId: 'off_1', isRoundTrip: false, returnSlice: null });
  expect(group).not.toHaveProperty('returnAirline');
  expect(group.outboundDetails.classesAndPrices).not.toBe(group.returnDetails.classesAndPrices);
});

describe('included services', () => {
  const rows = (services: Partial<IncludedServices>) =>
    formatIncludedServices({ amenities: null, advanceSeatSelection: null, ...services });

  test.each([
    [{ allowed: true, penaltyAmount: '0.00' }, 'Refundable (free)'],
    [{ allowed: true, penaltyAmount: '25.00', penaltyCurrency: 'USD' }, 'Refundable (25.00 USD fee)'],
    [{ allowed: true }, 'Refundable (fees may apply)'],
    [{ allowed: false, penaltyAmount: '0.00' }, 'Not refundable'],
  ])('%j reads %s', (condition, text) => {
    expect(rows({ conditions: { refundBeforeDeparture: condition } })[0]).toMatchObject({
      text,
      isEnabled: condition.allowed,
    });
  });

  test('no bags and unknown bags are told apart', () => {
    expect(rows({ baggages: [{ type: 'carry_on', quantity: 0 }] })).toMatchObject([
      { text: 'No carry on bags included', isEnabled: false, showAsDisabled: true },
      { text: 'Refer to airline for checked bag details', isEnabled: true, showAsDisabled: true },
    ]);
  });

  test('rows keep their order, and nothing is said about seats where the airline doesn’t', () => {
    const services = getIncludedServices(
      { ...offer([outbound]), conditions: { changeBeforeDeparture: { allowed: false } } },
      true,
    );
    const amenities = { wifi: { available: true }, power: { available: false } };
    expect(services.advanceSeatSelection).toBeNull();
    const known = { ...services, advanceSeatSelection: false, amenities };
    expect(formatIncludedServices(known).map(({ text }) => text)).toEqual([
      'Not changeable',
      'Refer to airline for carry on bag details',
      'Includes 2 checked bags',
      'Seat selection not available',
      'Wi-Fi available',
      'In-seat power not available',
    ]);
    expect(formatIncludedServices({ ...services, amenities: { wifi: amenities.wifi } }).at(-1)?.text).toBe(
      'Wi-Fi available',
    );
  });
});

describe('bookings', () => {
  test("a slice's conditions win over the booking's, which also cover a missing return", () => {
    const refused = { allowed: false };
    const allowed = { allowed: true };
    const { includedServices, includedServicesBySlice } = formatBookingAsOffer({
      status: 'CONFIRMED',
      slices: [{ ...outbound, conditions: { refundBeforeDeparture: allowed } }],
      conditions: { refundBeforeDeparture: refused, changeBeforeDeparture: refused },
    });
    expect(includedServicesBySlice?.outboundSlice).toMatchObject({
      conditions: { refundBeforeDeparture: allowed, changeBeforeDeparture: refused },
      baggages: [{ quantity: 2 }],
    });
    expect(includedServices).toEqual({
      conditions: { refundBeforeDeparture: refused, changeBeforeDeparture: refused },
      baggages: [],
      amenities: null,
      advanceSeatSelection: null,
    });
  });

  test('a booking without slices or payment still formats', () => {
    const booking = { status: 'PENDING', owner: carrier('AF') };
    expect(formatBookingAsSelectedOffer({ ...booking, slices: [] })).toBeNull();
    expect(formatBookingAsOffer(booking)).toMatchObject({
      id: '',
      outboundSlice: null,
      outboundAirline: { name: 'AF Air' },
      cost: { totalAmount: 0, totalCurrency: 'USD' },
    });
    expect(formatBookedFlightInfo(booking)).toMatchObject({
      destinationIata: '',
      roundTripText: 'One way',
      numberOfPassengers: 0,
      paymentDetails: { cashCharged: null },
    });
    expect(convertFlightBookingDetailsToFlightBookingWithType(booking).slices).toBeNull();
  });

  test("a new booking is listed with its carrier's code, a loaded one with its name", () => {
    const booking = { id: 'b1', status: 'IN_PROGRESS', bookingReference: 'ABC123', slices: [outbound] };
    const created = bookFlightResponseToFlightBookingWithType(booking, carrier('AF'));
    expect(created).toMatchObject({
      status: 'PENDING',
      slices: [{ segments: [{ flightNumber: 'DL123', marketingCarrier: 'DL' }] }],
    });
    const loaded = convertFlightBookingDetailsToFlightBookingWithType(booking);
    expect(loaded.slices?.[0]?.segments[0]?.flightNumber).toBe('9123');
    expect(getFormattedFlightData(loaded)).toEqual({
      originDestination: 'New York to Los Angeles',
      timelineText: 'Thu, Mar 5',
      airlineName: 'DL Air',
      destinationIata: 'LAX',
    });
  });

  test("a booking whose flight names no carrier is listed under its owner's name", () => {
    const slices = [slice([segment('JFK-LAX', { marketingCarrier: undefined })])];
    const listed = convertFlightBookingDetailsToFlightBookingWithType({
      status: 'IMPORTED',
      owner: carrier('AF'),
      slices,
    });
    expect(getFormattedFlightData(listed).airlineName).toBe('AF Air');
  });

  test('active bookings come first, each group by departure with undated ones last in their own order', () => {
    const booking = (id: string, status: string, day?: string) =>
      convertFlightBookingDetailsToFlightBookingWithType({
        id,
        status,
        slices: day ? [nonstop('JFK-LAX', `${day}T09:00:00`)] : null,
      });
    const ordered = getOrderedFlightBookings([
      booking('canceled', 'CANCELLED', '2026-03-01'),
      booking('undated 1', 'PENDING'),
      booking('april', 'CONFIRMED', '2026-04-01'),
      booking('undated 2', 'CONFIRMED'),
      booking('march', 'IMPORTED', '2026-03-20'),
    ]);
    expect(ordered.map(({ id }) => id)).toEqual(['march', 'april', 'undated 1', 'undated 2', 'canceled']);
  });
});
