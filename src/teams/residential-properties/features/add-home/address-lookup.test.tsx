import { renderScreen } from '@app/navigation/test-support';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { resetAddress, setPropertyInfo } from '@core/features/residence/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { findUnit } from './rules';
import AddressLookupScreen from './screens/AddressLookup';
import AddUnitScreen from './screens/AddUnit';
import ConfirmAddressScreen from './screens/ConfirmAddress';

function showSteps(first: string, store: ReturnType<typeof createAppStore>) {
  renderScreen(
    store,
    {
      AddressLookup: AddressLookupScreen,
      AddUnit: AddUnitScreen,
      ConfirmAddress: ConfirmAddressScreen,
      HomeTabs: null,
      AddressAdded: null,
      ConfirmPM: null,
    },
    { routes: [{ name: first }] },
  );
}

test('an address leads on to its home, though others are looked up before and over it', async () => {
  const answers = new Map<string, () => void>();
  const get = async ({ url, params = {} }: { url: string; params?: Record<string, string> }) => {
    if (url.endsWith('/autocomplete')) {
      const { input = '' } = params;
      const structured_formatting = { main_text: input, secondary_text: 'Troy, NY, USA' };
      return { data: { predictions: [{ place_id: input, description: input, structured_formatting, types: [] }] } };
    }
    if (url === '/resident/unit') return { data: { uuid: 'current', lineOne: '5 Pine', name: '4', inNetwork: true } };
    if (url === '/payment/scheduled') {
      const payment = { unitUuid: 'current', title: 'Payments from your Zelk account numbers' };
      return {
        data: {
          payments: [
            { ...payment, id: 'numbers' },
            { ...payment, id: 'debit', isAlreadyMade: true },
            { ...payment, id: 'once', title: 'Mortgage payment', date: '2087-01-20' },
          ],
        },
      };
    }
    const street = params.place_id ?? decodeURIComponent(url.split('/').at(-2) ?? '');
    if (url.endsWith('/units')) {
      await new Promise<void>((resolve) => answers.set(street, resolve));
      return {
        data: { propertyName: street, units: [{ uuid: street, unitName: null, residentId: `ada-at-${street[0]}` }] },
      };
    }
    return { data: { result: { place_id: street, address_components: [] } } };
  };
  const post = jest.fn(async () => ({ data: {} }));
  showSteps('AddressLookup', createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra));
  async function choose(street: string) {
    const field = screen.getAllByLabelText('Address').at(-1) as HTMLElement;
    fireEvent.change(field, { target: { value: street } });
    const row = await screen.findByRole('button', { name: new RegExp(`^${street}`) }, { timeout: 5000 });
    await act(async () => fireEvent.click(row));
  }
  await choose('1 Elm');
  await choose('2 Oak');
  await act(async () => answers.get('1 Elm')?.());
  await act(async () => answers.get('2 Oak')?.());
  expect(await screen.findByText(/^Good news: 2 Oak/)).toBeTruthy();

  // A link opens another look-up over it.
  await act(async () => navigationRef.dispatch(StackActions.push('AddressLookup')));
  await choose('3 Fir');
  await act(async () => answers.get('3 Fir')?.());
  expect(await screen.findByText(/^Good news: 3 Fir/)).toBeTruthy();
  await act(async () => navigationRef.dispatch(StackActions.pop(2)));

  // The only unit there is a house.
  await act(async () => fireEvent.click(screen.getByText("I don't have a unit number")));
  await act(async () => fireEvent.click(await screen.findByText('Confirm home')));
  // Whoever moves out would go on paying the former landlord.
  expect(
    await screen.findByText(
      /^5 Pine, Unit 4 stays on your account.* until you stop it: Payments from your Zelk account numbers\.$/,
    ),
  ).toBeTruthy();
  await act(async () => fireEvent.click(screen.getByText('Switch home')));
  expect(post).toHaveBeenCalledWith(expect.objectContaining({ url: '/resident/ada-at-2/connect' }));
});

test('an address leads on to its home, though the current home changes on another device', async () => {
  const store = createAppStore({} as ThunkExtra);
  store.dispatch(setPropertyInfo({ response: { inNetwork: false, address: { formatted_address: '9 Ash' } } }));
  showSteps('AddUnit', store);
  act(() => void store.dispatch(resetAddress()));
  await act(async () => fireEvent.click(screen.getByText("I don't have a unit number")));
  expect(screen.getByText('Is this your home?')).toBeTruthy();
});

test.each([
  ['apt #2-c', '2C'],
  ['a 101', 'A-0101'],
  ['1-12', '1-12'],
  ['112', undefined],
])('a resident finds their unit as they write it: %s', (typed, unitName) => {
  const units = ['2C', 'A-0101', '1-12', '11-2'].map((name) => ({ uuid: name, unitName: name }));
  expect(findUnit({ units }, typed)?.unitName).toBe(unitName);
});

test.each([
  ['2nd floor', '2ND FLOOR'],
  ['Apt. No. 4 b', '4 B'],
  ['N/A', undefined],
])('a home outside the network is added with its unit as it was typed: %s', async (typed, unitName) => {
  const post = jest.fn(async () => ({ data: {} }));
  const get = async () => ({ data: { uuid: 'ash', lineOne: '9 Ash', inNetwork: false } });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setPropertyInfo({ response: { inNetwork: false, address: { formatted_address: '9 Ash' } } }));
  showSteps('AddUnit', store);
  fireEvent.change(screen.getByLabelText('Unit number'), { target: { value: typed } });
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  await act(async () => fireEvent.click(await screen.findByText('Confirm home')));
  expect(post).toHaveBeenCalledWith(expect.objectContaining({ body: expect.objectContaining({ unitName }) }));
});

test.each([
  ['for the landlord of a new one', undefined, 'ConfirmPM'],
  ['for nothing where the landlord is on file', { name: 'Ash LLC' }, 'AddressAdded'],
])('a home outside the network asks %s', async (_, landlord, next) => {
  const home = { uuid: 'ash', lineOne: '9 Ash', inNetwork: false, landlord };
  const get = async ({ url }: { url: string }) => ({ data: url === '/resident/unit' ? home : { units: [] } });
  const post = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setPropertyInfo({ response: { inNetwork: false, address: { formatted_address: '9 Ash' } } }));
  showSteps('ConfirmAddress', store);
  await act(async () => fireEvent.click(screen.getByText('Confirm home')));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe(next));
});

test.each([
  ['the home that they already have', false, 'place-ash'],
  ['a home beside theirs', true, 'place-oak'],
  ['a home while theirs can’t be loaded', true, undefined],
])('whoever adds %s is asked before it becomes the current one: %s', async (_, isAsked, googlePlaceId) => {
  async function get() {
    if (!googlePlaceId) throw { code: 'ERR_NETWORK' };
    return { data: { uuid: 'ash', lineOne: '9 Ash', name: '2C', inNetwork: false, googlePlaceId } };
  }
  const fetcher = { get, post: async () => ({ data: {} }) };
  const store = createAppStore({ fetcher, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setPropertyInfo({ response: { inNetwork: false, address: { place_id: 'place-ash' } } }));
  showSteps('AddUnit', store);
  fireEvent.change(screen.getByLabelText('Unit number'), { target: { value: '2c' } });
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  const confirm = await screen.findByText('Confirm home');
  // On a slow network, the current home is known only by now.
  await act(async () => void (await store.dispatch(getCurrentUnitAndDetails())));
  await act(async () => fireEvent.click(confirm));
  expect(screen.queryByText('Switch home') !== null).toBe(isAsked);
});
