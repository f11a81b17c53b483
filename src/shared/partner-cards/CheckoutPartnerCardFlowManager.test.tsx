import { renderScreen } from '@app/navigation/test-support';
import { markCardJustAdded } from '@core/features/partner-cards/just-added';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { screen, waitFor } from '@testing-library/react';
import { CheckoutPartnerCardFlowManager } from './CheckoutPartnerCardFlowManager';

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));

test('a checkout says what a new United card earns only if it takes the card', async () => {
  const visa = { issuer: 'thirdparty', brand: 'VISA', cardNumberLastFour: '0002', thirdPartyCardType: 'CREDIT_CARD' };
  const united = { id: 2, uuid: 'c2', ...visa, cardProduct: 'UNITED_CARD' };
  const fetcher = { get: async () => ({ data: { creditCards: [united], bankAccounts: [] } }) };
  markCardJustAdded(united.id);
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  const open = (constraint: 'bill-pay' | 'mortgage') =>
    renderScreen(
      store,
      { Checkout: <CheckoutPartnerCardFlowManager constraint={constraint} /> },
      { wrapper: WalletProvider },
    );
  const { unmount } = open('bill-pay');
  await screen.findByText('Your card is linked');
  unmount();
  open('mortgage');
  await waitFor(() => expect(screen.queryByText('Your card is linked')).toBeNull());
});
