/*
 * Checks what happens when a retry gets no answer and the member then cancels the same payment.
 * The hook runs against a real store with a fake fetcher, while a listener records each prompt and
 * declines it. The number of posts shows whether the cancellation was sent.
 */
import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { WalletProvider } from '@core/features/wallet/WalletProvider';
import type { FetcherRequest } from '@core/services/network/types';
import { answerPrompt, getPrompt, subscribeToPrompts } from '@core/services/submission/prompts';
import { NavigationContainer } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import { Provider } from 'react-redux';
import { useResolvePayment } from './use-resolve-payment';

const WAITING = { id: 'dues', status: 'Action Required', rawPaymentStatus: 'vaccount2_payment_pending_retry' };

// With one resend, the lost retry accounts for two posts. If the payment still waits, the
// cancellation adds a third; if the history says 'Sent', no cancellation goes out and the member
// is told that the earlier request was accepted.
test.each([
  ['did nothing, the payment can be canceled at once', WAITING, 3, ['unknown']],
  ['went through, whoever cancels hears of it', { id: 'dues', status: 'Sent' }, 2, ['unknown', 'earlier-accepted']],
])('after a lost retry that %s', async (_, payment, requests, prompts) => {
  let isLost = true;
  const post = jest.fn(async () => {
    // Shaped like an axios network failure, which leaves open whether the request arrived.
    if (isLost) throw { isAxiosError: true, code: 'ERR_NETWORK' };
    return { data: { id: 'dues', status: 'Reversed' } };
  });
  // Only the history matters to the outcome; other reads get an empty wallet for WalletProvider.
  const get = async ({ url }: FetcherRequest) => {
    if (url.startsWith('/payment/history')) return { data: { payments: [payment] } };
    return { data: { creditCards: [], bankAccounts: [], preFetchedCreditCards: [] } };
  };
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  setStore(store);
  const shown: string[] = [];
  const stopWatching = subscribeToPrompts(() => {
    const prompt = getPrompt();
    // The listener may also be called with no prompt open, which must not be recorded.
    if (!prompt) return;
    shown.push(prompt.kind);
    answerPrompt(false);
  });
  const { result } = renderHook(() => useResolvePayment('dues', ''), {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <NavigationContainer>
          <WalletProvider>{children}</WalletProvider>
        </NavigationContainer>
      </Provider>
    ),
  });
  await act(() => result.current.resolve({ kind: 'retry', bankAccountId: 31 }));
  isLost = false;
  await act(() => result.current.resolve({ kind: 'cancel' }));
  stopWatching();
  expect(shown).toEqual(prompts);
  expect(post).toHaveBeenCalledTimes(requests);
});
