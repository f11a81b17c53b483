/*
 * Renders one payment method row over a store whose fetcher is a stub, and checks the note that it
 * shows. The card object carries no status, so the row can learn it only from the stub's reply,
 * and the text has to be awaited.
 */
import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { screen } from '@testing-library/react';
import { PaymentMethodItemV2 } from './parts/PaymentMethodItemV2';

test.each([
  ['FROZEN', 'Can’t pay while it’s frozen'],
  ['ACTIVE', 'No fee'],
])('among the ways to pay rent, a Zelk Card that is %s says “%s”', async (cardStatus, note) => {
  const card = { id: 1, uuid: 'c1', issuer: 'cardless', isZelkCard: true, cardNumberLastFour: '0087' };
  // One reply serves each request, whatever its path; `cardId` repeats the card's `uuid`.
  const get = async () => ({ data: { cardId: 'c1', accountId: 'a1', cardStatus } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const item = (
    <PaymentMethodItemV2 account={card as WalletCreditCard} fee="No fee" isSelected={false} onPress={() => {}} />
  );
  renderScreen(store, { Screen: item }, { wrapper: WalletProvider });
  await screen.findByText(note);
});
