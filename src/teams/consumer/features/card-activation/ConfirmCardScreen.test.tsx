import { renderScreen } from '@app/navigation/test-support';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { screen } from '@testing-library/react';
import ConfirmCardScreen from './screens/ConfirmCardScreen';

test.each([
  [true, 'Your card is active'],
  [false, 'Activate your card'],
])('a link for a card whose record says %s opens “%s”', async (isActivated, title) => {
  const card = { cardId: 'card', accountId: 'account', cardStatus: 'ACTIVE', isActivated };
  const get = jest.fn(async () => ({ data: card }));
  renderScreen(
    createAppStore({ fetcher: { get }, handleError() {} } as unknown as ThunkExtra),
    { ConfirmCard: ConfirmCardScreen },
    { params: { cardId: 'card' } },
  );
  await screen.findByText(title);
});
