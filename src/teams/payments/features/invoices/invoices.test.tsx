import { TextDecoder } from 'node:util';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { PaymentOverdueBlock } from '../payment-notices/PaymentOverdueBlock';
import InvoiceDetailsScreen from './screens/InvoiceDetailsScreen';
import SelectOverdueInvoiceScreen from './screens/SelectOverdueInvoiceScreen';

Object.assign(globalThis, { TextDecoder });

/** A status that this version doesn't know, and no amount. */
const INVOICE = { id: 'late', status: 'IN_COLLECTION', lineItems: [{ type: 'fee', amountCents: 2500 }] };

async function request({ url }: FetcherRequest) {
  if (url === '/invoices') return { data: { invoices: [INVOICE] } };
  if (url.startsWith('/invoices/')) return { data: INVOICE };
  return { data: { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] } };
}

test.each<[string, ReactNode, string]>([
  ['the notice', <PaymentOverdueBlock key="notice" />, 'You have a payment to settle'],
  ['the list', <SelectOverdueInvoiceScreen key="list" />, 'Continue'],
  ['the invoice', <InvoiceDetailsScreen key="one" route={{ params: { invoiceId: 'late' } } as never} />, 'Return fee'],
])('%s of an open invoice without an amount never says $0.00', async (_, content, shown) => {
  const store = createAppStore({ fetcher: { get: request }, handleError: () => {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <WalletProvider>{content}</WalletProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText(shown);
  expect(screen.queryByText(/\$0/)).toBeNull();
  expect(screen.queryByText('Pay now')).toBeNull();
});
