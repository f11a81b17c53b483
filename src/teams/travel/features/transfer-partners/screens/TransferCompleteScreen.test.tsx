/*
 * Checks that a transfer's change from pending to failed, seen on the receipt screen, makes the
 * store fetch award prices again. The fake fetcher reads a status that the test changes midway, so
 * the same endpoint first answers PENDING and later FAILED.
 */
import { renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { transferPartnersApi } from '@core/features/transfer-partners/requests';
import { act, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { flightSearchApi } from '../../flight-search/requests';
import TransferCompleteScreen from './TransferCompleteScreen';

const mockPartner = { id: 'p', lpid: '1', name: 'Lumen' };
jest.mock('../parts/PartnerLoader', () => ({
  PartnerLoader: ({ children }: { children: (partner: object) => ReactNode }) => children(mockPartner),
}));

test('award prices count on the bonus again that a transfer had used, once its partner has turned it down', async () => {
  // The fetcher reads this variable at each call, so a new value shows up with the next read.
  let status = 'PENDING';
  const get = jest.fn(async ({ url }: { url: string }) => ({
    data: url.includes('/transfers/') ? { transactionId: 't', lpId: '1', amount: 10_000, status } : {},
  }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  // Loads the prices first and leaves them subscribed, so that they are in use when the transfer
  // fails.
  await act(() => store.dispatch(flightSearchApi.endpoints.getAwardPricing.initiate('member')));
  renderScreen(store, { TransferCompleteScreen }, { params: { recordId: 'p', transactionId: 't' } });
  await screen.findByText('Transfer on its way');

  // Forgets the price request made above; otherwise the last check would pass without a refresh.
  get.mockClear();
  status = 'FAILED';
  // Forces a new read of the cached transfer instead of waiting for the screen's next poll.
  const readAgain = { forceRefetch: true, subscribe: false };
  await act(() => store.dispatch(transferPartnersApi.endpoints.getTransfer.initiate('t', readAgain)));
  await screen.findByText('Transfer didn’t go through');
  await waitFor(() => expect(get.mock.calls.some(([{ url }]) => url.endsWith('/award-pricing'))).toBe(true));
});
