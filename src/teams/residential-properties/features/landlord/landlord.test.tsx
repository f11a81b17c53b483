import { renderScreen } from '@app/navigation/test-support';
import { LandlordDetails } from '@app/shared/payee/LandlordDetails';
import { updatePM, updatePMAddress } from '@app/shared/payee/requests';
import { CheckDetailBlock } from '@app/teams/payments/features/autopay/parts/check-autopay';
import BillPayRentOptionScreen from '@app/teams/payments/features/bill-pay/screens/BillPayRentOptionScreen';
import BillPayCheckConfirmationScreen from '@app/teams/payments/features/bill-pay-check/screens/BillPayCheckConfirmationScreen';
import { residenceMiddleware } from '@core/features/residence/middleware';
import { getCurrentUnitAndDetails } from '@core/features/residence/requests';
import { updateAddressForm } from '@core/features/residence/state';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { notificationBanners } from '@core/features/ui/notifications';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { registerRoutes } from '@core/services/navigation/registered-routes';
import { presentedToasts, toastPresenter } from '@kit/toasts/presenter';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { landlordScreens } from './routes';
import AddressFormScreen from './screens/AddressForm';
import CheckMemoScreen from './screens/CheckMemo';
import PaymentPayableScreen from './screens/PaymentPayable';

jest.mock('@core/features/wallet/WalletProvider', () => ({ useWallet: () => ({ zelkCards: [{}] }) }));

const address = { lineOne: '12 Mill Street', lineTwo: '', city: 'Troy', state: 'NY', zip: '12180' };
const home = {
  uuid: 'home',
  inNetwork: false,
  landlord: { name: 'Mill Street LLC', address, checkMailType: 'FEDEX_TWO_DAY' },
};

let store: AppStore;
let onFile = home;
const get = jest.fn(async (_: { url: string }): Promise<unknown> => ({ data: onFile }));
const patch = jest.fn(async () => ({ data: {} }));
const post = jest.fn(async (_: { body: object }) => ({ data: {} }));

beforeEach(() => {
  onFile = home;
  patch.mockClear();
  post.mockClear();
  for (const { key } of presentedToasts()) toastPresenter.dismiss(key);
  store = createAppStore(
    { fetcher: { get, patch, post }, handleError() {} } as never as ThunkExtra,
    {},
    {
      middleware: [
        residenceMiddleware,
        notificationBanners({ showErrorBanner: toastPresenter.error, showInfoBanner() {} }),
      ],
    },
  );
  setStore(store);
  store.dispatch(getCurrentUnitAndDetails.fulfilled(home, 'home', undefined));
});

test('an edit that was never confirmed isn’t shown as the address that checks go to', () => {
  store.dispatch(updateAddressForm({ propertyManagerAddress: { ...address, lineOne: '21 Mill Street' } }));
  render(
    <Provider store={store}>
      <CheckDetailBlock />
    </Provider>,
  );
  expect(screen.getByText(/12 Mill Street/)).toBeTruthy();
});

const SCREENS = {
  HomeTabs: null,
  HomeDetails: <LandlordDetails landlord={home.landlord} />,
  ConfirmPM: null,
  AddressAdded: null,
  AddressForm: AddressFormScreen,
  CheckMemo: CheckMemoScreen,
  PaymentPayable: PaymentPayableScreen,
  BillPayRentOption: BillPayRentOptionScreen,
  BillPayCheckConfirmation: BillPayCheckConfirmationScreen,
};

const open = (routes: { name: string; params?: object }[]) => renderScreen(store, SCREENS, { routes });

test('choosing paper checks starts from the saved landlord, not from details that were given up', async () => {
  store.dispatch(updateAddressForm({ propertyManagerAddress: { ...address, lineOne: '21 Mill Street' } }));
  open([{ name: 'BillPayRentOption' }]);
  fireEvent.click(await screen.findByText('Paper check'));
  await act(async () => fireEvent.click(screen.getByText('Continue')));
  expect(await screen.findByText('Confirm your check details')).toBeTruthy();
  expect(screen.getByText(/12 Mill Street/)).toBeTruthy();
});

test('an address that was refused after its form was left is what My Home saves again', async () => {
  const propertyManagerAddress = { ...address, lineOne: '14 Mill Street' };
  patch.mockRejectedValueOnce({ code: 'STEP_UP_REQUIRED' });
  open([{ name: 'HomeDetails' }]);
  void store.dispatch(updatePMAddress({ propertyManagerAddress }));
  fireEvent.click(await screen.findByText('Verify and save'));
  await waitFor(() => expect(post).toHaveBeenCalled());
  expect(post.mock.calls[0]?.[0].body).toMatchObject({ address: { lineOne: '14 Mill Street' }, name: undefined });
});

test('a name that is refused once the next form is open is saved after the check, and that form isn’t', async () => {
  post.mockRejectedValueOnce({ code: 'STEP_UP_REQUIRED' });
  open(['HomeTabs', 'HomeDetails', 'AddressForm'].map((name) => ({ name, params: { isEditing: true } })));
  void store.dispatch(updatePM({ propertyManagerName: 'Petrakis LLC' }));
  fireEvent.click(await screen.findByText('Verify and save'));
  await waitFor(() => expect(post).toHaveBeenCalledTimes(2));
  expect(post.mock.calls[1]?.[0].body).toMatchObject({ name: 'Petrakis LLC' });
  expect([patch.mock.calls.length, shownScreen()]).toEqual([0, 'AddressForm']);
});

/** Opens the address form over the given screens, and saves it with this street. */
function saveAddress(screens: string[], params: object, lineOne: string) {
  open([...screens.map((name) => ({ name })), { name: 'AddressForm', params }]);
  fireEvent.change(screen.getByDisplayValue('12 Mill Street'), { target: { value: lineOne } });
  fireEvent.click(screen.getByText('Save'));
}

const shownScreen = () => navigationRef.getCurrentRoute()?.name;

test.each([
  ['PO Box 12', 0, 'AddressForm'],
  ['14 Mill Street', 1, 'HomeDetails'],
])('a landlord who gets checks by FedEx moves to %s: %i saves', async (lineOne, saves, next) => {
  saveAddress(['HomeTabs', 'HomeDetails'], { isEditing: true }, lineOne);
  await waitFor(() => expect(patch.mock.calls.length + presentedToasts().length).toBe(1));
  await waitFor(() => expect(shownScreen()).toBe(next));
  expect(patch).toHaveBeenCalledTimes(saves);
});

test('an address that is refused says why', async () => {
  const refusal = { code: 'VACANT', message: 'No mail is delivered at this address.', humanReadableMessage: true };
  patch.mockRejectedValueOnce({ isAxiosError: true, response: { status: 422, data: { error: refusal } } });
  saveAddress(['HomeTabs', 'HomeDetails'], { isEditing: true }, '14 Mill Street');
  await waitFor(() => expect(JSON.stringify(presentedToasts())).toContain(refusal.message));
});

test('a landlord whose ZIP code is on file with nine digits can move', async () => {
  const landlord = { ...home.landlord, address: { ...address, zip: '12180-3410' } };
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ ...home, landlord }, 'home', undefined));
  saveAddress(['HomeTabs', 'HomeDetails'], { isEditing: true }, '14 Mill Street');
  await waitFor(() => expect(shownScreen()).toBe('HomeDetails'));
});

test('an address that was typed for the former home can’t be saved for the other one', async () => {
  registerRoutes(landlordScreens);
  onFile = { ...home, uuid: 'other' };
  saveAddress(['HomeTabs', 'HomeDetails', 'CheckMemo'], { isEditing: true }, '14 Mill Street');
  await waitFor(() => expect(shownScreen()).toBe('HomeDetails'));
  expect(patch).not.toHaveBeenCalled();
});

test('a form closes, and says why, when another screen finds that its home was switched on another device', async () => {
  registerRoutes(landlordScreens);
  open(['HomeTabs', 'HomeDetails', 'AddressForm'].map((name) => ({ name, params: { isEditing: true } })));
  onFile = { ...home, uuid: 'other' };
  await act(() => store.dispatch(getCurrentUnitAndDetails()));
  expect(shownScreen()).toBe('HomeDetails');
  expect(JSON.stringify(presentedToasts())).toContain('switched to another home');
});

test('an address that was saved without a response counts as saved', async () => {
  patch.mockImplementationOnce(async () => {
    onFile = { ...home, landlord: { ...home.landlord, address: { ...address, lineOne: '14 Mill Street' } } };
    throw new Error('Network Error');
  });
  saveAddress(['HomeTabs', 'HomeDetails'], { isEditing: true }, '14 Mill Street');
  await waitFor(() => expect(shownScreen()).toBe('HomeDetails'));
});

test.each([
  ['with a new home', 'ConfirmPM', 'AddressAdded'],
  ['later', 'HomeDetails', 'HomeDetails'],
])('a landlord added %s leads on from %s to %s', async (_, from, next) => {
  store.dispatch(updateAddressForm({ propertyManagerName: 'Mill Street LLC', propertyManagerAddress: address }));
  saveAddress(['HomeTabs', from], {}, '14 Mill Street');
  await waitFor(() => expect(shownScreen()).toBe(next));
});

test('an address is still there after going back to correct the landlord’s name', async () => {
  store.dispatch(updateAddressForm({ propertyManagerAddress: address }));
  open([{ name: 'HomeTabs' }, { name: 'AddressForm' }]);
  fireEvent.change(screen.getByDisplayValue('12 Mill Street'), { target: { value: '14 Mill Street' } });
  act(() => navigationRef.goBack());
  act(() => navigationRef.navigate('AddressForm'));
  expect(await screen.findByDisplayValue('14 Mill Street')).toBeTruthy();
});

test.each([
  [
    'PaymentPayable',
    'Payable to',
    'Birch Hollow Condominium Association',
    'Birch Hollow Condominium Owners Association',
  ],
  ['CheckMemo', 'Memo (optional)', 'Account 4471-88213', 'Rent, 163 Mill Street 3R, account 4471-88213'],
] as const)('%s says when a check has no room for the rest', async (name, label, fitting, long) => {
  open([{ name }]);
  const field = screen.getByLabelText<HTMLInputElement>(label);
  fireEvent.change(field, { target: { value: fitting } });
  expect(screen.queryByText(/has room for/)).toBeNull();
  fireEvent.change(field, { target: { value: long.slice(0, field.maxLength) } });
  expect(await screen.findByText(/has room for 40 characters/)).toBeTruthy();
});

test('the memo that is suggested names the unit, however long the street', async () => {
  const lineOne = '1234 Martin Luther King Jr Boulevard';
  store.dispatch(getCurrentUnitAndDetails.fulfilled({ ...home, lineOne, name: '5B' }, 'home', undefined));
  open([{ name: 'CheckMemo' }]);
  fireEvent.click(screen.getByText('Use my address'));
  expect(await screen.findByDisplayValue(/^1234 Martin Luther King.* 5B$/)).toBeTruthy();
});

test.each([
  ['250 Park Suite 1200', [], 'Suite 1200'],
  ['250 Park 1200', [{ long_name: '1200', short_name: '1200', types: ['subpremise'] }], '1200'],
])('a landlord’s address that is searched for as "%s" keeps its suite', async (typed, subpremise, suite) => {
  const structured_formatting = { main_text: '250 Park Avenue', secondary_text: 'New York, NY, USA' };
  const predictions = [{ place_id: typed, description: '250 Park Avenue', structured_formatting, types: [] }];
  const street = { long_name: 'Park Avenue', short_name: 'Park Ave', types: ['route'] };
  const place = { result: { address_components: [street, ...subpremise] } };
  get.mockImplementation(async ({ url }) => ({ data: url.endsWith('/autocomplete') ? { predictions } : place }));
  open([{ name: 'AddressForm' }]);
  fireEvent.change(screen.getByLabelText('Search addresses'), { target: { value: typed } });
  fireEvent.click(await screen.findByText('250 Park Avenue'));
  expect(await screen.findByDisplayValue('Park Avenue')).toBeTruthy();
  expect(screen.getByDisplayValue(suite)).toBeTruthy();
});

const TYPED = { 'Street address': '9 Elm Street', City: 'Boston', State: 'MA', 'ZIP code': '02101' };

test.each([
  ['hears of one that fails', {}],
  ['who types it by hand needn’t wait for it, nor hear of its failure', TYPED],
])('a landlord’s address is saved only after its look-up, and a member %s', async (_, typed) => {
  const structured_formatting = { main_text: '9 Elm Street', secondary_text: 'Boston, MA, USA' };
  const predictions = [{ place_id: 'elm', description: '9 Elm Street', structured_formatting, types: [] }];
  let fail = (_: Error) => {};
  const details = new Promise<never>((_, reject) => {
    fail = reject;
  });
  get.mockImplementation(({ url }) =>
    url.endsWith('/autocomplete') ? Promise.resolve({ data: { predictions } }) : details,
  );
  open([{ name: 'AddressForm' }]);
  fireEvent.change(screen.getByLabelText('Search addresses'), { target: { value: '9 Elm' } });
  fireEvent.click(await screen.findByText('9 Elm Street'));
  const save = screen.getByRole('button', { name: 'Save' });
  await waitFor(() => expect(save.getAttribute('aria-busy')).toBe('true'));
  await act(async () => fireEvent.click(save));
  expect(screen.queryByText('Enter a street address')).toBeNull();
  for (const [label, value] of Object.entries(typed)) {
    expect(save.getAttribute('aria-busy')).toBe('true');
    await act(async () => fireEvent.change(screen.getByLabelText(label), { target: { value } }));
  }
  const isTyped = typed === TYPED;
  expect(save.getAttribute('aria-busy')).toBe(isTyped ? null : 'true');
  await act(async () => fail(new Error('no connection')));
  expect(JSON.stringify(presentedToasts()).includes('You can enter it below')).toBe(!isTyped);
  await waitFor(() => expect(save.getAttribute('aria-busy')).toBeNull());
  await act(async () => fireEvent.click(save));
  expect(screen.queryByText('Enter a street address') === null).toBe(isTyped);
});

test.each([
  ['PaymentPayable', 'Payable to'],
  ['CheckMemo', 'Memo (optional)'],
  ['AddressForm', 'Apt, suite, or floor (optional)'],
] as const)('no keyboard corrects what is printed on a check: %s', (name, label) => {
  open([{ name }]);
  expect(screen.getByLabelText(label).getAttribute('autocorrect')).toBe('off');
});
