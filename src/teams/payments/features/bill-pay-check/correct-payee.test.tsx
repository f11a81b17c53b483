import { renderScreen } from '@app/navigation/test-support';
import { updateAddressForm } from '@core/features/residence/state';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { createPaymentStore } from '../../parts/test-support';
import BillPayRentOptionScreen from '../bill-pay/screens/BillPayRentOptionScreen';
import BillPayCheckConfirmationScreen from './screens/BillPayCheckConfirmationScreen';
import BillPayCheckPayableScreen from './screens/BillPayCheckPayableScreen';
import CheckCheckoutScreen from './screens/CheckCheckoutScreen';

const address = { lineOne: '1 Mill Street', city: 'Brooklyn', state: 'NY', zip: '11201' };
const HOME = { uuid: 'home', inNetwork: false, landlord: { name: 'Mill LLC', address } };

test('a double tap on a detail of the check opens its step once, from which the member returns', async () => {
  renderScreen(
    createPaymentStore({ home: HOME, answers: { '/resident/unit': HOME } }),
    { BillPayCheckConfirmation: BillPayCheckConfirmationScreen, BillPayCheckMemo: null },
    { wrapper: WalletProvider },
  );
  const memo = await screen.findByText('Memo');
  fireEvent.click(memo);
  fireEvent.click(memo);
  const names = navigationRef.getRootState()?.routes.map(({ name }) => name);
  expect(names).toEqual(['BillPayCheckConfirmation', 'BillPayCheckMemo']);
});

test.each([
  ['USPS_FIRST_CLASS', /^Autopay is on. Its next check will go to this payee, too/],
  ['FEDEX_OVERNIGHT', /^Autopay is on. .* by FedEx overnight, too, and you’ll pay for shipping each time/],
])('whoever changes where checks go is told what autopay will do: %s', async (checkMailType, note) => {
  const home = { ...HOME, landlord: { ...HOME.landlord, checkMailType } };
  const answers = { '/resident/unit': home, '/payment/autopay': { id: 'autopay', status: 'ACTIVE' } };
  renderScreen(
    createPaymentStore({ home, answers }),
    { BillPayCheckConfirmation: BillPayCheckConfirmationScreen },
    { wrapper: WalletProvider },
  );
  expect(await screen.findByText(note)).toBeTruthy();
});

test('whoever pays sees the memo of the check, which may still be that of another bill', async () => {
  const home = { ...HOME, landlord: { ...HOME.landlord, checkMemo: 'Garage, space 12' } };
  renderScreen(
    createPaymentStore({ home, answers: { '/resident/unit': home } }),
    { CheckPaymentCheckout: CheckCheckoutScreen },
    { wrapper: WalletProvider },
  );
  expect(await screen.findByText('Garage, space 12')).toBeTruthy();
});

test('the payee that a member typed for their first check stays while they look at the other ways to pay', async () => {
  const home = { uuid: 'home', inNetwork: false };
  renderScreen(
    createPaymentStore({ home, answers: { '/resident/unit': home } }),
    { Options: BillPayRentOptionScreen, BillPayCheckPayable: BillPayCheckPayableScreen, BillPayCheckMemo: null },
    { wrapper: WalletProvider, routes: [{ name: 'Options' }, { name: 'BillPayCheckPayable' }] },
  );
  fireEvent.change(await screen.findByLabelText('Payable to'), { target: { value: 'Mill LLC' } });
  await act(async () => void fireEvent.click(screen.getAllByText('Continue').at(-1) as Element));
  await act(async () => navigationRef.goBack());
  await act(async () => navigationRef.goBack());
  await act(async () => navigationRef.navigate('BillPayCheckPayable' as never));
  expect(screen.getByLabelText<HTMLInputElement>('Payable to').value).toBe('Mill LLC');
});

test('a payee that isn’t confirmed yet is still there after a link has led to a payment and back', async () => {
  const store = createPaymentStore({ home: HOME, answers: { '/resident/unit': HOME } });
  const screens = {
    BillPayCheckConfirmation: BillPayCheckConfirmationScreen,
    CheckPaymentCheckout: CheckCheckoutScreen,
  };
  store.dispatch(updateAddressForm({ propertyManagerName: 'Pacific LLC' }));
  renderScreen(store, screens, { wrapper: WalletProvider });
  await screen.findAllByText('Pacific LLC');
  act(() => navigationRef.dispatch(StackActions.push('CheckPaymentCheckout')));
  // The payment goes to the saved one.
  await screen.findByText('Mill LLC');
  act(() => navigationRef.goBack());
  expect(screen.getAllByText('Pacific LLC')).toHaveLength(2);
});
