import { zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { act, fireEvent, screen } from '@testing-library/react';
import { showCardScreen } from '../../parts/test-support';
import CardPaymentScreen from './screens/CardPaymentScreen';

const money = (amount: number) => ({ amount, currencyCode: 'USD' });

test('the chosen balance follows the account once another payment has posted', async () => {
  let balance = 500;
  const get = async ({ url }: { url: string }) => ({
    data: url.endsWith('/account')
      ? {
          accountStatus: 'ACTIVE',
          currentBalance: money(balance),
          remainingStatementBalance: money(0),
          minimumPaymentDue: money(0),
        }
      : {},
  });
  const { store } = showCardScreen(CardPaymentScreen, { get });
  fireEvent.click(await screen.findByRole('radio', { name: /^Outstanding balance/ }));
  balance = 400;
  await act(async () => void store.dispatch(zelkCardServicingApi.util.invalidateTags(['cardAccount'])));
  await screen.findByText('$400.00');
  expect(screen.queryByText(/^You can pay up to/)).toBeNull();
});
