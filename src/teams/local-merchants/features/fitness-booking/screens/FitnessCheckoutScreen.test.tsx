import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { answerPrompt, getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import FitnessCheckoutScreen from './FitnessCheckoutScreen';

const card = {
  id: 7,
  uuid: 'card',
  brand: 'VISA',
  cardNumber: 'tok',
  cardNumberLastFour: '0007',
  issuer: 'thirdparty',
  thirdPartyCardType: 'CREDIT_CARD',
};

jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({}) }));

test('once Zelk Cash was spent elsewhere, the checkout shows what is left beside a class credit', async () => {
  let eligibleToUseAmountCents = 10_00;
  const pricing = [{ pricingType: 'CC', amount: 45 }];
  const summaryDetails = { title: 'Flow', startDateTime: '2099-01-04T23:00:00Z', pricing };
  const answers: [path: RegExp, data: () => object][] = [
    [/zelk-cash$/, () => ({ zelkCashBalanceCents: eligibleToUseAmountCents, eligibleToUseAmountCents })],
    [
      /credits/,
      () => ({ instances: [{ id: 'credit', redemptionDetail: '30', typeDetails: { description: '$30 off' } }] }),
    ],
    [/details$/, () => ({ brand: 'y7', summaryDetails })],
    [/wallet/, () => ({ creditCards: [card], bankAccounts: [] })],
  ];
  const get = async ({ url }: FetcherRequest) => ({ data: answers.find(([path]) => path.test(url))?.[1]() ?? {} });
  const post = jest.fn();
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const params = { brand: 'y7', zelkClassId: 'class' };
  renderScreen(store, { FitnessCheckoutScreen }, { params, wrapper: WalletProvider });

  fireEvent.click(await screen.findByText('$30 off'));
  await screen.findByText('$10.00 available');
  fireEvent.click(screen.getByRole('switch', { name: /Zelk Cash/ }));
  fireEvent.click(screen.getByRole('checkbox', { name: /terms/ }));
  const book = await screen.findByRole('button', { name: 'Book for $5.00' });
  const stop = subscribeToPrompts(() => {});
  eligibleToUseAmountCents = 4_00;
  fireEvent.click(book);
  await waitFor(() => expect(getPrompt()).toMatchObject({ message: expect.stringMatching(/Zelk Cash has changed/) }));
  answerPrompt(false);
  await screen.findByRole('button', { name: 'Book for $11.00' });
  expect(post).not.toHaveBeenCalled();
  stop();
});

test('the card that a member chose for a class also pays for the one that they take in its place', async () => {
  const summaryDetails = { title: 'Flow', startDateTime: '2099-01-04T23:00:00Z', pricing: [] };
  const creditCards = [card, { ...card, id: 8, uuid: 'other', cardNumberLastFour: '0008' }];
  const get = async ({ url }: FetcherRequest) => {
    if (url.endsWith('details')) return { data: { brand: 'y7', summaryDetails } };
    return { data: url.includes('wallet') ? { creditCards, bankAccounts: [] } : {} };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const open = (zelkClassId: string) =>
    renderScreen(store, { FitnessCheckoutScreen }, { params: { brand: 'y7', zelkClassId }, wrapper: WalletProvider });

  const { unmount } = open('early');
  fireEvent.click(await screen.findByRole('button', { name: /0007/ }));
  fireEvent.click(await screen.findByRole('radio', { name: /0 0 0 8/ }));
  await screen.findByRole('button', { name: /0008/ });
  unmount();
  open('late');
  await screen.findByRole('button', { name: /0008/ });
});

test('Zelk Cash that was chosen for a class without points pays for the next one too, not the points of an earlier one', async () => {
  const pricing = [{ pricingType: 'CC', amount: 45 }];
  const inPoints = [...pricing, { pricingType: 'PWP', amount: 2520 }];
  const detailsOf = (url: string) => ({
    brand: 'y7',
    summaryDetails: { startDateTime: '2099-01-04T23:00:00Z', pricing: url.includes('early') ? inPoints : pricing },
  });
  const answers: [path: RegExp, data: (url: string) => object][] = [
    [/zelk-cash$/, () => ({ zelkCashBalanceCents: 10_00, eligibleToUseAmountCents: 10_00 })],
    [/details$/, detailsOf],
    [/loyalty\/user$/, () => ({ availablePoints: 3000 })],
    [/wallet/, () => ({ creditCards: [card], bankAccounts: [] })],
  ];
  const get = async ({ url }: FetcherRequest) => ({ data: answers.find(([path]) => path.test(url))?.[1](url) ?? {} });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const open = (zelkClassId: string) =>
    renderScreen(store, { FitnessCheckoutScreen }, { params: { brand: 'y7', zelkClassId }, wrapper: WalletProvider });

  const first = open('early');
  await screen.findByText('You have 3,000');
  fireEvent.click(screen.getByText('Pay with 2,520 points'));
  await screen.findByRole('button', { name: 'Book for 2,520 points' });
  first.unmount();
  const other = open('late');
  await screen.findByText('$10.00 available');
  fireEvent.click(screen.getByRole('switch', { name: /Zelk Cash/ }));
  await screen.findByRole('button', { name: 'Book for $35.00' });
  other.unmount();
  const again = open('late');
  await screen.findByRole('button', { name: 'Book for $35.00' });
  again.unmount();
  open('early');
  await screen.findByRole('button', { name: 'Book for $35.00' });
});
