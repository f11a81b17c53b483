import { setAuthTokens } from '@core/features/auth/state';
import { screen } from '@testing-library/react';
import { createPaymentStore, showPayment } from '../../parts/test-support';
import { RentPages } from './parts/RentPages';

test('a home whose lender is outside the network has a page for its mortgage, not for rent', async () => {
  const store = createPaymentStore({
    home: { uuid: 'cabin', inNetwork: false },
    answers: { '/unit/cabin/checkout-settings': { unitType: 'MORTGAGE', paymentMethods: ['RPPS'] } },
  });
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  showPayment(store, <RentPages>{null}</RentPages>);
  expect(await screen.findByText('Mortgage')).toBeTruthy();
});
