/*
 * Pins down the rules of a BLADE booking by example, from the search through fares, upgrades and
 * payment to a later change of passengers. Passengers appear in two shapes: as a form holds them,
 * with texts such as '80', 'f' and '04/17/1991', and as they are sent or booked, with 80, 'female'
 * and '1991-04-17'. Several tests check that going from one shape to the other loses nothing.
 * `toMatchObject` is used where a result may hold more than the test cares about.
 */
import { CurrencyCode } from '@core/services/format/money';
import { getCalendarEventForBladeBooking, isBladeBookingActionable } from './bookings';
import { buildChangedPassengers, buildModificationInitialValues, toBladeFormValues } from './change';
import { BladeReservationStatus } from './enums';
import {
  computeBladeFarePointsEquivalent,
  getBladeCheckoutValidationHint,
  getBladeFareSelectButtonAriaLabel,
  getUpgradeIconToken,
  getUpgradesTotal,
} from './fares';
import {
  buildBladePassengers,
  buildBladePassengersFromFormValues,
  getPassengerDetails,
  isBladePassengerComplete,
} from './passengers';
import { formatBladeAmountPaid, formatBladePaymentValue, getBladeTransactionLineItems } from './payments';
import { buildBladeRegionNavParams, deriveBladeRegionSearchParams } from './search';
import type { BladeReservation } from './types';

const city = { name: 'Manhattan', locationType: 'CITY' };
const jfk = { name: 'JFK Airport', locationType: 'AIRPORT', airportCode: 'JFK' };
const newark = { name: 'Newark Airport', locationType: 'AIRPORT', airportCode: 'EWR' };

// The first two rows are the same trip in both directions: city and airport stay the same and just
// the last value, the kind of the starting place, differs. Between two airports, the first takes
// the city's part under its full name. A location without a type leaves both names empty.
test.each([
  [city, jfk, ['Manhattan', 'JFK', 'CITY']],
  [jfk, city, ['Manhattan', 'JFK', 'AIRPORT']],
  [newark, jfk, ['Newark Airport', 'JFK', 'CITY']],
  [{ name: 'Manhattan' }, jfk, ['', '', 'CITY']],
])('the region of a search: %#', (from, to, expected) => {
  // The values are compared without their keys, so the rows depend on the order in which the
  // result lists its properties.
  expect(Object.values(deriveBladeRegionSearchParams(from, to))).toEqual(expected);
});

test('a search needs two complete locations and carries the clock time', () => {
  // Months count from 0, so 4 is May. The date is built on the device's clock, and the hour is
  // expected without a leading zero.
  const time = new Date(2026, 4, 2, 9, 5);
  expect(buildBladeRegionNavParams(city, jfk, '2026-05-02', time, 2)).toMatchObject({ time: '9:05', passengers: 2 });
  expect(buildBladeRegionNavParams({ name: 'Manhattan' }, jfk, '2026-05-02', time, 2)).toBeUndefined();
});

// The rows are priced for three passengers. Two bags cost 2 × 25.5 = 51, and a seat price of
// 33.335 comes to 100.005, rounded up to 100.01. A seat price of 0 gives way to the total of 40.
// An upgrade with no maximum quantity is charged once, even when the quantity is 2.
test.each([
  ['several pieces of luggage', { config: { maxQuantity: 3 }, price: { total: 25.5 } }, 2, 51],
  ['each seat, half a cent up', { config: { appliedPerSeat: true }, price: { perSeat: 33.335 } }, 1, 100.01],
  ['a free price per seat', { config: { appliedPerSeat: true }, price: { perSeat: 0, total: 40 } }, 1, 40],
  ['a single choice, once', { price: { total: 85 } }, 2, 85],
  ['not chosen', { price: { total: 85 } }, 0, 0],
])('upgrades cost: %s', (_name, upgrade, quantity, total) => {
  expect(getUpgradesTotal([{ upgradeId: 'u', ...upgrade }], { u: quantity }, 3)).toBe(total);
});

// Within luggage, the name picks between the two suitcases. A name that nothing matches still gets
// an icon, the plus sign.
test.each([
  [{ name: 'Rolling bag', displayCategory: 'luggage' }, 'suitcase-rolling-regular'],
  [{ name: 'Golf clubs', displayCategory: 'luggage' }, 'suitcase-regular'],
  [{ name: 'Car to the heliport', groundConnect: true }, 'nav-arrow-regular'],
  [{ name: 'Champagne' }, 'champagne-regular'],
  [{ name: 'Surprise' }, 'plus-circle-regular'],
])('the icon of %j', (upgrade, icon) => {
  expect(getUpgradeIconToken({ upgradeId: 'u', ...upgrade })).toBe(icon);
});

// A cap of 0 stands for no limit, so nine passengers can still select that fare. The label also
// has to switch between "passenger" and "passengers".
test.each([
  [1, 2, 'Saver fare unavailable, max 1 passenger'],
  [2, 3, 'Saver fare unavailable, max 2 passengers'],
  [0, 9, 'Select Saver fare'],
])('a fare for up to %i, asked for %i', (quantityCap, passengers, label) => {
  expect(getBladeFareSelectButtonAriaLabel({ id: 'f', name: 'Saver', quantityCap }, passengers)).toBe(label);
});

// The prices are for two passengers: (1,000 + 500) × 2 = 3,000. A total that the fare brings along
// is used as it is, even when it is 0. An increase known just in dollars, or a missing base, gives
// undefined, not a price that is too low.
test.each([
  [{ totalPointsEquivalent: 0 }, undefined, 0],
  [{ priceIncrementPerSeatPoints: 500 }, 1000, 3000],
  [{ priceIncrementPerSeat: 0 }, 1000, 2000],
  [{ priceIncrementPerSeat: 50 }, 1000, undefined],
  [{ priceIncrementPerSeatPoints: 500 }, undefined, undefined],
])('the points price of %j from %s a seat', (fare, base, points) => {
  expect(computeBladeFarePointsEquivalent({ id: 'f', name: 'Flex', ...fare }, base, 2)).toBe(points);
});

test('the first unmet requirement is named', () => {
  // Starts with everything met, so that a case names just what it takes away.
  const met = { paymentMethodSatisfied: true, upgradePreferencesSatisfied: true, termsSatisfied: true };
  const hint = (unmet: Partial<typeof met & { addressPrompt: string }>) =>
    getBladeCheckoutValidationHint({ ...met, ...unmet });
  // The first case lacks both a card and the terms, and the card is named. An empty address prompt
  // falls back to the standard text.
  expect([
    hint({ paymentMethodSatisfied: false, termsSatisfied: false }),
    hint({ upgradePreferencesSatisfied: false, addressPrompt: '' }),
    hint({ upgradePreferencesSatisfied: false, addressPrompt: 'Where to?' }),
    hint({ termsSatisfied: false }),
    hint({}),
  ]).toEqual([
    'Choose or add a card',
    'Choose a pickup address',
    'Where to?',
    'Accept the terms to continue',
    undefined,
  ]);
});

// In the first row the Zelk Cash isn't named next to the card and the points; in the second it is,
// as the one thing that paid. Without a split, the total in dollars is shown.
test.each([
  [{ cashCharged: 100, pointsUsed: 5000, zelkCashUsed: 20 }, '$100.00 + 5,000 pts'],
  [{ cashCharged: 0, zelkCashUsed: 20 }, '$20.00 Zelk Cash'],
  [{ totalAmountUsd: 195 }, '$195.00'],
])('a payment of %j', (summary, text) => {
  expect(formatBladePaymentValue(summary, CurrencyCode.USD)).toBe(text);
});

test('a flight that a credit paid for cost the member nothing', () => {
  // The summary is the same in both cases and shows nothing charged. Just the credit on the
  // transaction tells a flight that was covered from one whose split is unknown, which shows its
  // total.
  const paymentSummary = { cashCharged: 0, pointsUsed: 0, zelkCashUsed: 0, totalAmountUsd: 200 };
  const paid = (bladeCreditAmount: number) =>
    formatBladeAmountPaid({ paymentSummary, transactions: [{ bladeCreditAmount }] }, CurrencyCode.USD);
  expect([paid(200), paid(0)]).toEqual(['$0.00', '$200.00']);
});

test('the lines of a transaction name what paid', () => {
  const lines = (transaction: Parameters<typeof getBladeTransactionLineItems>[0]) =>
    getBladeTransactionLineItems(transaction, CurrencyCode.USD).map(({ label, formattedAmount }) => [
      label,
      formattedAmount,
    ]);
  // The points line gives their worth first and their number in brackets.
  expect(lines({ bladeCreditAmount: 50, pointsUsed: 2000, pointsValueUsd: 20, cashAmount: 125 })).toEqual([
    ['BLADE credit', '$50.00'],
    ['Points', '$20.00 (2,000 pts)'],
    ['Card', '$125.00'],
  ]);
  // Points without a known worth get no line of their own, and the whole total stands under the
  // card.
  expect(lines({ pointsUsed: 2000, totalAmountUsd: 20 })).toEqual([['Card', '$20.00']]);
});

describe('passengers', () => {
  const ada = {
    firstName: 'Ada',
    lastName: 'Moreno',
    gender: 'f',
    title: 'ms',
    weight: '80',
    dateOfBirth: '04/17/1991',
  };

  // The unit comes either as a plain id or as the option picked from a list, and both must be sent
  // as the id. The weight must not be converted on the way.
  test.each(['KILOGRAMS', { id: 'KILOGRAMS', label: 'kg' }])('80 kilograms stay 80 kilograms: %j', (weightUnit) => {
    const sent = {
      name: 'Ada Moreno',
      title: 'Ms',
      gender: 'female',
      birthday: '1991-04-17',
      weight: 80,
      weightUnit: 'KILOGRAMS',
      phone: '',
    };
    expect(buildBladePassengers({ a: { ...ada, weightUnit } })).toMatchObject([sent]);
    // The ids set the order and the length of the list. `b` has no form yet, but keeps its place
    // as a passenger with an empty name.
    expect(buildBladePassengersFromFormValues(['b', 'a'], { a: { ...ada, weightUnit } })).toMatchObject([
      { name: '' },
      sent,
    ]);
  });

  // A weight has to be a number above 0. The passenger in these rows has no phone, email or weight
  // unit, so none of them is needed to count as complete.
  test.each([
    ['', false],
    ['abc', false],
    ['0', false],
    ['-70', false],
    ['72.5', true],
  ])('a weight of "%s" is enough to fly: %s', (weight, expected) => {
    expect(isBladePassengerComplete({ ...ada, weight })).toBe(expected);
  });

  test('details leave out what is unknown', () => {
    expect(getPassengerDetails({ email: 'ada@zelk.test' })).toEqual([{ label: 'Email', value: 'ada@zelk.test' }]);
    // The order is fixed by the result, not by the input: the weight is given first here and
    // listed last. Without a unit, it is a bare number.
    expect(getPassengerDetails({ weight: 80, gender: 'female', birthday: '1991-04-17' })).toEqual([
      { label: 'Date of birth', value: 'Apr 17, 1991' },
      { label: 'Gender', value: 'Female' },
      { label: 'Weight', value: '80' },
    ]);
  });
});

describe('a change of passengers', () => {
  const booked = {
    firstName: 'Cora',
    lastName: 'Lindqvist',
    phone: '1',
    weight: 68,
    weightUnit: 'KILOGRAMS',
    gender: 'female',
  } as const;
  // `passengerIndex` points into `passengerIds`, so 0 is `p1` and 1 is `p2`. The index 5 has no
  // passenger there, and that entry must vanish without adding a form.
  const input = {
    passengerInitialValues: { p1: { email: 'old@zelk.test' }, p2: {} },
    passengerIds: ['p1', 'p2'],
    originalPassengers: [booked],
    passengerMatchMap: {
      first: { passengerIndex: 0, firstName: 'Coralie', title: 'ms', email: '' },
      second: { passengerIndex: 1, firstName: 'Nils', weight: 0, weightUnit: { id: 'KILOGRAMS', label: 'kg' } },
      gone: { passengerIndex: 5, firstName: 'Nobody' },
    },
  };

  test('known details are laid over the form', () => {
    // An empty email doesn't wipe the one already in the form, but a weight of 0 is a value and
    // arrives as '0'.
    expect(buildModificationInitialValues({ ...input, rodedizaCreditUsedInOriginal: false })).toEqual({
      p1: { email: 'old@zelk.test', firstName: 'Coralie', title: 'ms' },
      p2: { firstName: 'Nils', weight: '0', weightUnit: 'KILOGRAMS' },
    });
  });

  test('the passenger of the status credit keeps the booked identity', () => {
    // The booked name Cora wins over Coralie. The title, which the booking doesn't have, still
    // comes from the matched details.
    const { p1 } = buildModificationInitialValues({ ...input, rodedizaCreditUsedInOriginal: true });
    expect(p1).toMatchObject({ firstName: 'Cora', title: 'ms', phoneNumber: '1', weight: '68', gender: 'f' });
  });

  test('a fixed first passenger is sent as booked, with the middle name of the form', () => {
    // The name and the weight typed for `p1` differ from the booking on purpose: neither may be
    // sent.
    const forms = {
      p1: { firstName: 'Someone', middleName: 'Eva', lastName: 'Else', weight: '1' },
      p2: { weight: '70' },
    };
    expect(buildChangedPassengers(forms, booked)).toMatchObject([
      { name: 'Cora Lindqvist', middleName: 'Eva', weight: 68, weightUnit: 'KILOGRAMS' },
      { weight: 70 },
    ]);
    // Without a fixed passenger the form itself is sent, so booked details turned into form texts
    // must come back as the same values.
    expect(buildChangedPassengers({ p1: toBladeFormValues(booked) })).toMatchObject([
      { weight: 68, weightUnit: 'KILOGRAMS', gender: 'female' },
    ]);
  });
});

describe('a booking', () => {
  // The origin has just a code and the destination just a name, which lets the calendar test show
  // that either can stand in the label.
  const booking: BladeReservation = {
    id: '1',
    status: BladeReservationStatus.CONFIRMED,
    departureDatetime: new Date(2026, 4, 2, 9, 30).toISOString(),
    originStationCode: 'JRA',
    destinationStationName: 'JFK Airport',
    passengerCount: 1,
    passengers: [],
  };

  test('can be changed until it leaves', () => {
    // Departures are set relative to the current time, a minute to either side. The canceled
    // booking lies ahead as well, so its status alone rules it out.
    const at = (minutes: number, status: BladeReservationStatus = 'CONFIRMED') =>
      isBladeBookingActionable({
        status,
        departureDatetime: new Date(Date.now() + minutes * 60_000).toISOString(),
      });
    expect([at(1), at(-1), at(1, 'CANCELLED')]).toEqual([true, false, false]);
  });

  test('lasts an hour in the calendar when its arrival is unknown', () => {
    // The departure is stored as an instant, but the calendar is expected to show 09:30 on the
    // device's clock, in a text without a zone.
    expect(getCalendarEventForBladeBooking(booking)).toMatchObject({
      label: 'BLADE: JRA → JFK Airport',
      locationName: 'JRA',
      startDateTime: '2026-05-02T09:30:00',
      endDateTime: '2026-05-02T10:30:00',
    });
  });
});
