import { setPaymentMetadata } from '@core/features/payment-checkout/state';
import { screen } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import VenmoEnterAmountScreen from './screens/VenmoEnterAmountScreen';

test('a note to one recipient isn’t filled in for the next', async () => {
  const home = { uuid: 'home', inNetwork: false };
  const store = createPaymentStore({ home, answers: { '/resident/unit': home } });
  const selectedRecipient = { id: 'rosa', recipientType: 'handle', recipientValue: '@rosa' };
  store.dispatch(setPaymentMetadata({ selectedRecipient, memo: 'For Mill Street only' }));
  showPayment(store, VenmoEnterAmountScreen);
  expect((await screen.findByLabelText<HTMLInputElement>('Note (optional)')).value).toBe('');
});
