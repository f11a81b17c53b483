import { setAuthTokens } from '@core/features/auth/state';
import { transformClassDetails } from '@core/features/fitness/class-records';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { type AppStore, createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { wait } from '@core/services/utilities/wait';
import { NavigationContainer } from '@react-navigation/native';
import { render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { FitnessCheckoutForm } from './FitnessCheckoutForm';
import type { FitnessCheckoutFormValues } from './form-values';

export const CARD = {
  id: 7,
  uuid: 'card',
  brand: 'VISA',
  cardNumber: 'tok',
  cardNumberLastFour: '0007',
  issuer: 'thirdparty',
  thirdPartyCardType: 'CREDIT_CARD',
} satisfies WalletCreditCard;

const CLASS = {
  ...transformClassDetails({ brand: 'y7', summaryDetails: { title: 'Flow' } }, 'class'),
  priceInDollars: 28,
};

/** The first path that matches counts. Add to them, and the next request gets the new answer. */
export type Answers = [path: RegExp, data: (request: FetcherRequest) => unknown][];

const WALLET: Answers[number] = [/wallet$/, () => ({ creditCards: [CARD], bankAccounts: [] })];

/** For a signed-in member, whose wallet holds `CARD` unless the answers say otherwise. */
export function createBookingStore(answers: Answers, post?: () => Promise<unknown>) {
  async function get(request: FetcherRequest) {
    // So that the page also draws what it shows while it loads.
    await wait(1);
    const answer = [...answers, WALLET].find(([path]) => path.test(request.url));
    return { data: (await answer?.[1](request)) ?? {} };
  }
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  return store;
}

/** The form alone, for a class at $28 unless `record` says otherwise. */
export function showForm(
  store: AppStore,
  record: Partial<FitnessClassRecord> = {},
  onSubmit: (values: FitnessCheckoutFormValues) => void = () => {},
) {
  const draw = (shown: Partial<FitnessClassRecord>) => (
    <Provider store={store}>
      <NavigationContainer>
        <WalletProvider>
          <FitnessCheckoutForm
            fitnessClass={{ ...CLASS, ...shown }}
            cardSheet={null}
            isBooking={false}
            needsSpot={false}
            onChangeSpot={() => {}}
            onEditAddOns={() => {}}
            onSubmit={onSubmit}
          />
        </WalletProvider>
      </NavigationContainer>
    </Provider>
  );
  const { unmount, rerender } = render(draw(record));
  return { unmount, change: (changed: Partial<FitnessClassRecord>) => rerender(draw(changed)) };
}
