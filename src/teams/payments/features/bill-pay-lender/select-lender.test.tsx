import { renderScreen } from '@app/navigation/test-support';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { fireEvent, screen } from '@testing-library/react';
import { createPaymentStore } from '../../parts/test-support';
import MortgageSetupCompleteScreen from './screens/MortgageSetupCompleteScreen';
import SelectMortgageLenderScreen from './screens/SelectMortgageLenderScreen';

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
