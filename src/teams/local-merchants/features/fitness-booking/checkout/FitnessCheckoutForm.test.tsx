import { setAuthTokens } from '@core/features/auth/state';
import { transformClassDetails } from '@core/features/fitness/class-records';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { createAppStore } from '@core/features/store/create-store';
import { clearFormDrafts } from '@core/features/store/form-drafts';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { CLASS_PURCHASE } from './booking-submission';
import { FitnessCheckoutForm } from './FitnessCheckoutForm';

jest.mock('@kit/screen/Page', () => ({
  Page: ({ children, footer }: Record<string, ReactNode>) => (
    <>
      {children}
      {footer}
    </>
  ),
}));
jest.mock('@core/services/navigation/use-zelk-navigation', () => ({
  useZelkNavigation: () => ({}),
  useAddPaymentNavigation: () => ({}),
}));
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));

const card = {
  id: 7,
  uuid: 'c7',
  alias: 'Everyday',
  brand: 'VISA',
  cardNumber: 'tok',
  cardNumberLastFour: '4242',
  issuer: 'thirdparty',
  thirdPartyCardType: 'CREDIT_CARD',
};

/** A part of the URL of what can't be read. */
let failing: string | undefined;
beforeEach(() => {
  failing = undefined;
});

function show(summary: object = {}, answerPoints: () => object = () => ({}), areCreditsReady = Promise.resolve()) {
  const instances = [{ id: 'credit', redemptionDetail: '30', typeDetails: { description: '$30 off a class' } }];
  const get = async ({ url }: { url: string }) => {
    if (failing && url.includes(failing)) throw { code: 'ERR_NETWORK' };
    if (url === '/loyalty/user') return { data: answerPoints() };
    if (url === '/wallet') return { data: { creditCards: [card], bankAccounts: [], preFetchedCreditCards: [] } };
    if (url.includes('zelk-cash')) return { data: { zelkCashBalanceCents: 5_00, eligibleToUseAmountCents: 5_00 } };
    if (!url.includes('/credits')) return { data: {} };
    await areCreditsReady;
    return { data: { instances } };
  };
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const fitnessClass = transformClassDetails(
    { brand: 'y7', summaryDetails: { title: 'Flow', pricing: [{ pricingType: 'CC', amount: 28 }], ...summary } },
    'class',
  );
  const openCheckout = (zelkClassId = 'class', price: Partial<FitnessClassRecord> = {}) =>
    render(
      <Provider store={store}>
        <WalletProvider>
          <FitnessCheckoutForm
            fitnessClass={{ ...fitnessClass, ...price, zelkClassId }}
            cardSheet={null}
            isBooking={false}
            needsSpot={false}
            onChangeSpot={() => {}}
            onEditAddOns={() => {}}
            onSubmit={() => {}}
          />
        </WalletProvider>
      </Provider>,
    );
  return { store, openCheckout, ...openCheckout() };
}

test('a credit that is worth more than the class leaves nothing for Zelk Cash to pay', async () => {
  show();
  const credit = await screen.findByText('$30 off a class');
  screen.getByText('Zelk Cash');
  fireEvent.click(credit);
  await waitFor(() => expect(screen.queryByText('Zelk Cash')).toBeNull());
});

test('a class can’t be booked before the member sees what can pay for it', async () => {
  let answerCredits = () => {};
  show({}, undefined, new Promise((resolve) => (answerCredits = resolve)));
  const isBusy = () => screen.getByRole('button', { name: 'Book for $28.00' }).getAttribute('aria-busy') === 'true';
  // The wallet is there by then.
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(isBusy()).toBe(true);
  answerCredits();
  await screen.findByText('$30 off a class');
  expect(isBusy()).toBe(false);
});

test('a class that has started since the checkout was opened can’t be booked any more', async () => {
  show({ startDateTime: '2020-01-05T12:00:00Z' });
  await screen.findByText('This class has started');
});

test('a credit and Zelk Cash stay chosen when the member takes another class, until one is booked', async () => {
  const { store, unmount, openCheckout } = show({ pricing: [{ pricingType: 'CC', amount: 45 }] });
  fireEvent.click(await screen.findByText('$30 off a class'));
  await screen.findByText('Book for $15.00');
  unmount();

  const again = openCheckout('later');
  await screen.findByText('Book for $15.00');
  again.unmount();
  store.dispatch(clearFormDrafts(CLASS_PURCHASE));
  openCheckout();
  await screen.findByText('$30 off a class');
  screen.getByText('Book for $45.00');
});

test.each([
  ['credit', '/credits', '$30 off a class', 'Book for $15.00'],
  ['Zelk Cash', 'zelk-cash', 'Zelk Cash', 'Book for $40.00'],
])(
  'the card doesn’t pay in place of chosen %s that couldn’t be read for another class',
  async (_, url, choice, action) => {
    const { unmount, openCheckout } = show({ pricing: [{ pricingType: 'CC', amount: 45 }] });
    await screen.findByText('$5.00 available');
    fireEvent.click(screen.getByText(choice));
    await screen.findByText(action);
    unmount();
    failing = url;
    openCheckout('other', { zelkLocationId: 'elsewhere', priceInDollars: 44 });
    await screen.findByText(/^We couldn’t check your .* Try again above, or turn/);
    fireEvent.click(screen.getByText('Turn off'));
    expect(screen.queryByText(/Try again above/)).toBeNull();
    screen.getByText('Book for $44.00');
  },
);

test.each([0, 5000])(
  'points chosen for a class stay chosen after a look at one for %s points',
  async (priceInPoints) => {
    const pricing = [
      { pricingType: 'CC', amount: 28 },
      { pricingType: 'PWP', amount: 2520 },
    ];
    const { unmount, openCheckout } = show({ pricing }, () => ({ availablePoints: 3000 }));
    await screen.findByText('You have 3,000');
    fireEvent.click(screen.getByText('Pay with 2,520 points'));
    await screen.findByText('Book for 2,520 points');
    unmount();
    const other = openCheckout('other', { priceInPoints });
    await screen.findByText('Book for $28.00');
    other.unmount();
    openCheckout();
    await screen.findByText('Book for 2,520 points');
  },
);

test('a class can be paid with points after their balance couldn’t be read at first', async () => {
  let isReachable = false;
  const pricing = [
    { pricingType: 'CC', amount: 28 },
    { pricingType: 'PWP', amount: 2520 },
  ];
  show({ pricing }, () => {
    if (!isReachable) throw new Error('No connection');
    return { availablePoints: 9000 };
  });
  await screen.findByText('We couldn’t check your points.');
  isReachable = true;
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await screen.findByText('You have 9,000');
  fireEvent.click(screen.getByText('Pay with 2,520 points'));
  await screen.findByText('Book for 2,520 points');
});
