import { renderScreen } from '@app/navigation/test-support';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { fireEvent, screen } from '@testing-library/react';
import { createPaymentStore } from '../../parts/test-support';
import BillPayCheckConfirmationScreen from './screens/BillPayCheckConfirmationScreen';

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

test('whoever names another payee is told that autopay pays them too', async () => {
  const answers = { '/resident/unit': HOME, '/payment/autopay': { id: 'autopay', status: 'ACTIVE' } };
  renderScreen(
    createPaymentStore({ home: HOME, answers }),
    { BillPayCheckConfirmation: BillPayCheckConfirmationScreen },
    { wrapper: WalletProvider },
  );
  expect(await screen.findByText(/^Autopay is on/)).toBeTruthy();
});
