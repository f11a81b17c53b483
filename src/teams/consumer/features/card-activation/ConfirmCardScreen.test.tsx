import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import ConfirmCardScreen from './screens/ConfirmCardScreen';

const card = { cardId: 'card', accountId: 'account', cardStatus: 'ACTIVE' };

test.each([
  ['is active', 'Your card is active', async () => ({ data: { ...card, isActivated: true } })],
  ['isn’t active yet', 'Hold your new card against the back of your phone.', async () => ({ data: card })],
  ['is gone', 'We couldn’t find this card', () => Promise.reject({ isAxiosError: true, response: { status: 404 } })],
])('a link for a card that %s opens “%s”', async (_, text, get) => {
  renderScreen(
    createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra),
    { ConfirmCard: ConfirmCardScreen },
    { params: { cardId: 'card' } },
  );
  await screen.findByText(text);
});
