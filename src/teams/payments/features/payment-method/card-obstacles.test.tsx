import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { screen, waitFor } from '@testing-library/react';
import { PaymentMethodItemV2 } from './parts/PaymentMethodItemV2';

const none = { amount: 0, currencyCode: 'USD' };
const some = { amount: 500, currencyCode: 'USD' };

test.each([
  [{ cardStatus: 'FROZEN' }, {}, 'Can’t pay while it’s frozen'],
  [{ monthlyLimit: some, monthlyAvailable: none }, {}, 'Monthly limit reached'],
  [{}, { creditLimit: some, availableCredit: none }, 'Credit limit reached'],
  [{ monthlyLimit: some, monthlyAvailable: some }, { creditLimit: some, availableCredit: some }, 'No fee'],
  // Without a preset limit.
  [{}, { availableCredit: none }, 'No fee'],
])(
  'among the ways to pay rent, a Zelk Card with %j, on an account with %j, says “%s”',
  async (state, account, note) => {
    const card = { id: 1, uuid: 'c1', issuer: 'cardless', isZelkCard: true, cardNumberLastFour: '0087' };
    const get = async ({ url }: { url: string }) => ({
      data: url.endsWith('/account')
        ? { currentBalance: some, ...account }
        : { cardId: 'c1', accountId: 'a1', cardStatus: 'ACTIVE', ...state },
    });
    const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
    const item = (
      <PaymentMethodItemV2 account={card as WalletCreditCard} fee="No fee" isSelected={false} onPress={() => {}} />
    );
    renderScreen(store, { Screen: item }, { wrapper: WalletProvider });
    await screen.findByText(note);
    await waitFor(() => expect(JSON.stringify(store.getState())).toContain('"currentBalance"'));
    screen.getByText(note);
  },
);
