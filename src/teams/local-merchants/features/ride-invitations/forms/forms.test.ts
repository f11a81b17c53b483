import type { RidePlace } from '@core/features/rides/types';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { asCents } from '@core/services/format/money';
import { toCardCharge } from '../payment/rules';
import { toBlacklaneRequest, toLyftRequest, type ValidRideForm } from './booking-request';
import {
  createBlacklaneMemberValidationSchema,
  createLyftMemberValidationSchema,
  getFlightDetailsFormProps,
} from './schemas';
import { INITIAL_VALUES, type MemberRideFormValues } from './values';

const place = (mainText: string, types: string[] = []): RidePlace => ({
  mainText,
  secondaryText: '',
  address: `1 ${mainText} St`,
  lat: 40.7,
  lng: -74,
  types,
});
const home = place('Home');
const airport = place('JFK', ['airport']);
const visa = { id: 1, uuid: 'visa' } as WalletCreditCard;
const cardPays = (cents: number, card?: WalletCreditCard) =>
  toCardCharge({ ready: true, totalRemainingCents: asCents(cents) }, card);

const filled: MemberRideFormValues = {
  ...INITIAL_VALUES,
  cost: { priceCents: asCents(2000) },
  passenger: { firstName: 'Ada', lastName: 'Moreno', phoneNumber: '(212) 555-0148' },
  origin: home,
  destination: place('Office'),
  fareEstimate: { rideType: 'lyft', costToken: 'token', priceCents: asCents(2000), tripSeconds: 600 },
  selectedCard: visa,
  card: cardPays(2000, visa),
};
const optionalFields = { passenger: { email: true } } as const;
const SCHEMAS = {
  lyft: createLyftMemberValidationSchema({ optionalFields }),
  blacklane: createBlacklaneMemberValidationSchema({ optionalFields }),
};

const points = { points: 2858, amountCents: asCents(2000), isSettled: true };
const fromAirport = { origin: airport, pickupTimeMs: 1 };
test.each<[string, keyof typeof SCHEMAS, Partial<MemberRideFormValues>, ...messages: string[]]>([
  ['a ride now', 'lyft', {}],
  ['a chauffeur without a time', 'blacklane', {}, 'Departure time is required'],
  ['a chauffeur with a time', 'blacklane', { pickupTimeMs: 1 }],
  ['no card', 'lyft', { selectedCard: null, card: cardPays(2000) }, 'Choose a card'],
  ['no card, all paid with points', 'lyft', { selectedCard: null, card: cardPays(0), points }],
  [
    'points that are still being chosen',
    'lyft',
    { card: cardPays(0), points: { ...points, isSettled: false } },
    'Checking your payment…',
  ],
  ['a split of an earlier price', 'lyft', { card: cardPays(1500, visa) }, 'Checking your payment…'],
  ['a split that isn’t known yet', 'lyft', { card: {} }, 'Checking your payment…'],
  [
    'a pickup at an airport without a flight',
    'blacklane',
    fromAirport,
    'Enter your flight number, so that your chauffeur can follow it',
  ],
  [
    'a flight without its airline',
    'blacklane',
    { ...fromAirport, flightDetails: { flightNumber: '1234' } },
    'Enter your flight number with its airline, like UA 1234',
  ],
  ['a drop-off at an airport without a flight', 'blacklane', { destination: airport, pickupTimeMs: 1 }],
])('%s with %s', (_, partner, change, ...messages) => {
  const { error } = SCHEMAS[partner].safeParse({ ...filled, ...change });
  expect((error?.issues ?? []).map(({ message }) => message)).toEqual(messages);
});

test.each([
  [airport, airport, { hidden: false, required: true }],
  [home, airport, { hidden: false, required: false }],
  [null, airport, { hidden: true, required: false }],
  [home, home, { hidden: true, required: false }],
])('flight details, case %#', (origin, destination, expected) => {
  expect(getFlightDetailsFormProps({ origin, destination })).toEqual(expected);
});

test('the request names only what pays, and the number in the form that is dialed', () => {
  const values = { ...filled, points: { ...points, amountCents: asCents(500) }, card: cardPays(1500, visa) };
  const request = toLyftRequest(values as ValidRideForm, 'INVITE', 'CODE');
  expect(request).toMatchObject({
    rideshareOfferCode: 'CODE',
    passengerDetails: { phoneNumber: '+12125550148' },
    payment: { card: { cardUuid: 'visa', amountCents: 1500 }, points: { points: 2858, amountCents: 500 } },
  });
  expect(request).not.toHaveProperty('pickupTimeMs');
  expect(request.payment).not.toHaveProperty('zelkCash');
  const zelkCash = { amountCents: asCents(2000) };
  const byCash = { ...filled, card: cardPays(0, visa), zelkCash };
  expect(toLyftRequest(byCash as ValidRideForm, 'INVITE').payment).toEqual({
    card: { cardUuid: 'visa', isZelkCard: false, amountCents: 0 },
    zelkCash: { amountCents: 2000 },
  });
  const ride = { ...values, origin: airport, flightDetails: { flightNumber: 'b6-0915' }, pickupTimeMs: 0 };
  expect(toBlacklaneRequest(ride as ValidRideForm, 'America/New_York')).toMatchObject({
    scheduledPickupTime: '1970-01-01T00:00:00.000Z',
    bookingDetails: { airlineCode: 'B6', flightNumber: '915' },
  });
});
