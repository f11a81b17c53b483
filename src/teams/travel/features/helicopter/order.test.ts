/*
 * Checks the path from a price to a booking request, and the forms and searches that lead up to
 * it. The first tests share one order of two seats, which each of them changes a little. The later
 * ones cover the choice of fares, the matching of locations and the prefilled passenger form,
 * where a free flight belongs to the member alone.
 */
import { asDollars } from '@core/services/format/money';
import type { TravelCredit } from '../travel-checkout/types';
import { toBladeCredit } from './blade-credits';
import { buildBladeBookingRequest, getBladeOrderPrice } from './order';
import {
  applyPrefill,
  applyPrefillToForms,
  createPassengerSchema,
  fromFormFields,
  getLockedFields,
  isPassengerReady,
  toFormFields,
  useBladePassengerPrefill,
} from './passenger-form';
import { findDefaultLocations, getFirstDay, getRegionOfBooking, getRoute, readBladeSearch } from './search-params';
import { getOfferedFares } from './use-fare-choice';

/**
 * The cast lets a test give only the fields that matter to credits.
 */
const credit = (type: string, amount: number, creditInstanceId?: string) =>
  ({ type, typeId: type, amount: asDollars(amount), creditInstanceId }) as TravelCredit;

const flight = { id: 'flight', pricePerSeat: 200 };
const fare = { id: 'flex', priceIncrementPerSeat: 50 };
/**
 * Two seats at 200 and 50 more for the fare make a total of 500, which is also the default of
 * `due` below.
 */
const base = {
  flight,
  fare,
  passengers: 2,
  upgrades: [],
  quantities: {},
  credits: [] as TravelCredit[],
};
const passenger = {
  name: 'A',
  firstName: 'A',
  lastName: '',
  weight: 80,
  weightUnit: 'KILOGRAMS',
  phone: '',
  email: '',
};
/**
 * Only the price depends on `order`. The upgrades and quantities of the request are fixed, and
 * they hold a bag taken twice, a car taken zero times and an upgrade that isn't offered.
 */
const request = (order: Partial<typeof base>, { connectingFlight = '', points = 0, due = 500 } = {}) =>
  buildBladeBookingRequest({
    flight,
    fare,
    price: getBladeOrderPrice({ ...base, ...order }),
    due,
    passengers: [passenger, passenger] as never,
    upgrades: [{ upgradeId: 'bag' }, { upgradeId: 'car' }],
    quantities: { bag: 2, car: 0, soldOut: 1 },
    points,
    cardId: 7,
    connectingFlight,
    luggagePolicy: 'soft',
  });

test('a request names only what was used', () => {
  // The bag is the only upgrade left. "soon" can't be read as a flight number, so neither an
  // airline nor a number is sent, and unused credits and points leave no zero behind.
  expect(request({}, { connectingFlight: 'soon' })).toEqual({
    publishedFareId: 'flight',
    fareClassId: 'flex',
    quantity: 2,
    amountInUSD: 500,
    cardId: '7',
    passengers: { passengers: [passenger, passenger] },
    selectedUpgrades: [{ upgradeId: 'bag', quantity: 2 }],
    luggagePolicy: 'soft',
  });
  // The airline is put in capitals and the leading zero of the number is dropped.
  expect(request({}, { connectingFlight: 'ua 0123' })).toMatchObject({ airline: 'UA', flightNumber: '123' });
});

// A free flight comes in two shapes: an ordinary Blade credit whose instance is in the flight's
// list of free ones, or a credit with its own type, which needs no list.
test.each([
  ['the flight names', credit('BLADE_CREDIT', 195, 'free-1'), ['free-1']],
  ['has a type of its own', { type: 'RODEDIZA_CREDIT', typeId: '', creditInstanceId: 'free-1' } as const, []],
])('a free flight that %s pays for one seat, and no card is charged for nothing', (_, given, freeFlightIds) => {
  // The price of one seat, 250, replaces whatever amount the credit had, be it 195 or none.
  const free = toBladeCredit(given, freeFlightIds, 250);
  expect(free.amount).toBe(250);
  // Of the total of 500 the free flight pays 250 and the other credit 100. The amount due is
  // passed in as zero, because the builder doesn't work it out from the points.
  const order = request({ credits: [free, credit('BLADE_CREDIT', 100)] }, { points: 15_000, due: 0 });
  expect(order).toMatchObject({
    amountInUSD: 0,
    rodedizaCreditUsed: true,
    rodedizaCreditInstanceId: 'free-1',
    bladeCreditAmount: 100,
    points: 15_000,
  });
  // A card was given, but it is named only when there is something to charge.
  expect(order).not.toHaveProperty('cardId');
});

test('a free flight that a booking couldn’t name pays for nothing', () => {
  // There is no instance to name in a request, so the credit is worth nothing, although its amount
  // said 195.
  expect(toBladeCredit(credit('RODEDIZA_CREDIT', 195), [], 250).amount).toBe(0);
});

test('tonight’s flights can be chosen from where it is tomorrow already', () => {
  // At this moment it is the 28th in UTC but still the evening of the 27th in New York, so the
  // 27th has to be on offer.
  jest.useFakeTimers({ now: Date.parse('2026-12-28T01:00:00Z') });
  expect(getFirstDay()).toBe('2026-12-27');
  jest.useRealTimers();
});

test('a change keeps the fare class of the booking', () => {
  // The second result has no fare classes at all, and "c" below is in no result. Both give an
  // empty list.
  const results = [{ product: { id: 'a' }, fareClasses: [fare, { id: 'saver', name: '' }] }, { product: { id: 'b' } }];
  const ids = (flightId: string, fareClassId?: string) =>
    getOfferedFares(results as never, flightId, fareClassId).map(({ id }) => id);
  // Without a class all fares of the flight are offered. With one only that fare is, and if the
  // flight doesn't have it, nothing takes its place.
  expect([ids('a'), ids('a', 'flex'), ids('a', 'other'), ids('b'), ids('c')]).toEqual([
    ['flex', 'saver'],
    ['flex'],
    [],
    [],
    [],
  ]);
});

describe('locations', () => {
  const jfk = { name: 'JFK Airport', locationType: 'AIRPORT', stationCode: 'JFK', airportCode: 'JFK' };
  // One city can stand for several heliports, with their codes in a single text.
  const city = { name: 'Manhattan', locationType: 'CITY', stationCode: 'JRA, TSS' };
  const all = [
    { ...city, destinations: [jfk] },
    { ...jfk, destinations: [city] },
  ];

  test('defaults are found by one of several codes or by name, and a destination needs its origin', () => {
    // "TSS" is the second code in the city's text, so a match with the whole text wouldn't find
    // it.
    expect(findDefaultLocations(all, { origin: { stationCode: 'TSS' }, destination: jfk })).toMatchObject({
      from: city,
      to: jfk,
    });
    expect(findDefaultLocations(all, { origin: { name: 'Manhattan' } }).from?.name).toBe('Manhattan');
    // A destination is looked for among those of the origin, so without an origin there is none.
    expect(findDefaultLocations(all, { destination: jfk }).to).toBeUndefined();
  });

  // The direction is the kind of place the flight leaves from. The region and the airport stay the
  // same both ways.
  test.each([
    ['TSS', 'JFK', 'CITY'],
    ['JFK', 'JRA', 'AIRPORT'],
  ])('a booking from %s to %s', (originStationCode, destinationStationCode, direction) => {
    expect(getRegionOfBooking(all, { originStationCode, destinationStationCode })).toEqual({
      regionName: 'Manhattan',
      airport: 'JFK',
      direction,
    });
  });

  test('a flight from another of the city’s heliports is for the same trip, and one to another airport or back isn’t', () => {
    const [first, ...others] = ['JRA-JFK', 'TSS-JFK', 'JRA-EWR', 'JFK-JRA'].map((ends) => {
      const [originStationCode = '', destinationStationCode = ''] = ends.split('-');
      return getRoute(all, { originStationCode, destinationStationCode });
    });
    // The routes are compared with ===, so getRoute has to return the very same value for the same
    // trip. A new object on each call would fail here.
    expect(others.map((route) => route === first)).toEqual([true, false, false]);
  });

  test('a link that names no whole search is none', () => {
    const link = {
      regionName: 'Manhattan',
      airport: 'JFK',
      direction: 'CITY',
      date: '2026-05-02',
      time: '9:00',
    } as const;
    // The number comes as text and is brought down to the most passengers allowed.
    expect(readBladeSearch({ ...link, passengers: '40' })?.passengers).toBe(6);
    // February has no 30th day, and one bad field is enough to drop the whole search.
    expect(readBladeSearch({ ...link, date: '2026-02-30' })).toBeUndefined();
  });
});

test('the free flight isn’t filled in with a parent’s details who has the member’s name', () => {
  const member = { firstName: 'Cora', lastName: 'Lindqvist', email: 'cora@zelk.test', dateOfBirth: '1982-09-23' };
  // She has the member's first and last name. Only the email and the date of birth tell them
  // apart.
  const mother = { ...member, id: '1', email: 'mom@zelk.test', dateOfBirth: '1951-02-03', weight: 61 };
  // The hook is called outside a component here, which works only as long as it uses no React hook
  // that needs a render.
  const prefill = (...others: { id: string; weight: number }[]) =>
    useBladePassengerPrefill({
      isRodedizaCreditEnabled: true,
      user: member,
      travelerProfilesData: [mother, ...others],
      firstPassengerId: 'p1',
    });
  // The member's details still come from the account. Just the weight stays empty, since 61
  // belongs to the mother.
  expect(applyPrefill(undefined, prefill())).toMatchObject({ ...member, weight: undefined });
  // This profile has the member's date of birth too, so its weight is taken, as text for the form.
  expect(applyPrefill(undefined, prefill({ ...member, id: '2', weight: 68 }))).toMatchObject({
    ...member,
    weight: '68',
  });
});

test('only the free flight fills in and locks the member’s own details, and never an empty one', () => {
  const user = { firstName: 'Cora', lastName: 'Lindqvist', email: 'cora@zelk.test', phoneNumber: '' };
  // Names match whatever their case, but the first profile has no weight, so the 68 has to come
  // from the second.
  const profiles = [
    { id: '1', firstName: 'CORA', lastName: 'lindqvist' },
    { id: '2', firstName: 'Cora', lastName: 'Lindqvist', weight: 68, weightUnit: 'KILOGRAMS' as const },
  ];
  const prefill = (isRodedizaCreditEnabled: boolean) =>
    useBladePassengerPrefill({
      isRodedizaCreditEnabled,
      user: user as never,
      travelerProfilesData: profiles,
      firstPassengerId: 'p1',
    });
  // Without the free flight the entry is left as it was.
  expect(applyPrefill({ firstName: 'Someone' }, prefill(false))).toEqual({ firstName: 'Someone' });

  const locked = prefill(true);
  // Ben's weight goes with his name. Keeping 95 would put one person's weight under another's
  // name.
  expect(applyPrefill({ firstName: 'Ben', lastName: 'Okoro', weight: '95' }, locked)).toMatchObject({
    firstName: 'Cora',
    weight: '68',
  });
  // The entry is the member's own already, so the 70 she typed wins over the 68 in her profile,
  // and only what is missing is filled in.
  const entry = applyPrefill({ firstName: 'Cora', lastName: 'Lindqvist', weight: '70' }, locked);
  expect(entry).toMatchObject({ firstName: 'Cora', weight: '70', weightUnit: 'KILOGRAMS' });
  // Who flies on the first seat now was the second passenger before.
  const forms = { p1: { firstName: 'Ben', lastName: 'Okoro' }, p2: { firstName: 'Cora', lastName: 'Lindqvist' } };
  // The member now has the first seat, and her old form on the second is dropped so that she isn't
  // entered twice.
  expect(Object.keys(applyPrefillToForms(forms, 'p1', locked))).toEqual(['p1']);
  expect(applyPrefillToForms(forms, 'p1', prefill(false))).toEqual(forms);
  const lockedFields = locked.disabledFieldsByPassenger?.p1;
  // The phone number isn't locked, because the account has none and the member must be able to
  // type it.
  expect([...getLockedFields(lockedFields, entry)]).toEqual(['firstName', 'lastName', 'email']);
  // The partner couldn't call them.
  expect(isPassengerReady(entry, lockedFields)).toBe(false);
  const complete = { ...entry, phoneNumber: '+17185550127', dateOfBirth: '1982-09-23' };
  expect(isPassengerReady(complete, lockedFields)).toBe(true);
});

test('a locked name with a period keeps nobody from saving their weight', () => {
  // The period makes the last name fail its check, and a locked field can't be corrected. A locked
  // name is therefore let through.
  const entry = toFormFields({ firstName: 'Cora', lastName: 'St. John', dateOfBirth: '1982-09-23', weight: '70' });
  // A successful parse has no error, so undefined stands for no issues.
  const errors = (...locked: string[]) =>
    createPassengerSchema(false, new Set(locked))
      .safeParse(entry)
      .error?.issues.map(({ path }) => path.join('.'));
  expect([errors(), errors('firstName', 'lastName')]).toEqual([['lastName'], undefined]);
});

test('the form gives back what it was given', () => {
  const entry = {
    firstName: 'Ada',
    lastName: 'Moreno',
    title: 'ms',
    gender: 'f',
    weight: '80',
    weightUnit: 'KILOGRAMS',
  };
  const full = { ...entry, dateOfBirth: '1991-04-17', middleName: '', email: '', phoneNumber: '+17185550127' };
  // Converting to form fields and back loses nothing, not even the empty middle name and email.
  expect(fromFormFields(toFormFields(full))).toEqual(full);
  // As the field gives a US number.
  expect(fromFormFields({ ...toFormFields(full), phoneNumber: '7185550127' })).toEqual(full);
});
