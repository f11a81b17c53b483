import { TextDecoder } from 'node:util';
import { renderScreen } from '@app/navigation/test-support';
import { getZelkUser } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import { useLoyaltyRecordQuery } from '@core/features/loyalty/requests';
import { createAppStore } from '@core/features/store/create-store';
import { saveFormDraft } from '@core/features/store/form-drafts';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { answerPrompt, getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { type ComponentType, type ReactNode, useState } from 'react';
import { FlightSelector } from './parts/FlightSelector';
import { usePassengerRows } from './parts/PassengerSheet';
import { BLADE_PREFILL_LOCKED_FIELDS } from './passenger-form';
import BladeBookingScreen from './screens/BladeBookingScreen';
import BladeChangeCheckoutScreen from './screens/BladeChangeCheckoutScreen';
import BladeChangeSearchScreen from './screens/BladeChangeSearchScreen';
import BladeCheckoutScreen from './screens/BladeCheckoutScreen';
import BladeConfirmationScreen from './screens/BladeConfirmationScreen';
import BladePickupAddressScreen from './screens/BladePickupAddressScreen';
import BladeResultsScreen from './screens/BladeResultsScreen';
import { getRoute } from './search-params';
import { passengersEntered } from './state';
import { useBladeChangeLookUp } from './use-look-ups';

Object.assign(globalThis, { TextDecoder });

jest.mock('@core/services/content/use-content-query', () => ({
  useContentQuery: () => ({ data: { allBladeLocations: [] }, refetch() {} }),
}));

function renderInApp(content: ReactNode, get?: (request: { url: string }) => Promise<object>) {
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(getZelkUser({ firstName: 'Ada' }));
  renderScreen(store, { Screen: content });
}

function show(Screen: ComponentType<{ route: never }>, booking: object) {
  const details = { bladeOrderId: 'b', departureDatetime: '2087-03-01T15:00:00Z', passengerCount: 1, ...booking };
  renderInApp(<Screen route={{ params: { bladeOrderId: 'b' } } as never} />, async () => ({
    data: { passengers: [], upgrades: [], ...details },
  }));
}

test.each([
  ['CONFIRMED', 'Booking confirmed', 'Booking confirmed'],
  ['COMPLETED', 'Booking confirmed', 'You’ve taken this flight'],
  ['PENDING', 'Confirming your booking', 'Booking pending'],
  ['ON_A_WAITING_LIST', 'Confirming your booking', 'Booking pending'],
  ['EXTERNALLY_CANCELLED', 'Booking canceled', 'BLADE canceled this flight'],
])('a booking that is %s says "%s", and "%s" on its own page', async (status, title, banner) => {
  show(BladeConfirmationScreen, { status });
  await screen.findByText(title);
  show(BladeBookingScreen, { status });
  await screen.findByText(banner);
});

test.each([
  ['Ada', 'You’re flying, Ada'],
  ['Jonah', 'Booking confirmed'],
])('a flight that Ada booked for %s says "%s"', async (firstName, title) => {
  show(BladeConfirmationScreen, { status: 'CONFIRMED', passengers: [{ firstName }] });
  await screen.findByText(title);
});

test('a canceled flight leads to its refund and to help, and promises neither one of its fare nor a check-in', async () => {
  const transactions = [
    { type: 'BOOKING', cashAmount: 395, totalAmountUsd: 395 },
    { type: 'CANCELLATION', cashAmount: 345 },
  ];
  const flight = { farePolicies: ['Cancel for a full refund'], originStationAddress: '6 East River Piers' };
  show(BladeBookingScreen, { status: 'CANCELLED', transactions, ...flight });
  fireEvent.click(await screen.findByText('See your refund'));
  await screen.findByText('$345.00');
  expect(screen.getByText('Get help with this flight')).toBeTruthy();
  expect(screen.getByText('Saturday, March 1, 2087')).toBeTruthy();
  expect(screen.queryByText('Cancel for a full refund')).toBeNull();
  expect(screen.queryByText('Check in 30 minutes early at')).toBeNull();
});

test.each([
  ['by card', { card: 395 }, { bladeCredit: 395 }, 2],
  ['with a free flight', { freeFlight: true }, { freeFlight: true }, 0],
])(
  'who cancels a flight paid for %s chooses where the refund goes only if that makes a difference',
  async (_, toCard, toCredit, ways) => {
    const nothing = { card: 0, bladeCredit: 0, points: 0, zelkCash: 0, freeFlight: false };
    const refunds = [
      { method: 'ORIGINAL_PAYMENT', ...nothing, ...toCard },
      { method: 'BLADE_CREDIT', ...nothing, ...toCredit },
    ];
    show(BladeBookingScreen, { status: 'CONFIRMED', refunds });
    fireEvent.click(await screen.findByText('See your refund first'));
    await screen.findByText('Your fare gives you this back when you cancel before departure.');
    expect(screen.queryAllByRole('radio')).toHaveLength(ways);
  },
);

test('who paid with points reads that a fare without a refund returns none of them', async () => {
  show(BladeBookingScreen, { status: 'CONFIRMED', paymentSummary: { pointsUsed: 17_500 }, refunds: [] });
  fireEvent.click(await screen.findByText('See your refund first'));
  await screen.findByText('Your fare isn’t refundable, so you won’t get anything back.');
});

const PointsBalance = () => <p>{useLoyaltyRecordQuery(true).availablePoints} points</p>;

test.each([
  ['CANCELLED', 'Booking canceled', '$395.00'],
  ['FAILED', 'Booking failed', undefined],
])('what paid for a booking that turns out to be %s is back', async (status, banner, paid) => {
  const booking = { bladeOrderId: 'b', departureDatetime: '2087-03-01T15:00:00Z', status };
  const paymentSummary = { cashCharged: 395 };
  let points = 0;
  renderInApp(
    <>
      <PointsBalance />
      <BladeBookingScreen route={{ params: { bladeOrderId: 'b' } } as never} />
    </>,
    async ({ url }) => {
      if (url !== '/loyalty/user') return { data: { ...booking, paymentSummary } };
      points += 8000;
      return { data: { availablePoints: points, currentTierName: 'Blue' } };
    },
  );
  await screen.findByText(banner);
  expect(screen.queryByText(/^\$395/)?.textContent).toBe(paid);
  await screen.findByText('16000 points');
});

test('a booking that doesn’t say its route leads to support, since no search can find other flights', async () => {
  show(BladeChangeSearchScreen, { status: 'CONFIRMED' });
  expect(await screen.findByRole('button', { name: 'Get help' })).toBeTruthy();
  expect(screen.queryByText('We couldn’t load flights')).toBeNull();
});

test('a search is edited in the form that it came from', async () => {
  const get = async () => ({ data: [] });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const params = { regionName: 'Manhattan', airport: 'JFK', direction: 'CITY', date: '2087-03-01', time: '9:00' };
  const routes = [{ name: 'BladeSearch' }, { name: 'BladeResults', params }];
  renderScreen(store, { BladeSearch: null, BladeResults: BladeResultsScreen }, { routes });
  fireEvent.click((await screen.findAllByRole('button', { name: 'Edit search' }))[0] as HTMLElement);
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['BladeSearch']);
});

test('an add-on is offered at the rate that is charged for it, and not without a price', async () => {
  const times = { departureDatetime: '2087-03-01T15:00:00Z', arrivalDatetime: '2087-03-01T15:10:00Z' };
  const upgrades = [
    { upgradeId: 'escort', name: 'Escort', config: { appliedPerSeat: true }, price: { perSeat: 45 } },
    {
      upgradeId: 'bag',
      name: 'Bag',
      config: { appliedPerSeat: true, maxQuantity: 3 },
      price: { perSeat: 9, total: 25 },
    },
    { upgradeId: 'car', name: 'Car', groundConnect: true, price: {} },
  ];
  const quote = {
    product: { id: 'f', originStationName: 'East 34th Street', pricePerSeat: 0, ...times },
    fareClasses: [{ id: 'flex', name: 'Flex' }],
    upgrades,
    luggagePolicy: { id: 'soft', text: 'One soft bag' },
  };
  const orders: object[] = [];
  const post = async ({ body }: { body: object }) => {
    orders.push(body);
    throw new Error('No connection');
  };
  const get = async ({ url }: { url: string }) => ({ data: url.includes('/blade/flights/') ? quote : {} });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  // Chosen while the car still had a price.
  store.dispatch(
    saveFormDraft({
      formKey: `BLADE:upgrades:${getRoute([], {})}`,
      values: { choice: { car: 1 }, chosenAt: Date.now() },
    }),
  );
  const values = { firstName: 'Ada', lastName: 'Moreno', dateOfBirth: '1990-01-01', weight: '150' };
  const contact = { email: 'a@b.co', phoneNumber: '+12125550148' };
  store.dispatch(passengersEntered({ flightId: 'f', changed: { 'passenger-1': { ...values, ...contact } } }));
  const params = { publishedFareId: 'f', fareClassId: 'flex' };
  renderScreen(store, { BladeCheckout: BladeCheckoutScreen }, { params, wrapper: WalletProvider });

  await screen.findByText(/add-on you chose isn’t available/);
  const cards = ['Escort', 'Bag', 'Car'].map((name) => screen.queryAllByRole('group', { name })[0]?.textContent);
  expect(cards).toEqual([
    expect.stringMatching(/^Escort.*45.* per passenger/),
    expect.stringMatching(/^Bag.*25.* each/),
    undefined,
  ]);
  fireEvent.click(screen.getByRole('checkbox', { name: /I accept/ }));
  fireEvent.click(await screen.findByRole('button', { name: /^Book for/ }));
  await waitFor(() => expect(orders).toHaveLength(1));
  expect(orders[0]).toMatchObject({ selectedUpgrades: [] });
});

const times = { departureDatetime: '2087-03-01T15:00:00Z', arrivalDatetime: '2087-03-01T15:10:00Z' };
const flight = { id: 'f', originStationName: 'East 34th Street', pricePerSeat: 195, seatsLeft: 4, ...times };
const offered = {
  product: flight,
  fareClasses: [{ id: 'flex', name: 'Flex' }],
  luggagePolicy: { id: 'soft', text: '' },
};

test('the car and its typed address stay for another time, and a flight elsewhere needs an address of its own', async () => {
  const upgrades = [{ upgradeId: 'car', name: 'Car', groundConnect: true, price: { total: 95 } }];
  const get = async ({ url }: { url: string }) => {
    const [, id = ''] = /flights\/(\w+)$/.exec(url) ?? [];
    return { data: id ? { ...offered, product: { ...flight, id, originStationCode: id.slice(0, 3) }, upgrades } : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const screens = { BladeCheckout: BladeCheckoutScreen, BladePickupAddress: BladePickupAddressScreen };
  function open(publishedFareId: string) {
    const params = { publishedFareId, fareClassId: 'flex' };
    return renderScreen(store, screens, { params, wrapper: WalletProvider }).unmount;
  }
  const addCar = async () => fireEvent.click(await screen.findByRole('switch', { name: 'Car' }));

  const leave = open('NYC1');
  await addCar();
  fireEvent.click(await screen.findByText('Add address'));
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: '12 Alder Court, Brooklyn' } });
  act(() => navigationRef.goBack());
  expect(await screen.findByText('No address yet')).toBeTruthy();
  fireEvent.click(screen.getByText('Add address'));
  expect(await screen.findByRole('textbox')).toHaveProperty('value', '12 Alder Court, Brooklyn');
  fireEvent.click(screen.getByRole('button', { name: 'Save address' }));
  await screen.findByText('12 Alder Court, Brooklyn');
  leave();

  const leaveSame = open('NYC2');
  await screen.findByText('12 Alder Court, Brooklyn');
  leaveSame();

  open('LAX1');
  await addCar();
  fireEvent.click(await screen.findByText('Add address'));
  expect(await screen.findByRole('textbox')).toHaveProperty('value', '');
});

test.each([
  ['the list', { BladeResults: BladeResultsScreen }, 'No flights at that time'],
  ['the checkout', { BladeCheckout: BladeCheckoutScreen }, 'Choose another flight'],
])('whoever comes back to %s after a flight has left is told so', async (_, screens, text) => {
  let hasLeft = false;
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/blade/flights')) return { data: hasLeft ? [] : [offered] };
    if (!url.includes('/blade/flights/')) return { data: {} };
    if (hasLeft) throw { isAxiosError: true, response: { status: 404 } };
    return { data: offered };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const search = { regionName: 'Manhattan', airport: 'JFK', direction: 'CITY', date: '2087-03-01', time: '9:00' };
  const params = { ...search, publishedFareId: 'f', fareClassId: 'flex' };
  renderScreen(store, screens, { params, wrapper: WalletProvider });
  await screen.findAllByText('East 34th Street');
  expect(screen.queryByText(text)).toBeNull();
  hasLeft = true;
  act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  await screen.findByText(text);
});

test('what the member types for their free flight counts, even if the sheet was open before their details came', async () => {
  const credit = { type: 'BLADE_CREDIT', typeId: '', creditInstanceId: 'free', amount: 195 };
  let answerTravelers = (_: object) => {};
  const get = async ({ url }: { url: string }) => {
    if (url === '/travel/traveler-profiles') return new Promise<object>((resolve) => (answerTravelers = resolve));
    if (url.includes('/blade/flights/')) return { data: { ...offered, freeFlightCreditIds: ['free'] } };
    return { data: url === '/travel/credits' ? { credits: [credit] } : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const member = { firstName: 'Ada', lastName: 'Moreno', dateOfBirth: '1990-01-01' };
  const traveler = { id: 'ada', ...member, email: 'a@b.co', phoneNumber: '+12125550148' };
  store.dispatch(getZelkUser(member));
  const params = { publishedFareId: 'f', fareClassId: 'flex' };
  renderScreen(store, { BladeCheckout: BladeCheckoutScreen }, { params, wrapper: WalletProvider });
  fireEvent.click(await screen.findByText('Add details'));
  await act(async () => answerTravelers({ data: [traveler] }));
  await screen.findByText(/Your free flight is for you/);
  fireEvent.change(screen.getByRole('textbox', { name: /Weight/ }), { target: { value: '150' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save passenger' }));
  await screen.findByText('Ada Moreno');
  await waitFor(() => expect(screen.queryByText('Add details')).toBeNull());
});

function Party({ route }: { route?: string }) {
  const contact = { email: 'a@b.co', phoneNumber: '+12125550148' };
  const person = { dateOfBirth: '1990-01-01', weight: '150', ...contact, route: 'MAN-JFK' };
  const [forms, setForms] = useState({
    one: { ...person, firstName: 'Ada', lastName: 'Moreno' },
    two: { ...person, firstName: 'Noor', lastName: 'Haddad' },
  });
  function onChange(changed: object) {
    const entries = Object.entries(changed).map(([id, entry]) => [id, { ...entry, route }]);
    setForms((current) => ({ ...current, ...Object.fromEntries(entries) }));
  }
  return usePassengerRows({ ids: ['one', 'two'], forms, route, onChange }).rows;
}

const readParty = () => screen.getAllByText(/^Passenger \d$/).map((note) => note.parentElement?.textContent);

test('another member of the party can become the first passenger, through whom the partner reaches it', async () => {
  renderInApp(<Party route="MAN-JFK" />, async () => ({ data: [] }));
  fireEvent.click(await screen.findByText('Ada Moreno'));
  fireEvent.change(await screen.findByRole('textbox', { name: /First name/ }), { target: { value: 'Noor' } });
  fireEvent.change(screen.getByRole('textbox', { name: /Last name/ }), { target: { value: 'Haddad' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save passenger' }));
  await waitFor(() => expect(readParty()).toEqual(['Noor HaddadPassenger 1', 'Ada MorenoPassenger 2']));
});

test('a passenger may not take another one’s name, which the form says until it is corrected', async () => {
  renderInApp(<Party route="MAN-JFK" />, async () => ({ data: [] }));
  fireEvent.click(await screen.findByText('Noor Haddad'));
  const firstName = await screen.findByRole('textbox', { name: /First name/ });
  fireEvent.change(firstName, { target: { value: 'Ada' } });
  fireEvent.change(screen.getByRole('textbox', { name: /Last name/ }), { target: { value: 'Moreno' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save passenger' }));
  await screen.findByText(/already has this name/);
  fireEvent.change(firstName, { target: { value: 'Ida' } });
  await waitFor(() => expect(screen.queryByText(/already has this name/)).toBeNull());
});

const MEMBER = {
  firstName: 'Ada',
  lastName: 'Moreno',
  dateOfBirth: '1990-01-01',
  email: 'a@b.co',
  phoneNumber: '+12125550148',
};

function FreeFlight({ onChange }: { onChange: (changed: object) => void }) {
  const [forms, setForms] = useState({});
  const lockedFields = 'one' in forms ? { one: new Set<string>(BLADE_PREFILL_LOCKED_FIELDS) } : undefined;
  return (
    <>
      <button type="button" onClick={() => setForms({ one: MEMBER })}>
        Load
      </button>
      {usePassengerRows({ ids: ['one'], forms, lockedFields, onChange }).rows}
    </>
  );
}

test('what a member enters before their own details have loaded is saved along with them', async () => {
  const onChange = jest.fn();
  renderInApp(<FreeFlight onChange={onChange} />, async () => ({ data: [] }));
  fireEvent.click(screen.getByText('Passenger 1'));
  fireEvent.change(await screen.findByRole('textbox', { name: /Weight/ }), { target: { value: '150' } });
  fireEvent.change(screen.getByRole('textbox', { name: /First name/ }), { target: { value: 'Ad' } });
  fireEvent.click(screen.getByText('Load'));
  fireEvent.click(await screen.findByRole('button', { name: 'Save passenger' }));
  await waitFor(() => expect(onChange).toHaveBeenCalled());
  expect(onChange.mock.calls[0][0]).toMatchObject({ one: { ...MEMBER, weight: '150' } });
});

async function closeAndOpen() {
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(screen.queryByRole('textbox', { name: /First name/ })).toBeNull());
  fireEvent.click(screen.getByText('Passenger 1'));
}

test('what was typed or chosen for a passenger is still there after the sheet was closed without saving', async () => {
  const jonah = { id: 'jonah', firstName: 'Jonah', lastName: 'Reyes' };
  renderInApp(<FreeFlight onChange={() => {}} />, async () => ({ data: [jonah] }));
  const firstName = () => screen.findByRole('textbox', { name: /First name/ });
  fireEvent.click(screen.getByText('Passenger 1'));
  fireEvent.change(await firstName(), { target: { value: 'Noor' } });
  await closeAndOpen();
  expect(await firstName()).toHaveProperty('value', 'Noor');
  fireEvent.click(screen.getByText('Jonah Reyes'));
  const weight = () => screen.findByRole('textbox', { name: /Weight/ });
  fireEvent.change(await weight(), { target: { value: '210' } });
  await closeAndOpen();
  expect(await firstName()).toHaveProperty('value', 'Jonah');
  // The member's free flight takes the seat.
  fireEvent.click(screen.getByRole('button', { name: 'Close' }));
  await waitFor(() => expect(screen.queryByRole('textbox', { name: /First name/ })).toBeNull());
  fireEvent.click(screen.getByText('Load'));
  fireEvent.click(screen.getByText('Passenger 1'));
  expect(await weight()).toHaveProperty('value', '');
});

test('the form of a saved passenger shows what will be booked, not a change that was never saved', async () => {
  renderInApp(<Party route="MAN-JFK" />, async () => ({ data: [] }));
  const weight = () => screen.findByRole('textbox', { name: /Weight/ });
  fireEvent.click(screen.getByText('Passenger 1'));
  fireEvent.change(await weight(), { target: { value: '190' } });
  await closeAndOpen();
  expect(await weight()).toHaveProperty('value', '150');
});

test('on another route the party is asked for again, and who flew elsewhere can take any place', async () => {
  renderInApp(<Party route="MAN-EWR" />, async () => ({ data: [] }));
  expect(readParty()).toEqual(['Add detailsPassenger 1', 'Add detailsPassenger 2']);
  fireEvent.click(screen.getByText('Passenger 1'));
  fireEvent.change(await screen.findByRole('textbox', { name: /First name/ }), { target: { value: 'Noor' } });
  fireEvent.change(screen.getByRole('textbox', { name: /Last name/ }), { target: { value: 'Haddad' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save passenger' }));
  await waitFor(() => expect(readParty()).toEqual(['Noor HaddadPassenger 1', 'Add detailsPassenger 2']));
});

test('a booking isn’t changed to a flight that was moved since the member saw it', async () => {
  const flight = { id: 'f', originStationName: 'East 34th Street', destinationStationName: 'JFK', pricePerSeat: 195 };
  const refund = { eligible: false, amount: 0, methods: [] };
  const quote = { currentTotal: 195, newTotal: 195, amountDue: 0, refund, freeFlightCreditIds: [] };
  let departureDatetime = '2087-03-01T15:00:00Z';
  const post = jest.fn();
  const get = async ({ url }: { url: string }) => {
    const product = { ...flight, departureDatetime, arrivalDatetime: '2087-03-01T19:00:00Z' };
    if (url.endsWith('/change-quote')) return { data: { ...quote, product } };
    const booking = { bladeOrderId: 'b', departureDatetime: '2087-02-01T15:00:00Z', passengerCount: 0, upgrades: [] };
    return { data: url.includes('/blade/') ? { ...booking, passengers: [], status: 'CONFIRMED' } : {} };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  const params = { bladeOrderId: 'b', publishedFareId: 'f' };
  renderScreen(store, {
    Screen: (
      <WalletProvider>
        <BladeChangeCheckoutScreen route={{ params } as never} />
      </WalletProvider>
    ),
  });
  const stop = subscribeToPrompts(() => {});
  const button = await screen.findByText('Confirm change');
  departureDatetime = '2087-03-01T17:00:00Z';
  fireEvent.click(button);
  await waitFor(() => expect(getPrompt()).toMatchObject({ message: expect.stringMatching(/another time/) }));
  expect(post).not.toHaveBeenCalled();
  answerPrompt(false);
  stop();
});

test('whoever changes a booked flight keeps the new passenger and the refund that they chose when they take another time', async () => {
  const refund = { eligible: true, amount: 20, methods: ['ORIGINAL_PAYMENT', 'BLADE_CREDIT'] };
  const quote = { currentTotal: 195, newTotal: 175, amountDue: 0, refund, freeFlightCreditIds: [], product: flight };
  const { dateOfBirth: birthday, phoneNumber: phone, ...name } = MEMBER;
  const passenger = { ...name, birthday, phone, weight: 150, weightUnit: 'POUNDS' };
  const booking = { bladeOrderId: 'b', ...times, passengerCount: 1, passengers: [passenger], status: 'CONFIRMED' };
  const get = async ({ url }: { url: string }) => {
    if (url.endsWith('/change-quote')) return { data: quote };
    return { data: url.includes('/blade/') ? booking : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const open = (publishedFareId: string) =>
    renderScreen(
      store,
      { BladeChangeCheckout: BladeChangeCheckoutScreen },
      { params: { bladeOrderId: 'b', publishedFareId }, wrapper: WalletProvider },
    );

  const { unmount } = open('early');
  fireEvent.click(await screen.findByText('Ada Moreno'));
  fireEvent.change(await screen.findByRole('textbox', { name: /First name/ }), { target: { value: 'Noor' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save passenger' }));
  await screen.findByText('Noor Moreno');
  fireEvent.click(screen.getByRole('radio', { name: /credit/ }));
  unmount();
  open('late');
  await screen.findByText('Noor Moreno');
  expect(screen.getByRole('radio', { name: /credit/ }).getAttribute('aria-checked')).toBe('true');
});

function TakeChange() {
  const { onAccepted } = useBladeChangeLookUp('b');
  const changed = { status: 'CONFIRMED' as const, departureDatetime: '2087-03-02T15:00:00Z' };
  return <button onClick={() => void onAccepted?.(changed)}>Take the change</button>;
}

test('a changed flight’s page says at once when the new one leaves, also when it can’t be read again', async () => {
  const booking = { bladeOrderId: 'b', departureDatetime: '2087-03-01T15:00:00Z', status: 'CONFIRMED' };
  const get = jest.fn().mockRejectedValue(new Error('No connection')).mockResolvedValueOnce({ data: booking });
  renderInApp(
    <>
      <BladeBookingScreen route={{ params: { bladeOrderId: 'b' } } as never} />
      <TakeChange />
    </>,
    get,
  );
  await screen.findByText('Saturday, March 1, 2087');
  fireEvent.click(screen.getByText('Take the change'));
  await screen.findByText('Sunday, March 2, 2087');
});

function ConnectingFlight() {
  const [flightNumber, setFlightNumber] = useState('');
  return (
    <FlightSelector
      airportCode="JFK"
      flightNumber={flightNumber}
      setFlightNumber={setFlightNumber}
      descriptionLabel="Optional"
    />
  );
}

test('Back leads from a typed flight number to the member’s flights, and keeps it', async () => {
  renderInApp(<ConnectingFlight />, async () => ({ data: { flights: [] } }));
  const press = (name: RegExp | string) => fireEvent.click(screen.getByRole('button', { name }));
  press(/^Add your flight/);
  fireEvent.click(await screen.findByRole('button', { name: 'Enter a flight number' }));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'UA 12' } });
  fireEvent.keyDown(document.body, { key: 'Escape' });
  fireEvent.click(await screen.findByRole('button', { name: 'Enter a flight number' }));
  expect(screen.getByRole('textbox')).toHaveProperty('value', 'UA 12');
});

test('what stands below the member’s flights comes with them, not before', async () => {
  let answer = (_: object) => {};
  renderInApp(<ConnectingFlight />, () => new Promise((resolve) => (answer = resolve)));
  fireEvent.click(screen.getByRole('button', { name: /^Add your flight/ }));
  await screen.findByRole('progressbar');
  expect(screen.queryByRole('button', { name: 'Enter a flight number' })).toBeNull();
  await act(async () => answer({ data: { flights: [] } }));
  await screen.findByRole('button', { name: 'Enter a flight number' });
});
