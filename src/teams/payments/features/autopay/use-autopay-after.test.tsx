import { loadAutopay } from '@core/features/autopay/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { AutopayAfterNote } from './use-autopay-after';

jest.mock('@app/shared/home/use-payment-buttons', () => ({ usePaymentButtons: () => ({ totalBalanceValue: 2140 }) }));
jest.mock('@core/features/wallet/WalletProvider', () => ({ useWallet: () => ({}) }));

test.each([
  [500, true],
  [2140, false],
])('beside a payment of $%i, an autopay that couldn’t be read is told: %s', (amount, isTold) => {
  const store = createAppStore({} as ThunkExtra);
  store.dispatch(loadAutopay.rejected(null, '1', undefined));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <AutopayAfterNote amount={amount} />
      </ThemeProvider>
    </Provider>,
  );
  expect(screen.queryByText(/^We couldn’t check your autopay\. If it’s on/) !== null).toBe(isTold);
});
