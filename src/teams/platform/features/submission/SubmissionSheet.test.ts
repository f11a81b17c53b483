import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { walletApi } from '@core/features/wallet/requests';
import { READING_MS } from '@core/services/submission/announcements';
import { submit } from '@core/services/submission/submission';
import { showErrorBanner } from '@kit/toasts/banners';
import { presentedToasts } from '@kit/toasts/presenter';
import { showToast } from '@kit/toasts/show-toast';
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

test('a new attempt takes away the failure that the member has read, and nothing else', async () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(0);
  showErrorBanner('We didn’t book your stay');
  showToast({ title: 'Saved', type: 'positive' });
  showToast({ title: 'Your bank returned a payment', type: 'negative', requireDismiss: true });
  clock.mockReturnValue(READING_MS);
  showErrorBanner('We couldn’t save your photo');

  await submit({ name: 'stay', readAnswer: () => 'accepted', send: async () => ({}) }, {});

  expect(presentedToasts().map(({ text }) => text)).toEqual([
    'Saved',
    'Your bank returned a payment',
    'We couldn’t save your photo',
  ]);
});
