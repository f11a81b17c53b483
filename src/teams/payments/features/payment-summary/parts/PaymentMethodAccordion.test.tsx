import { TextDecoder } from 'node:util';
import { setPaymentAmount } from '@core/features/payment-checkout/actions';
import { setPaymentMethod } from '@core/features/payment-checkout/choices';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletAccount } from '@core/features/wallet/types';
import { asDollars } from '@core/services/format/money';
import type { FetcherRequest } from '@core/services/network/types';
import { fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PaymentMethodAccordion } from './PaymentMethodAccordion';

Object.assign(globalThis, { TextDecoder });
jest.mock('@core/services/content/use-content-query', () => ({ useContentQuery: () => ({ loading: false }) }));

const BANK = { name: 'Checking', achAccount: '4321', verificationStatus: 'VERIFIED' };
const CARD = { cardNumberLastFour: '0087', issuer: 'thirdparty', cardProduct: 'ALASKA_VISA_SIGNATURE', alias: 'Visa' };
const ZELK_CARD = { ...CARD, uuid: 'z', issuer: 'cardless', isZelkCard: true, cardProduct: 'ZELK_MC_CARDLESS_SAPREL' };

function show(fields: object, earnOption = 'ALL') {
  const method = { id: 1, ...fields } as WalletAccount;
  const get = async ({ url }: FetcherRequest) => {
    if (url.includes('settings')) return { data: [{ key: 'rewards.earn_option', value: earnOption }] };
    const own = { cardId: 1, feeValue: 3, promotionalCampaign: { title: 'Triple miles today' } };
    return { data: { feeSchedule: [], walletFeeSchedule: [own] } };
  };
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(setPaymentAmount(asDollars(100)));
  store.dispatch(setPaymentMethod(method));
  render(
    <Provider store={store}>
      <PaymentMethodAccordion method={method} />
    </Provider>,
  );
}

test.each([
  [BANK, 'Bank account benefits', /from a bank account/],
  [ZELK_CARD, 'Zelk Card benefits', /Only with your Zelk Card/],
])('the benefits of %j open in place', (method, title, detail) => {
  show(method);
  screen.getByText(title);
  expect(screen.queryByText(detail)).toBeNull();
  fireEvent.click(screen.getByText(/Zelk Points$/));
  screen.getByText(detail);
});

test('a Zelk Card that earns on housing only earns more there, by everyday purchases in place of Zelk Cash', async () => {
  show(ZELK_CARD, 'HOUSING_ONLY');
  fireEvent.click(await screen.findByText('Up to 1.25X Zelk Points'));
  screen.getByText(/^Your everyday purchases in the last 30 days unlock points/);
  expect(screen.queryByText(/Zelk Cash turns into points/)).toBeNull();
});

test('a campaign for the chosen card is named with it', async () => {
  show(CARD);
  await screen.findByText('Triple miles today');
});
