import { setAuthTokens } from '@core/features/auth/state';
import type { FetcherRequest } from '@core/services/network/types';
import { fireEvent, screen } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../../parts/test-support';
import { LivbleCheckoutButton } from './LivbleCheckoutButton';

test('a member whom Livble can’t serve reads why, in place of being asked to try again', async () => {
  const home = { id: 1, uuid: 'home', leaseId: 'lease', residentId: 'resident', inNetwork: true };
  const post = async ({ url }: FetcherRequest) => {
    if (url === '/user/ssn-challenge') return { data: '' };
    throw {
      status: 422,
      code: 'PAYMENTS_BLOCKED',
      message: 'Pay at the office this month.',
      humanReadableMessage: true,
    };
  };
  const answers = { '/resident/unit': home, '/payment/tenant-ledger': { total: 1000 } };
  const store = createPaymentStore({ home, answers, post });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  showPayment(store, <LivbleCheckoutButton amountCents={1000_00} />);
  fireEvent.click(await screen.findByRole('button', { name: 'Continue with Livble' }));
  fireEvent.change(await screen.findByLabelText(/^Last 4 digits/), { target: { value: '6789' } });
  fireEvent.click(screen.getByRole('button', { name: 'Confirm' }));
  expect(await screen.findByText('Pay at the office this month.')).toBeTruthy();
});
