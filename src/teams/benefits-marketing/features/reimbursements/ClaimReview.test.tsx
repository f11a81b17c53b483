import { renderScreen } from '@app/navigation/test-support';
import { getZelkUser } from '@core/features/auth/actions';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { ClaimReview } from './ClaimReview';
import { CLAIM_TOASTS } from './texts';

const purchase = {
  id: 'purchase',
  transactionTime: '2026-06-01T12:00:00Z',
  hsaFsaTransferableAmountCents: 30_48,
  transferableItems: [],
  nonTransferableItems: [],
  location: 'Walgreens',
} as unknown as PharmacyTransaction;

test('a member whose health account can’t be loaded isn’t asked to link one', async () => {
  const loadAccount = jest.fn().mockRejectedValue({ isAxiosError: true, request: {} });
  const wallet = { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] };
  const get = ({ url }: { url: string }) => (url.includes('/hsafsa/users/') ? loadAccount() : { data: wallet });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  store.dispatch(getZelkUser({ zelkMemberId: '7' } as never));
  const review = <ClaimReview purchase={purchase} renderUnclaimable={() => null} />;
  renderScreen(store, { ReimbursementClaim: review }, { wrapper: WalletProvider });
  await screen.findByText('We couldn’t load your health account');
  expect(screen.queryByText('Link your HSA/FSA account')).toBeNull();

  loadAccount.mockResolvedValue({ data: { tpaId: 'maple', tpaName: 'Maple Benefits', subType: 'fsa' } });
  fireEvent.click(screen.getByText('Try again'));
  await screen.findByText(/^Maple Benefits/);
});

test('how to be reimbursed stays as chosen while the member looks at another purchase', async () => {
  const get = async () => ({ data: { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const claimable = { ...purchase, instantClaimFeeCents: 1_50 } as PharmacyTransaction;
  const review = <ClaimReview purchase={claimable} renderUnclaimable={() => null} />;
  renderScreen(store, { ReimbursementClaim: review }, { wrapper: WalletProvider });
  const findInstant = () => screen.findByRole('radio', { name: /^Instant/ });
  fireEvent.click(await findInstant());
  act(() => navigationRef.dispatch(StackActions.replace('ReimbursementClaim')));
  expect((await findInstant()).getAttribute('aria-checked')).toBe('true');
});

test('nobody is asked for the card they paid with once it is in their wallet', async () => {
  const known = { brand: 'VISA', cardNumberLastFour: '4242', issuer: 'Maple Bank' };
  const healthCard = { ...known, id: 7, uuid: 'health', thirdPartyCardType: 'HSA_OR_FSA_DEBIT_CARD' };
  let creditCards: object[] = [healthCard];
  const get = async () => ({ data: { creditCards, bankAccounts: [], preFetchedCreditCards: [] } });
  const store = createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra);
  const claimable = { ...purchase, instantClaimFeeCents: 1_50, originalPaymentCardId: 8 } as PharmacyTransaction;
  const review = <ClaimReview purchase={claimable} renderUnclaimable={() => null} />;
  renderScreen(store, { ReimbursementClaim: review }, { wrapper: WalletProvider });
  fireEvent.click(await screen.findByRole('radio', { name: /^Instant/ }));
  fireEvent.click(screen.getByRole('checkbox', { name: /^I agree/ }));
  await screen.findByText('Add the card you paid with');
  fireEvent.click(screen.getByRole('button', { name: /^Reimburse/ }));
  await screen.findByText(CLAIM_TOASTS.addPurchaseCard);
  creditCards = [healthCard, { ...known, id: 8, uuid: 'paid', thirdPartyCardType: 'CREDIT_CARD' }];
  act(() => void store.dispatch(walletApi.util.invalidateTags(['Wallet'])));
  await waitFor(() => expect(screen.queryByText(CLAIM_TOASTS.addPurchaseCard)).toBeNull());
});
