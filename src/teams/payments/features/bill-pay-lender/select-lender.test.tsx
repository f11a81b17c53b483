import { renderScreen } from '@app/navigation/test-support';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { presentedToasts } from '@kit/toasts/presenter';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { createPaymentStore } from '../../parts/test-support';
import MortgageSetupCompleteScreen from './screens/MortgageSetupCompleteScreen';
import SelectMortgageLenderScreen from './screens/SelectMortgageLenderScreen';
import VerifyYourLoanNumberScreen from './screens/VerifyYourLoanNumberScreen';

test('an owner whose lender isn’t listed can pay on its site', async () => {
  const store = createPaymentStore({ home: { uuid: 'cabin', inNetwork: false }, answers: {} });
  const screens = { SelectMortgageLender: SelectMortgageLenderScreen, PaymentSelector: 'Choose how to pay' };
  renderScreen(store, screens, { wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('button', { name: 'Use account numbers instead' }));
  expect(await screen.findByText('Choose how to pay')).toBeTruthy();
});

test('whoever connects a loan that was sold to another lender is led to the autopay that still pays the former one', async () => {
  const answers = {
    '/unit/cabin/rpps-loans': {
      claimedLoans: [
        { id: 'former', billerName: 'Keystone', loanNumberLastFour: '7358' },
        { id: 'second', billerName: 'Harbor', loanNumberLastFour: '1120' },
        { id: 'new', billerName: 'Granite' },
      ],
    },
    '/rpps/loans/former/autopay': { config: { id: 'autopay', loanId: 'former' } },
    '/rpps/loans/new/autopay': { config: { id: 'own', loanId: 'new' } },
  };
  const store = createPaymentStore({ home: { uuid: 'cabin', inNetwork: false }, answers });
  const connected = <MortgageSetupCompleteScreen route={{ params: { loanId: 'new' } } as never} />;
  const screens = { MortgageSetupComplete: connected, OONMortgageAutopaySettings: 'Its autopay' };
  renderScreen(store, screens, { wrapper: WalletProvider });
  await screen.findByText(/^Autopay still pays Keystone ••••7358, too/);
  expect(screen.getAllByText(/^Autopay still pays/)).toHaveLength(1);
  fireEvent.click(screen.getByText('View autopay'));
  expect(await screen.findByText('Its autopay')).toBeTruthy();
});

test('a loan number is still there after a look back at the lenders, and not with another one', async () => {
  const answers = Object.fromEntries(['larch', 'harbor'].map((id) => [`/rpps/billers/${id}`, { id, name: id }]));
  const store = createPaymentStore({ home: { uuid: 'cabin', inNetwork: false }, answers });
  const name = 'VerifyYourLoanNumber';
  const paramsOf = (billerDirectoryId: string) => ({ billerDirectoryId });
  const routes = [{ name: 'HomeTabs' }, { name, params: paramsOf('larch') }];
  renderScreen(store, { HomeTabs: null, [name]: VerifyYourLoanNumberScreen }, { routes, wrapper: WalletProvider });
  const field = () => screen.findByLabelText<HTMLInputElement>('Loan number');
  async function lookBackAndOpen(lender: string) {
    await act(async () => navigationRef.goBack());
    await act(async () => navigationRef.dispatch(StackActions.push(name, paramsOf(lender))));
  }
  fireEvent.change(await field(), { target: { value: '4410027358' } });
  await lookBackAndOpen('harbor');
  expect((await field()).value).toBe('');
  await lookBackAndOpen('larch');
  expect((await field()).value).toBe('4410027358');
});

test('whoever looks elsewhere while their loan is connected doesn’t come back to the form that was sent', async () => {
  const sent = Promise.withResolvers<object>();
  const post = jest.fn(({ url }: FetcherRequest) =>
    url.includes('loan') ? sent.promise : Promise.resolve({ data: { paymentMethods: ['RPPS'] } }),
  );
  const home = { uuid: 'cabin', inNetwork: false };
  const answers = { '/rpps/billers/larch': { id: 'larch', name: 'Larch' }, '/resident/unit': home };
  const store = createPaymentStore({ home, answers, post });
  const screens = {
    HomeTabs: null,
    Loan: VerifyYourLoanNumberScreen,
    MortgageSetupComplete: 'Connected',
    Elsewhere: null,
  };
  const routes = [{ name: 'HomeTabs' }, { name: 'Loan', params: { billerDirectoryId: 'larch' } }];
  renderScreen(store, screens, { routes, wrapper: WalletProvider });
  for (const label of ['Loan number', 'Confirm loan number'])
    fireEvent.change(await screen.findByLabelText(label), { target: { value: '4410027358' } });
  fireEvent.click(screen.getByRole('button', { name: 'Verify loan' }));
  await waitFor(() => expect(post).toHaveBeenCalled());
  act(() => navigationRef.dispatch(StackActions.push('Elsewhere')));
  await act(async () => sent.resolve({ data: { id: 'new' } }));
  expect(navigationRef.getCurrentRoute()?.name).toBe('Elsewhere');
  expect(presentedToasts().at(-1)?.text).toBe('Your loan is connected');
  act(() => navigationRef.goBack());
  expect(navigationRef.getCurrentRoute()?.name).toBe('MortgageSetupComplete');
});
