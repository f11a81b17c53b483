import { renderScreen } from '@app/navigation/test-support';
import { getZelkUser } from '@core/features/auth/actions';
import { setAuthTokens } from '@core/features/auth/state';
import type { CheckRide } from '@core/features/rides/check-ride';
import { getLyftRideDetails } from '@core/features/rides/ride-types';
import type { PassengerDetails } from '@core/features/rides/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { showToast } from '@kit/toasts/show-toast';
import { fireEvent, screen, waitFor, waitForElementToBeRemoved } from '@testing-library/react';
import { type ReactElement, useState } from 'react';
import { MemberNeighborhoodCarService } from '../ride-booking/entries';
import { CheckCarService } from './CheckCarService';
import type { CheckRideProps } from './types';

jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));
jest.mock('@app/shared/offers/use-visibility', () => ({ useVisibility: jest.fn() }));
jest.mock('@app/shared/maps/ride-maps', () => new Proxy({ __esModule: true }, { get: () => () => null }));

const place = (name: string, lat: number) => ({ mainText: name, secondaryText: '', address: name, lat, lng: -74 });

const ride = {
  bookingHandle: { bookingId: 'b', bookingToken: 't' },
  isPaid: false,
  rideDetails: {
    rideType: 'lyft',
    rideTypeDetails: getLyftRideDetails('lyft'),
    cost: { priceCents: 1240 },
    cardUuid: 'two',
    passenger: { firstName: 'Gil', lastName: 'Stone', phoneNumber: '+12125550188' },
    origin: place('Lina', 40.7),
    destination: place('Home', 40.8),
  },
} as CheckRide;

const card = (id: number, uuid: string) => ({
  id,
  uuid,
  alias: `Card ${uuid}`,
  brand: 'VISA',
  cardNumberLastFour: `000${id}`,
  issuer: 'thirdparty',
});

const FARES = { fareEstimates: [{ rideType: 'lyft', costToken: 'token', priceCents: 1240 }] };

const ANSWERS: Record<string, object | null> = {
  '/wallet': { creditCards: [card(1, 'one'), card(2, 'two')], bankAccounts: [] },
  '/lyft/concierge/fare-estimates': FARES,
  '/public/lyft/concierge/fare-estimates': FARES,
  '/lyft/concierge/preferences': { phone: '+12125550148' },
  '/public/lyft/concierge/bookings/b': { status: 'booked', rideId: 'r' },
  '/public/lyft/concierge/rides/r': { status: 'scheduled' },
  '/public/merchants/lina': { id: 'lina', name: 'Lina', address: '1 Main St', latitude: 40.7, longitude: -74 },
};

/** Paths with the status of their answer. */
const failures: Record<string, number> = {};
afterEach(() => {
  for (const path of Object.keys(failures)) delete failures[path];
  jest.mocked(showToast).mockClear();
});

const BLOCKS = {
  current: (props: CheckRideProps) => (
    <CheckCarService {...props} diningContext={{ merchantId: 'lina', orderId: '7' }} />
  ),
  former: (props: CheckRideProps) => (
    <MemberNeighborhoodCarService {...props} merchantId="lina" orderId="7" orderDetails={{ orderAmountCents: 0 }} />
  ),
};

interface Shown {
  isGuest: boolean;
  pickupTimeMs?: number;
  block?: keyof typeof BLOCKS;
  passenger?: PassengerDetails;
}

function openCheck(Check: ReactElement, isGuest: boolean) {
  const send = async ({ url }: FetcherRequest) => {
    if (failures[url]) throw { code: 'FAILED', status: failures[url] };
    return { data: ANSWERS[url] ?? null };
  };
  const store = createAppStore({ fetcher: { get: send, post: send }, handleError() {} } as unknown as ThunkExtra);
  if (!isGuest) {
    store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
    store.dispatch(getZelkUser({ firstName: 'Ada', lastName: 'Cole' }));
  }
  renderScreen(store, { Check }, { wrapper: WalletProvider });
}

const nothing = () => {};

function show({ isGuest, block = 'current', ...details }: Shown) {
  const Block = BLOCKS[block];
  const booked = { ...ride, rideDetails: { ...ride.rideDetails, ...details } };
  openCheck(<Block isGuest={isGuest} ride={booked} onRideAdded={nothing} onRideRemoved={nothing} />, isGuest);
}

test.each(['current', 'former'] as const)(
  'the %s block offers a ride once it is known whether the restaurant pays for it',
  async (block) => {
    const Block = BLOCKS[block];
    const check = <Block onRideAdded={nothing} onRideRemoved={nothing} />;
    failures['/rideshare/offer'] = 503;
    openCheck(check, false);
    const retry = await screen.findByRole('button', { name: 'Try again' });
    expect(screen.queryByRole('button', { name: /ride$/ })).toBeNull();
    // The restaurant has no offer.
    failures['/rideshare/offer'] = 404;
    fireEvent.click(retry);
    expect(await screen.findByRole('button', { name: /ride$/ })).toBeTruthy();
  },
);

function Diner() {
  const [booked, setBooked] = useState<CheckRide>();
  return (
    <>
      <button type="button" onClick={() => setBooked(booked ? undefined : ride)}>
        Change
      </button>
      <CheckCarService
        diningContext={{ merchantId: 'lina', orderId: '7' }}
        ride={booked}
        onRideAdded={nothing}
        onRideRemoved={nothing}
      />
    </>
  );
}

test('a screen reader hears that a ride is booked, and that it is gone', async () => {
  openCheck(<Diner />, false);
  await screen.findByRole('button', { name: 'Get a ride' });
  for (const text of ['Your ride is booked', 'No ride is booked']) {
    fireEvent.click(screen.getByText('Change'));
    expect((await screen.findByText(text)).closest('[aria-live]')).toBeTruthy();
  }
});

const edit = async () => fireEvent.click(await screen.findByRole('button', { name: 'Edit ride' }));

test('a passenger who was typed and not booked isn’t that of the booked ride', async () => {
  show({ isGuest: true });
  const findName = () => screen.findByRole<HTMLInputElement>('textbox', { name: 'First name' });
  await edit();
  const field = await findName();
  fireEvent.change(field, { target: { value: 'Noor' } });
  fireEvent.keyDown(field, { key: 'Escape' });
  await waitForElementToBeRemoved(field);
  await edit();
  expect((await findName()).value).toBe('Gil');
});

test.each([
  ['current', 'a ride for Gil', ride.rideDetails.passenger, 'Gil'],
  ['former', 'a ride for Gil', ride.rideDetails.passenger, 'Gil'],
  ['former', 'a ride that doesn’t tell its passenger', undefined, 'Ada'],
] as const)('in the %s form, Ada reads who rides when she edits %s', async (block, _, passenger, expected) => {
  show({ isGuest: false, block, passenger });
  await edit();
  expect((await screen.findByRole<HTMLInputElement>('textbox', { name: 'First name' })).value).toBe(expected);
});

test('a booked ride shows the card that paid, and can be changed to another card alone', async () => {
  show({ isGuest: false });
  await edit();
  const row = await screen.findByRole('button', { name: /0002/ });
  const nothingNew = await screen.findByText('Nothing to update yet');
  fireEvent.click(row);
  fireEvent.click(await screen.findByRole('radio', { name: /^Card one/ }));
  await waitFor(() => expect(nothingNew.isConnected).toBe(false));
  expect(screen.getByRole('button', { name: 'Update ride' }).getAttribute('aria-disabled')).not.toBe('true');
});

test.each(['current', 'former'] as const)(
  'a card that was chosen and not applied isn’t that of the ride when the %s form opens again',
  async (block) => {
    show({ isGuest: false, block });
    await edit();
    fireEvent.click(await screen.findByRole('button', { name: /0002/ }));
    fireEvent.click(await screen.findByRole('radio', { name: /^Card one/ }));
    const other = await screen.findByRole('button', { name: /0001/ });
    await waitFor(() => expect(screen.queryByRole('radio', { name: /^Card one/ })).toBeNull());
    fireEvent.keyDown(other, { key: 'Escape' });
    await waitForElementToBeRemoved(other);
    await edit();
    expect(await screen.findByRole('button', { name: /0002/ })).toBeTruthy();
    expect(await screen.findByText('Nothing to update yet')).toBeTruthy();
  },
);

test('a planned ride that is too close to be changed is said to be booked still', async () => {
  show({ isGuest: false, pickupTimeMs: Date.now() + 10 * 60_000 });
  await edit();
  fireEvent.change(await screen.findByRole('textbox', { name: 'First name' }), { target: { value: 'Noor' } });
  await waitFor(() => expect(screen.queryByText('Nothing to update yet')).toBeNull());
  fireEvent.click(await screen.findByRole('button', { name: 'Update ride' }));
  expect(await screen.findByText(/^Your ride is still booked as it was/)).toBeTruthy();
});

test.each(['current', 'former'] as const)(
  'a ride whose change is refused in the %s form is said to be booked still',
  async (block) => {
    failures['/public/lyft/concierge/bookings'] = 422;
    show({ isGuest: true, block });
    await edit();
    fireEvent.change(await screen.findByRole('textbox', { name: 'First name' }), { target: { value: 'Noor' } });
    await waitFor(() => expect(screen.queryByText('Nothing to update yet')).toBeNull());
    fireEvent.click(await screen.findByRole('button', { name: 'Update ride' }));
    await waitFor(() => expect(jest.mocked(showToast).mock.calls[0]?.[0].title).toMatch(/still booked as it was$/));
  },
);
