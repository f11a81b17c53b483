import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import { submit } from '@core/services/submission/submission';
import { waitFor } from '@testing-library/react';
import './SubmissionSheet';

test('after a refusal the wallet is read again, as the card may be gone from it', async () => {
  const get = jest.fn(async () => ({ data: { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] } }));
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  await store.dispatch(walletApi.endpoints.getWallet.initiate());
  const requestsBefore = get.mock.calls.length;

  const send = () => Promise.reject({ status: 402, code: 'CARD_NOT_FOUND' });
  const outcome = await submit({ name: 'order', readAnswer: () => 'accepted', send }, { cardId: 7 });

  expect(outcome.kind).toBe('refused');
  await waitFor(() => expect(get.mock.calls.length).toBeGreaterThan(requestsBefore));
});
