/*
 * Renders the sheet with a real store over a stubbed fetcher, then checks its texts, its presses
 * and the mocked navigation. Each call of renderSheet builds its own store, so claim statuses
 * don't carry over from one sheet to the next. The wallet's cards are the exception: they sit in
 * one array of the module, and a card pushed in one test stays for those after it.
 */
import { setAuthTokens } from '@core/features/auth/state';
import type { PlxOffer } from '@core/features/placements/types';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigate } from '@core/services/navigation/navigation-ref';
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { PlxSheet } from './PlxSheet';

jest.mock('@core/services/navigation/navigation-ref', () => ({ navigate: jest.fn() }));
jest.mock('@concierge/open/use-open-concierge', () => ({ useOpenConcierge: jest.fn() }));

/**
 * Jest lifts its mock calls above the imports and lets a factory use outer variables only if their
 * names start with "mock". The array is read when a sheet renders, by which time it exists.
 */
const mockCards: object[] = [{ id: 2, thirdPartyCardType: 'HSA_OR_FSA_DEBIT_CARD' }];
jest.mock('@core/features/wallet/WalletProvider', () => ({ useWallet: () => ({ creditCards: mockCards }) }));

/**
 * The statuses are keyed by campaign id, and every get is answered with them. Every post fails
 * with a 404, so a claim made here can't succeed.
 */
function renderSheet(offer: PlxOffer, userOfferStatuses = {}) {
  const get = async () => ({ data: { userOfferStatuses } });
  const post = () => Promise.reject({ status: 404, code: 'OFFER_NOT_FOUND' });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const onClose = jest.fn();
  render(
    <Provider store={store}>
      <PlxSheet offer={offer} sheetRef={{ current: null }} onClose={onClose} startsOpen />
    </Provider>,
  );
  return onClose;
}

/**
 * The action key makes an offer claimable, and the pill text is what the row of a stacked offer
 * shows.
 */
const destination = { actionKeys: ['CLAIM_OFFER'], metadata: { preclaimPillText: 'Claim to earn' } };

test('the places of a campaign lead to their pages', async () => {
  const offerOf = (zelkMerchantId: string, zelkMerchantName: string) => ({
    campaignId: 'eat-out',
    merchant: { zelkMerchantId, zelkMerchantName },
  });
  const onClose = renderSheet({
    displayConfig: { baseTitle: 'Eat out' },
    stackedOffers: [offerOf('m-1', 'Osteria'), offerOf('m-2', 'Café')],
  });
  fireEvent.click(await screen.findByRole('button', { name: /Café/ }));
  expect(onClose).toHaveBeenCalled();
  expect(navigate).toHaveBeenCalledWith('Merchant', expect.objectContaining({ merchantId: 'm-2' }));
});

test('a benefit that comes with an offer says that it has to be claimed by itself', async () => {
  const cash = { campaignId: 'cash', displayConfig: { baseTitle: '$10 Zelk Cash' }, routing: { destination } };
  renderSheet({ stackedOffers: [cash] });
  await screen.findByText('Plus $10 Zelk Cash');
  await screen.findByText('Claim to earn');
});

test('money back that a member has claimed asks for the card that it takes', async () => {
  const offer = { campaignId: 'cash', valueType: 'EARN_DOLLAR_CREDIT', routing: { destination } } as const;
  renderSheet(offer, { cash: { status: 'ISSUED' } });
  fireEvent.click(await screen.findByRole('button', { name: 'Add a card' }));
  expect(navigate).toHaveBeenCalledWith('AddPaymentScreenV2', expect.anything());
  // Without this the first sheet would stay in the document beside the second.
  cleanup();
  // This card has no health type, so the wallet no longer holds health cards alone and the button
  // falls through to "Done".
  mockCards.push({ id: 1 });
  renderSheet(offer, { cash: { status: 'ISSUED' } });
  await screen.findByRole('button', { name: 'Done' });
});

test('a member who claims an offer that has ended meanwhile isn’t told to try again', async () => {
  renderSheet({ campaignId: 'cash', routing: { destination } });
  fireEvent.click(await screen.findByRole('button', { name: 'Claim offer' }));
  await screen.findByText('This offer has ended.');
});
