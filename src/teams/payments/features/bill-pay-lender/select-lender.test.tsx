import { renderScreen } from '@app/navigation/test-support';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { fireEvent, screen } from '@testing-library/react';
import { createPaymentStore } from '../../parts/test-support';
import SelectMortgageLenderScreen from './screens/SelectMortgageLenderScreen';

test('an owner whose lender isn’t listed can pay on its site', async () => {
  const store = createPaymentStore({ home: { uuid: 'cabin', inNetwork: false }, answers: {} });
  const screens = { SelectMortgageLender: SelectMortgageLenderScreen, PaymentSelector: 'Choose how to pay' };
  renderScreen(store, screens, { wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('button', { name: 'Use account numbers instead' }));
  expect(await screen.findByText('Choose how to pay')).toBeTruthy();
});
