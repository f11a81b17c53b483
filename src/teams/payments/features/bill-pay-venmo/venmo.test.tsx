import { setPaymentMetadata } from '@core/features/payment-checkout/state';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { act, screen } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import { VenmoPaymentBlock } from '../bill-pay/parts/kind-blocks';
import VenmoEnterAmountScreen from './screens/VenmoEnterAmountScreen';

test('a note to one recipient isn’t filled in for the next', async () => {
  const home = { uuid: 'home', inNetwork: false };
  const store = createPaymentStore({ home, answers: { '/resident/unit': home } });
  const selectedRecipient = { id: 'rosa', recipientType: 'handle', recipientValue: '@rosa' };
  store.dispatch(setPaymentMetadata({ selectedRecipient, memo: 'For Mill Street only' }));
  showPayment(store, VenmoEnterAmountScreen);
  expect((await screen.findByLabelText<HTMLInputElement>('Note (optional)')).value).toBe('');
});

test('a member who returns to the app sees the Venmo account that they linked on another device', async () => {
  const answers: Record<string, object> = { '/venmo/linked-accounts': { username: 'dev-old' } };
  const store = createPaymentStore({ home: { uuid: 'home', inNetwork: false }, answers });
  showPayment(store, VenmoPaymentBlock);
  await screen.findByText('@dev-old');
  answers['/venmo/linked-accounts'] = { username: 'dev-new' };
  act(() => void store.dispatch(zelkApiSlice.internalActions.onFocus()));
  await screen.findByText('@dev-new');
});
