import { setAuthTokens } from '@core/features/auth/state';
import { act, screen } from '@testing-library/react';
import RentBenefitsBlock from '../../parts/RentBenefitsBlock';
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

test.each([
  ['RENT', true],
  ['MORTGAGE', false],
])('what paying a landlord earns shows for a home of type %s: %s', async (unitType, isShown) => {
  const answers = { '/unit/cabin/checkout-settings': { unitType, paymentMethods: ['VACCOUNT'] } };
  const store = createPaymentStore({ home: { uuid: 'cabin', inNetwork: false }, answers });
  showPayment(store, <RentBenefitsBlock />);
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(screen.queryByText('By portal, Venmo or regular mail') !== null).toBe(isShown);
});
