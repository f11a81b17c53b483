import { renderScreen } from '@app/navigation/test-support';
import { resetPaymentForm } from '@core/features/pay-rent/state';
import { setPaymentMetadata } from '@core/features/payment-checkout/state';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { SheetHandle } from '@kit/sheets/core/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { contactsKit } from '@platform/contacts';
import * as filePicker from '@platform/file-picker';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { createRef } from 'react';
import { createPaymentStore, providersFor, showPayment, ZELK_CARD } from '../../parts/test-support';
import { VenmoPaymentBlock } from '../bill-pay/parts/kind-blocks';
import BillPayRentOptionScreen from '../bill-pay/screens/BillPayRentOptionScreen';
import type { PaymentTerms } from '../bill-pay-checkout/rules';
import { UploadLeaseDocumentSheet } from './parts/UploadLeaseDocumentSheet';
import { useCreateVenmoPaymentMutation } from './requests';
import { buildVenmoPayment } from './rules';
import ConfirmVenmoRecipientScreen from './screens/ConfirmVenmoRecipientScreen';
import LinkVenmoAccountScreen from './screens/LinkVenmoAccountScreen';
import SelectVenmoRecipientScreen from './screens/SelectVenmoRecipientScreen';
import VenmoEnterAmountScreen from './screens/VenmoEnterAmountScreen';

test('a note to one recipient isn’t filled in for the next', async () => {
  const home = { uuid: 'home', inNetwork: false };
  const store = createPaymentStore({ home, answers: { '/resident/unit': home } });
  const selectedRecipient = { id: 'rosa', recipientType: 'handle', recipientValue: '@rosa' };
  store.dispatch(setPaymentMetadata({ selectedRecipient, memo: 'For Mill Street only' }));
  showPayment(store, VenmoEnterAmountScreen);
  expect((await screen.findByLabelText<HTMLInputElement>('Note (optional)')).value).toBe('');
});

test('an amount stays while a link has another payment begun over it', async () => {
  const home = { uuid: 'home', inNetwork: false };
  const store = createPaymentStore({ home, answers: { '/resident/unit': home } });
  const selectedRecipient = { id: 'rosa', recipientType: 'handle', recipientValue: '@rosa' };
  store.dispatch(setPaymentMetadata({ selectedRecipient }));
  showPayment(store, VenmoEnterAmountScreen);
  fireEvent.change(await screen.findByLabelText('Amount to pay'), { target: { value: '1650' } });
  act(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  act(() => void store.dispatch(resetPaymentForm()));
  act(() => navigationRef.goBack());
  expect(screen.getByLabelText<HTMLInputElement>('Amount to pay').value).toBe('$1,650');
});

test('a member who returns to the app sees the Venmo account that they linked on another device', async () => {
  const answers: Record<string, object> = { '/venmo/linked-accounts': { username: 'dev-old' } };
  const store = createPaymentStore({ home: { uuid: 'home', inNetwork: false }, answers });
  showPayment(store, VenmoPaymentBlock);
  await screen.findByText('@dev-old');
  answers['/venmo/linked-accounts'] = { username: 'dev-new' };
  act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  await screen.findByText('@dev-new');
});

test.each([
  ['broken', 403, 'Your Venmo account is no longer linked.'],
  ['out of reach', 503, 'We couldn’t load your Venmo account.'],
])('a Venmo account whose link is %s', async (_, status, text) => {
  const answers = {
    get '/venmo/linked-accounts'(): never {
      throw { code: 'FAILED', message: '', status };
    },
  };
  showPayment(createPaymentStore({ home: { uuid: 'home', inNetwork: false }, answers }), VenmoPaymentBlock);
  await screen.findByText(text);
});

test('a payment that is refused since Venmo was unlinked elsewhere leads to linking it again', async () => {
  const answers: Record<string, object> = { '/venmo/linked-accounts': { username: 'dev' } };
  const post = () => Promise.reject({ code: 'VENMO_NOT_LINKED', message: '', status: 422 });
  const store = createPaymentStore({ home: { uuid: 'home', inNetwork: false }, answers, post });
  showPayment(store, VenmoPaymentBlock);
  await screen.findByText('@dev');
  Object.defineProperty(answers, '/venmo/linked-accounts', {
    get() {
      throw { code: 'FAILED', message: '', status: 404 };
    },
  });
  const { result } = renderHook(() => useCreateVenmoPaymentMutation(), { wrapper: providersFor(store) });
  await act(() => result.current[0]({ body: buildVenmoPayment({} as PaymentTerms, undefined, ''), headers: {} }));
  await screen.findByText('Your Venmo account is no longer linked.');
});

test('a member who lets the app see some contacts only can choose more of them', async () => {
  const person = (name: string) => ({ name, phoneNumbers: [{ id: name, number: '(917) 555-0134' }] });
  const chosen = [person('Amara Singh')];
  jest.spyOn(contactsKit, 'check').mockResolvedValue('limited');
  jest.spyOn(contactsKit, 'list').mockImplementation(async () => [...chosen]);
  jest.spyOn(contactsKit, 'chooseMore').mockImplementation(async () => void chosen.push(person('Tess Whitaker')));
  const answers = { '/venmo/linked-accounts': { username: 'dev' }, '/venmo/recipients': { recipients: [] } };
  const store = createPaymentStore({ home: { uuid: 'home', inNetwork: false }, answers });
  showPayment(store, SelectVenmoRecipientScreen);
  await screen.findByText('Amara Singh');
  fireEvent.click(screen.getByRole('button', { name: 'Choose more' }));
  await screen.findByText('Tess Whitaker');
});

test('a lease that the service won’t take is refused with its reason', async () => {
  const message = 'We already have your lease and are checking it.';
  const post = () => Promise.reject({ code: 'IN_REVIEW', status: 409, message, humanReadableMessage: true });
  const file = { uri: 'file:///lease', name: 'lease.pdf', size: 9, type: 'application/pdf' };
  jest.spyOn(filePicker, 'pickDocuments').mockResolvedValue({ status: 'picked', files: [file], rejected: [] });
  const home = { uuid: 'home', inNetwork: false };
  const store = createPaymentStore({ home, answers: { '/resident/unit': home }, post });
  const sheet = createRef<SheetHandle>();
  showPayment(store, () => <UploadLeaseDocumentSheet ref={sheet} />);
  await act(async () => sheet.current?.open());
  await act(async () => fireEvent.click(await screen.findByRole('button', { name: 'Choose a PDF' })));
  expect(presentedToasts().map(({ text }) => text)).toEqual([message]);
});

test('nobody is asked to link Venmo while it can’t be told whether they have', async () => {
  const home = { uuid: 'home', inNetwork: false };
  const answers = {
    '/resident/unit': home,
    '/wallet': { creditCards: [ZELK_CARD], bankAccounts: [] },
    get '/venmo/linked-accounts'(): never {
      throw { code: 'FAILED', message: '', status: 503 };
    },
  };
  const screens = { BillPayRentOption: BillPayRentOptionScreen, LinkVenmoAccount: <p>Link Venmo</p> };
  renderScreen(createPaymentStore({ home, answers }), screens, { wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('radio', { name: /^Venmo/ }));
  const goOn = await screen.findByRole('button', { name: 'Continue' });
  await waitFor(() => {
    fireEvent.click(goOn);
    expect(presentedToasts().map(({ text }) => text)).toContain(
      'We couldn’t check your Venmo account. Please try again.',
    );
  });
  expect(screen.queryByText('Link Venmo')).toBeNull();
});

test('a member whose Venmo account is linked while another screen lies over the flow goes on when they are back', async () => {
  const home = { uuid: 'home', inNetwork: false };
  const answers: Record<string, object> = { '/resident/unit': home };
  const unlinked = { status: 404, code: 'NOT_LINKED', message: '' };
  Object.defineProperty(answers, '/venmo/linked-accounts', {
    configurable: true,
    get() {
      throw unlinked;
    },
  });
  const store = createPaymentStore({ home, answers, post: async () => ({ data: home }) });
  const screens = {
    LinkVenmoAccount: LinkVenmoAccountScreen,
    SelectVenmoRecipient: <p>Who are you paying?</p>,
    Elsewhere: null,
  };
  renderScreen(store, screens, { params: { source: 'checkout' }, wrapper: WalletProvider });
  await screen.findByRole('button', { name: 'Link Venmo' });
  act(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  Object.defineProperty(answers, '/venmo/linked-accounts', { value: { username: 'dev' } });
  await act(async () => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  expect(navigationRef.getCurrentRoute()?.name).toBe('Elsewhere');
  act(() => navigationRef.goBack());
  await screen.findByText('Who are you paying?');
});

test('whoever looks elsewhere while a new recipient is saved comes back to the list that has them', async () => {
  const saved = Promise.withResolvers<object>();
  const home = { uuid: 'home', inNetwork: false };
  const post = jest.fn(() => saved.promise);
  const store = createPaymentStore({ home, answers: { '/resident/unit': home }, post });
  const recipientName = 'Rosa Marsh';
  store.dispatch(setPaymentMetadata({ newRecipient: { recipientName, recipientValue: '@rosa' } } as never));
  const screens = { ConfirmVenmoRecipient: ConfirmVenmoRecipientScreen, SelectVenmoRecipient: 'List', Elsewhere: null };
  const routes = [{ name: 'SelectVenmoRecipient' }, { name: 'ConfirmVenmoRecipient' }];
  renderScreen(store, screens, { routes, wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('button', { name: 'Yes, continue' }));
  await waitFor(() => expect(post).toHaveBeenCalled());
  act(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  await act(async () => saved.resolve({ data: { id: 'new', recipientName } }));
  expect(presentedToasts().at(-1)?.text).toBe('Your Venmo recipient is saved');
  act(() => navigationRef.goBack());
  expect(navigationRef.getCurrentRoute()?.name).toBe('SelectVenmoRecipient');
});
