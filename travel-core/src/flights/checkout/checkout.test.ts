import { carrier, segment, slice } from '../fixtures';
import { formatFlightBookingParams } from './booking-request';
import { getCarriersForCheckout } from './carriers';
import {
  convertPassengersType,
  createEmptyPassengersInfo,
  createMockPassengers,
  formatPassengersForBooking,
  getPassengersForCheckout,
  type PassengerInfo,
} from './passengers';
import { getFlightCheckoutBaseText, getPassengerTextArray } from './price-labels';

test('a carrier is listed once, with its last flight, and a subsidiary is not named', () => {
  const carriers = getCarriersForCheckout(
    slice([
      segment('JFK-ORD'),
      segment('ORD-DEN', { marketingCarrier: carrier('UA'), operatingCarrier: carrier('9E') }),
      segment('DEN-LAX', { marketingCarrierFlightNumber: '456', operatingCarrier: carrier('9E') }),
    ]),
  );
  expect(carriers.map(({ label }) => label)).toEqual(['DL Air 456', 'UA Air 123 • Operated by 9E Air']);
});

test('passengers are counted by type, adults first', () => {
  const passengers = createMockPassengers(2, 3, 1).reverse();
  expect(getPassengerTextArray({ passengers, isRoundTrip: false })).toEqual([
    '2 Adults one way',
    '3 Children one way',
    '1 Infant one way',
  ]);
  expect(getFlightCheckoutBaseText({ passengers: createMockPassengers(1, 1, 0), isRoundTrip: true })).toBe(
    '1 Adult, 1 Child round trip',
  );
  expect(getFlightCheckoutBaseText({ passengers: [], isRoundTrip: true })).toBe('Base fare');
});

test('the nth infant rides with the nth adult', () => {
  const passengers = createMockPassengers(3, 1, 2);
  const entries = Object.values(createEmptyPassengersInfo(passengers));
  const laps = ['infant-0', 'infant-1', null, null, null, null];
  expect(entries.map(({ infantPassengerId }) => infantPassengerId)).toEqual(laps);
  expect(entries.map(({ passengerIndex }) => passengerIndex)).toEqual([0, 1, 2, 0, 0, 1]);
  expect(formatPassengersForBooking(passengers, {}, false)).toMatchObject(
    laps.map((infantPassengerId) => ({ infantPassengerId, identityDocuments: null })),
  );
});

describe('a filled passenger form', () => {
  const entry: PassengerInfo = {
    id: 'p1',
    passengerId: 'p1',
    type: 'adult',
    passengerType: 'adult',
    passengerIndex: 0,
    infantPassengerId: null,
    firstName: 'Ada',
    middleName: '',
    lastName: 'Park',
    title: { id: 'ms' },
    gender: 'female',
    dateOfBirth: new Date(1990, 4, 4),
    email: 'ada@example.com',
    phoneNumber: '+1 (415) 555-2671',
    passportNumber: 'X1234567',
    passportCountry: { code: 'DE' },
    passportExpirationDate: new Date(2030, 0, 31, 23, 30),
    loyaltyProgram: { id: 'DL' },
    loyaltyNumber: '900123',
    knownTravelerNumber: '98765432',
    redressNumber: '1234567',
  };

  test('is booked with the days that were picked', () => {
    const passengers = getPassengersForCheckout([entry], true);
    expect(passengers[0]).toMatchObject({
      middleName: null,
      identityDocuments: [
        { type: 'passport', uniqueIdentifier: 'X1234567', issuingCountryCode: 'DE', expiresOn: '2030-01-31' },
        { type: 'known_traveler_number', uniqueIdentifier: '98765432', issuingCountryCode: 'US', expiresOn: null },
        { type: 'passenger_redress_number', uniqueIdentifier: '1234567', issuingCountryCode: 'US', expiresOn: null },
      ],
    });
    expect(convertPassengersType(passengers)).toStrictEqual([
      {
        id: 'p1',
        type: 'adult',
        given_name: 'Ada',
        family_name: 'Park',
        title: 'ms',
        gender: 'f',
        born_on: '1990-05-04',
        email: 'ada@example.com',
        phone_number: '+14155552671',
        loyalty_programme_accounts: [{ airline_iata_code: 'DL', account_number: '900123' }],
      },
    ]);
  });

  test('is booked without what a phone keyboard adds to a name', () => {
    const [passenger] = getPassengersForCheckout([{ ...entry, firstName: 'Ada ', lastName: 'O’Neil' }], false);
    expect(passenger).toMatchObject({ givenName: 'Ada', familyName: "O'Neil" });
  });

  test('sends no passport that is not required or not complete', () => {
    const passengers = [
      ...getPassengersForCheckout([entry], false),
      ...getPassengersForCheckout([{ ...entry, passportExpirationDate: undefined }], true),
    ];
    expect(JSON.stringify(passengers)).not.toContain('X1234567');
  });
});

describe('the booking request', () => {
  const checkout = {
    offerId: 'off_1',
    passengers: [],
    cardId: 7,
    seonFingerprint: 'device',
    bookingParams: {
      amountInUSD: 64.35 - 0.85,
      currency: 'USD',
      points: '68',
      addressLineOne: '1 Main St',
      addressLineTwo: '',
      zipCode: '10001',
      state: 'NY',
      city: 'New York',
    },
  };
  const common = {
    offerId: 'off_1',
    amountInUSD: 63.5,
    currency: 'USD',
    passengers: [],
    services: [],
    points: 68,
    zelkDeviceInformation: { seonFingerprint: 'device' },
  };

  test('leaves the security code to the vault', () => {
    expect(formatFlightBookingParams({ ...checkout, tripId: 't1', airlineCreditIds: ['c1'] })).toStrictEqual({
      ...common,
      cvc: '{{cvv}}',
      cardId: '7',
      tripId: 't1',
      airlineCreditIds: ['c1'],
      address: { city: 'New York', countryCode: 'US', addressLine1: '1 Main St', postalCode: '10001', region: 'NY' },
    });
  });

  test('names no card when points pay for everything', () => {
    expect(
      formatFlightBookingParams({ ...checkout, pointsFullyCoverPurchase: true, tripId: '', airlineCreditIds: [] }),
    ).toStrictEqual({ ...common, cardId: null });
  });
});
