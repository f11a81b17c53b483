import { setAuthTokens } from '@core/features/auth/state';
import { ZelkCheckoutProvider } from '@core/features/checkout/ZelkCheckoutProvider';
import { experiencesApi } from '@core/features/experiences/requests';
import { setCheckoutData, setPaymentMethod, setPaysWithPoints } from '@core/features/experiences/state';
import { createAppStore } from '@core/features/store/create-store';
import { getStore, setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { asCents, asPoints } from '@core/services/format/money';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { FetcherRequest } from '@core/services/network/types';
import { answerPrompt, getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer, StackActions } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import ExperienceCheckoutV2Screen from '../screens/ExperienceCheckoutV2Screen';
import { ExperienceCheckoutFooter } from './ExperienceCheckoutFooter';
import { ExperienceZelkCashBanner } from './ExperienceZelkCashBanner';

jest.mock('@core/features/wallet/WalletProvider', () => ({
  useWallet: () => ({
    loadingWallet: false,
    creditCards: [
      { id: 7, uuid: 'card' },
      { id: 7, uuid: 'its replacement' },
      { id: 8, uuid: 'other' },
    ],
    validPaymentAccounts: [],
  }),
}));

const showCheckout = (get: (request: FetcherRequest) => Promise<{ data: object }>, post?: () => Promise<never>) => {
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  store.dispatch(setPaymentMethod({ paymentType: 'ZELK_CARD', cardId: 'card' }));
  return (cents: number, points = 0, isBooked = false, creditCardId = 7) => (
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <ZelkCheckoutProvider usecase={ZelkCashUseCase.EXPERIENCE}>
            <ExperienceZelkCashBanner amount={asCents(cents)} creditCardId={creditCardId} />
            <ExperienceCheckoutFooter
              experienceId="supper"
              experienceTitle="Supper"
              checkoutTotals={{ totalCostCents: asCents(cents), totalCostPoints: asPoints(points), isFree: false }}
              isBooked={isBooked}
            />
          </ZelkCheckoutProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>
  );
};

test('the button takes off the Zelk Cash that the switch names, also when the service can’t price the new total', async () => {
  const checkout = showCheckout(async ({ params }) => {
    if (params?.amountCents === 80_00) throw new Error('offline');
    return { data: { eligibleToUseAmountCents: 15_00 } };
  });
  const { rerender } = render(checkout(65_00));
  await screen.findByText('$15.00 available.');
  fireEvent.click(screen.getByRole('switch'));
  await screen.findByText('Book for $50.00');

  rerender(checkout(80_00));
  await waitFor(() => expect(screen.getByText('Book for $65.00')).toBeTruthy());
  expect(screen.getByText('$15.00 off this booking')).toBeTruthy();

  // The booking has used it up.
  rerender(checkout(80_00, 0, true));
  expect(screen.getByText('Booked')).toBeTruthy();
  expect(screen.queryByText('You pay')).toBeNull();
});

test('Zelk Cash pays again once the member returns from a card that takes none', async () => {
  const checkout = showCheckout(async ({ params }) => ({
    data: { zelkCashBalanceCents: 15_00, eligibleToUseAmountCents: params?.creditCardId === 8 ? 0 : 15_00 },
  }));
  const { rerender } = render(checkout(65_00));
  const payWith = (cardId: string, id: number) => {
    act(() => void getStore().dispatch(setPaymentMethod({ paymentType: 'ZELK_CARD', cardId })));
    rerender(checkout(65_00, 0, false, id));
  };
  await screen.findByText('$15.00 available.');
  fireEvent.click(screen.getByRole('switch'));
  await screen.findByText('Book for $50.00');
  payWith('other', 8);
  await screen.findByText('Book for $65.00');
  expect(screen.queryByText('$15.00 off this booking')).toBeNull();
  payWith('card', 7);
  await screen.findByText('Book for $50.00');
  expect(screen.getByText('$15.00 off this booking')).toBeTruthy();
});

test('why a booking was refused goes once the member chooses another card, or turns Zelk Cash on or off', async () => {
  const message = 'Your card was declined.';
  const error = { code: 'CARD_DECLINED', message, humanReadableMessage: true };
  const checkout = showCheckout(
    async () => ({ data: { id: 'supper', title: 'Supper', occurrences: [], eligibleToUseAmountCents: 15_00 } }),
    async () => {
      throw { isAxiosError: true, response: { status: 402, data: { error } } };
    },
  );
  render(checkout(65_00));
  fireEvent.click(await screen.findByText('Book for $65.00'));
  await screen.findByText(message);
  act(() => void getStore().dispatch(setPaymentMethod({ paymentType: 'ZELK_CARD', cardId: 'its replacement' })));
  expect(screen.getByText(message)).toBeTruthy();
  fireEvent.click(screen.getByRole('switch'));
  expect(screen.queryByText(message)).toBeNull();
  fireEvent.click(screen.getByRole('switch'));
  fireEvent.click(await screen.findByText('Book for $65.00'));
  await screen.findByText(message);
  act(() => void getStore().dispatch(setPaymentMethod({ paymentType: 'ZELK_CARD', cardId: 'other' })));
  expect(screen.queryByText(message)).toBeNull();
});

test('an experience that only points pay for can’t be booked without enough of them', async () => {
  const checkout = showCheckout(async () => ({ data: { availablePoints: 100, currentTierName: 'Blue' } }));
  render(checkout(0, 1500));
  await screen.findByText('You need 1,400 more points');
});

test('points pay again once the member takes off the add-on for which they had too few', async () => {
  const checkout = showCheckout(async () => ({ data: { availablePoints: 2000, currentTierName: 'Blue' } }));
  getStore().dispatch(setPaysWithPoints(true));
  const { rerender } = render(checkout(15_00, 1800));
  await screen.findByText('Book for 1,800 points');
  rerender(checkout(25_00, 3000));
  await screen.findByText('Book for $25.00');
  rerender(checkout(15_00, 1800));
  await screen.findByText('Book for 1,800 points');
});

test('a booking without a price says what stands in its way, and not that it costs nothing', async () => {
  const checkout = showCheckout(async () => ({ data: { availablePoints: 100, currentTierName: 'Blue' } }));
  render(checkout(0));
  await screen.findByText(/^This time is no longer offered/);
  expect(screen.queryByText(/\$0\.00$/)).toBeNull();
});

test('an add-on that is no longer offered doesn’t stand in the way of the booking', async () => {
  const experience = {
    id: 'supper',
    title: 'Supper',
    occurrences: [
      {
        occurrenceId: 'tonight',
        startsAt: '2027-03-01T00:30:00Z',
        ticketOptions: [
          { ticketOptionId: 'seat', occurrenceId: 'tonight', availability: 6, minQuantity: 1, maxQuantity: 6 },
        ],
      },
    ],
    addOns: [{ id: 'wine', name: 'Wine' }],
  };
  const booking = { id: 'booking', experienceId: 'supper', startsAt: '2027-03-01T00:30:00Z' };
  const post = jest.fn(async (_request: FetcherRequest) => ({ data: booking }));
  const fetcher = { get: async () => ({ data: experience }), post };
  const store = createAppStore({ fetcher, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setCheckoutData({ ticketOptionId: 'seat', selectedAddOnIds: ['cake', 'wine'] }));
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <ZelkCheckoutProvider usecase={ZelkCashUseCase.EXPERIENCE}>
            <ExperienceCheckoutFooter
              experienceId="supper"
              experienceTitle="Supper"
              checkoutTotals={{ totalCostCents: asCents(0), totalCostPoints: asPoints(0), isFree: true }}
              addOnOptions={experience.addOns}
              isBooked={false}
            />
          </ZelkCheckoutProvider>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  fireEvent.click(screen.getByText('Book for free'));
  await waitFor(() => expect(post).toHaveBeenCalled());
  expect(post.mock.lastCall?.[0].body).toMatchObject({ selectedAddOnIds: ['wine'] });
});

test('an experience that was moved since the member saw it isn’t booked before they know', async () => {
  const ticketOptions = [
    { ticketOptionId: 'seat', occurrenceId: 'tonight', availability: 6, minQuantity: 1, maxQuantity: 6 },
  ];
  let startsAt = '2027-03-01T00:30:00Z';
  const occurrence = () => ({ occurrenceId: 'tonight', startsAt, ticketOptions });
  const get = async ({ url }: FetcherRequest) => ({
    data: url.includes('supper') ? { id: 'supper', title: 'Supper', occurrences: [occurrence()] } : [],
  });
  const post = jest.fn();
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  store.dispatch(setCheckoutData({ experienceId: 'supper', ticketOptionId: 'seat' }));
  render(
    <Provider store={store}>
      <NavigationContainer>
        <ExperienceCheckoutV2Screen />
      </NavigationContainer>
    </Provider>,
  );
  const stop = subscribeToPrompts(() => {});
  const button = await screen.findByText('Book for free');
  startsAt = '2027-03-08T00:30:00Z';
  fireEvent.click(button);
  await waitFor(() => expect(getPrompt()).toMatchObject({ message: expect.stringMatching(/another time/) }));
  expect(post).not.toHaveBeenCalled();
  answerPrompt(false);
  stop();
});

test('a checkout says when the experience is, also once its last spot is gone', async () => {
  const ticketOptions = [
    { ticketOptionId: 'seat', occurrenceId: 'tonight', availability: 1, minQuantity: 1, maxQuantity: 6 },
  ];
  const occurrence = { occurrenceId: 'tonight', startsAt: '2027-03-01T00:30:00Z', timeZone: 'America/New_York' };
  let occurrences = [{ ...occurrence, ticketOptions }];
  const get = async ({ url }: FetcherRequest) => ({
    data: url.includes('supper') ? { id: 'supper', title: 'Supper', occurrences } : [],
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  store.dispatch(setCheckoutData({ experienceId: 'supper', ticketOptionId: 'seat' }));
  render(
    <Provider store={store}>
      <NavigationContainer>
        <ExperienceCheckoutV2Screen />
      </NavigationContainer>
    </Provider>,
  );
  await screen.findByText('Sun, February 28');
  occurrences = [];
  const { getExperience } = experiencesApi.endpoints;
  const read = getExperience.initiate({ experienceId: 'supper', isAuthenticated: true }, { forceRefetch: true });
  await act(async () => {
    const { data } = await store.dispatch(read);
    expect(data?.occurrences).toEqual([]);
  });
  expect(screen.getByText('Sun, February 28')).toBeTruthy();
});

test('a checkout over which another one was begun is still for its own experience afterwards', async () => {
  const Stack = createNativeStackNavigator();
  const get = async ({ url }: FetcherRequest) => ({
    data: { id: url.split('/').pop(), title: url.split('/').pop(), occurrences: [] },
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setCheckoutData({ experienceId: 'supper' }));
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator>
          <Stack.Screen name="ExperienceCheckoutV2" component={ExperienceCheckoutV2Screen} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  await screen.findByText('supper');
  await act(async () => {
    store.dispatch(setCheckoutData({ experienceId: 'opera' }));
    navigationRef.dispatch(StackActions.push('ExperienceCheckoutV2'));
  });
  await screen.findByText('opera');
  await act(async () => navigationRef.dispatch(StackActions.pop()));
  expect(screen.queryByText('opera')).toBeNull();
  expect(store.getState()).toMatchObject({ experienceCheckout: { checkoutData: { experienceId: 'supper' } } });
});

test.each([
  ['who open its checkout again', 'seat', true],
  ['who open another screen over its checkout, and come back', undefined, true],
  ['but not in a checkout for another time', 'late', false],
])('a ticket that is booked meanwhile shows to members %s', async (_, next, isShown) => {
  const Stack = createNativeStackNavigator();
  const ticketOptions = [
    { ticketOptionId: 'seat', occurrenceId: 'tonight', availability: 6, minQuantity: 1, maxQuantity: 6 },
  ];
  const occurrences = [{ occurrenceId: 'tonight', startsAt: '2027-03-01T00:30:00Z', ticketOptions }];
  const get = async ({ url }: FetcherRequest) => ({
    data: url.includes('supper') ? { id: 'supper', title: 'Supper', occurrences } : [],
  });
  let answer = (_: object) => {};
  const post = () => new Promise((resolve) => (answer = resolve));
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const openCheckout = (ticketOptionId: string) =>
    act(async () => {
      store.dispatch(setCheckoutData({ experienceId: 'supper', ticketOptionId }));
      navigationRef.dispatch(StackActions.push('ExperienceCheckoutV2'));
    });
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigationRef}>
        <Stack.Navigator>
          <Stack.Screen name="ExperienceDetail">{() => null}</Stack.Screen>
          <Stack.Screen name="ExperienceCheckoutV2" component={ExperienceCheckoutV2Screen} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  await openCheckout('seat');
  fireEvent.click(await screen.findByText('Book for free'));
  const goBack = () => act(async () => navigationRef.dispatch(StackActions.pop()));
  if (next) {
    await goBack();
    await openCheckout(next);
  } else {
    await act(async () => navigationRef.dispatch(StackActions.push('ExperienceDetail')));
  }
  expect(screen.queryByText('You’re going!')).toBeNull();
  await act(async () => answer({ data: { id: 'booking', experienceId: 'supper', startsAt: '2027-03-01T00:30:00Z' } }));
  if (!next) await goBack();
  if (isShown) await screen.findByText('You’re going!');
  else expect(screen.queryByText('You’re going!')).toBeNull();
});
