import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { showToast } from '@kit/toasts/show-toast';
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { pickCardOfOrder } from '../../dining-checkout/tab-card';
import BarTabScreen from './BarTabScreen';

jest.mock('@kit/toasts/show-toast');
jest.mock('@app/shared/wallet/PayWith', () => ({ PayWithSection: () => null }));
jest.mock('@app/shared/wallet/use-card-choice', () => ({
  useCardChoice: () => ({ card: { id: 7 }, payWith: {} }),
}));

function openScreen(
  post: (request: { extraHeaders?: object }) => Promise<object>,
  code = 'NO_OPEN_TAB',
  orderId?: string,
) {
  const get = async () => ({ data: { code, merchantName: 'Osteria Lina', ...(orderId && { orderId }) } });
  const store = createAppStore({ fetcher: { get, post }, handleError: () => {} } as unknown as ThunkExtra);
  const routes = [{ name: 'HomeTabs' }, { name: 'BarTab', params: { revenueCenterId: 'lina', token: 'today' } }];
  renderScreen(store, { HomeTabs: null, BarTab: BarTabScreen, DiningCheckoutStack: null }, { routes });
}

test.each([
  ['says so, whether or not its check loads', false, ['HomeTabs', 'DiningCheckoutStack']],
  ['doesn’t take the place of the screen that the member is on since', true, ['HomeTabs']],
])('a tab that opens %s', async (_, hasLeft, screens) => {
  let answer = (_answer: object) => {};
  openScreen(() => new Promise<object>((resolve) => (answer = resolve)));
  fireEvent.click(await screen.findByText('Open tab'));
  await act(async () => hasLeft && navigationRef.goBack());
  await act(async () => answer({ data: { orderId: 'order' } }));
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(screens);
  expect(showToast).toHaveBeenLastCalledWith({ title: 'Your tab at Osteria Lina is open', type: 'positive' });
});

test('an open tab that comes without its order leads to the open check, not to another tab', async () => {
  openScreen(async () => ({}), 'EXISTING_OPEN_TAB');
  await waitFor(() =>
    expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['HomeTabs', 'DiningCheckoutStack']),
  );
});

test('a tab whose answer was lost is paid with the card that opened it, too', async () => {
  const post = jest.fn(() => Promise.reject({ isAxiosError: true, code: 'ERR_NETWORK' }));
  openScreen(post);
  fireEvent.click(await screen.findByText('Open tab'));
  await waitFor(() => expect(post).toHaveBeenCalledTimes(2));
  cleanup();
  openScreen(async () => ({}), 'EXISTING_OPEN_TAB', 'order');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('DiningCheckoutStack'));
  expect(pickCardOfOrder('order')([{ id: 6 }, { id: 7 }] as never)).toEqual({ id: 7 });
});

test('another tab on the same evening is opened anew, also where the answer to the first one was lost', async () => {
  const post = jest.fn((_: { extraHeaders?: object }) => Promise.reject({ isAxiosError: true, code: 'ERR_NETWORK' }));
  async function openAndPress() {
    post.mockClear();
    openScreen(post);
    fireEvent.click(await screen.findByText('Open tab'));
    await waitFor(() => expect(post).toHaveBeenCalledTimes(2));
    cleanup();
    return post.mock.lastCall?.[0].extraHeaders;
  }
  const first = await openAndPress();
  // Reached from the home feed, the first tab has been paid meanwhile.
  expect(await openAndPress()).not.toEqual(first);
});

test.each([
  ['CARD_DECLINED', 'Your card was declined. Please try another card.'],
  ['BAR_CLOSED', 'The bar closed at midnight.'],
])('a refusal with %s says “%s”', async (code, shown) => {
  const error = { code, message: 'The bar closed at midnight.', humanReadableMessage: true };
  openScreen(() => Promise.reject({ isAxiosError: true, response: { status: 409, data: { error } } }));
  fireEvent.click(await screen.findByText('Open tab'));
  expect(await screen.findByText(shown)).toBeTruthy();
});
