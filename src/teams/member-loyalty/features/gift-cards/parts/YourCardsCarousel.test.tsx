import { leaveAndReturn, renderScreen } from '@app/navigation/test-support';
import { setAuthTokens } from '@core/features/auth/state';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { act, fireEvent, screen } from '@testing-library/react';
import YourGiftCards from '../screens/YourGiftCards';
import { YourCardsCarousel } from './YourCardsCarousel';

const gift = { cardId: 'c1', brandId: 'books', brandName: 'Books', valueDollars: 25, status: 'ACTIVE', isSent: true };

function open(page: Parameters<typeof renderScreen>[1][string], params?: object) {
  const held = { ...gift };
  const get = async ({ url }: { url: string }) => ({
    data: url === '/gift-cards/cards' ? { cards: [{ ...held }] } : {},
  });
  const store = createAppStore({ fetcher: { get }, handleError: () => {} } as unknown as ThunkExtra);
  store.dispatch(setAuthTokens({ idToken: 'id', accessToken: 'access' }));
  renderScreen(store, { Cards: page, OwnedGiftCard: null }, { params });
  return held;
}

test('a gift isn’t ready to send any longer once a friend has opened it, as its own page says', async () => {
  const held = open(<YourCardsCarousel />);
  fireEvent.click(await screen.findByText(/Ready to send/));
  held.status = 'CLAIMED';
  await act(async () => navigationRef.goBack());
  await screen.findByText('Past gift cards');
  expect(screen.queryByText(/Ready to send/)).toBeNull();
});

test('the list of sent cards follows a friend who opens one, whether the member looked at it or left the app', async () => {
  const held = open(YourGiftCards, { initialTab: 'Sent' });
  fireEvent.click(await screen.findByText('Not opened yet'));
  held.status = 'CLAIMED';
  await act(async () => navigationRef.goBack());
  await screen.findByText('Opened by your friend');
  held.status = 'ACTIVE';
  await leaveAndReturn();
  await screen.findByText('Not opened yet');
});
