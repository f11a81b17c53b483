/*
 * Renders the cancellation step against a store with a faked service, and checks which quote is
 * sent when the member confirms. The fake numbers its quotes, so the id in the sent body tells
 * whether the first one was used again or a new one was read.
 */
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { Cancellation } from './parts/Cancellation';

test('a refund that was read long ago is confirmed with a quote that is still valid', async () => {
  let quotes = 0;
  const canceled: unknown[] = [];
  const post = async ({ url, body }: { url: string; body?: unknown }) => {
    // Only the cancellation itself is recorded; any other post counts as a request for a quote.
    if (url.endsWith('/cancellations')) {
      canceled.push(body);
      return { data: { id: 'b', status: 'CANCELLED' } };
    }
    quotes += 1;
    const refund = { refundTo: 'original_form_of_payment', refundAmount: '100.00', refundPoints: 0 };
    // Quote 1 expires at 00:01 and quote 2 at 00:02, so no two are alike.
    return { data: { ...refund, cancellationQuoteId: `quote ${quotes}`, expiresAt: `2030-01-01T00:0${quotes}:00Z` } };
  };
  const get = async () => ({ data: {} });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  const onCanceled = jest.fn();
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <Cancellation booking={{ id: 'b' } as never} onBack={() => {}} onCanceled={onCanceled} />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  fireEvent.click(await screen.findByRole('checkbox'));
  fireEvent.click(screen.getByRole('button', { name: 'Cancel flight' }));
  await waitFor(() => expect(onCanceled).toHaveBeenCalled());
  // The first quote was read to show the refund and the second on confirming. Exactly one
  // cancellation goes out, with the second.
  expect(canceled).toEqual([{ cancellationQuoteId: 'quote 2' }]);
});
