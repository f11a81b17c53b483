import { LoyaltyProvider } from '@core/features/loyalty/LoyaltyProvider';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { CardTransaction, ZelkCard } from '@core/features/zelk-card/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { CoverWithPoints } from './parts/CoverWithPointsSheet';

const card = { cardId: 'card', accountId: '1', cardStatus: 'ACTIVE', cardProduct: 'SAPREL' } as ZelkCard;
const purchase: CardTransaction = {
  transactionId: 'a',
  type: 'PURCHASE',
  status: 'SETTLED',
  description: 'Pharmacy',
  createdAt: '2030-01-01T12:00:00Z',
  benefitsEligible: true,
  amount: { amount: 20, currencyCode: 'USD' },
};

test('a purchase whose price in points has changed is covered at the new one', async () => {
  let pointsAmount = 2000;
  const answers: Record<string, () => object> = {
    '/loyalty/user': () => ({ availablePoints: 9000 }),
    '/loyalty/points/conversion': () => ({ pointsAmount }),
  };
  const get = async ({ url }: { url: string }) => ({ data: answers[url]?.() ?? [] });
  const post = jest.fn(async (_: { body: object }) => ({ data: { pointAmount: 2100, amount: purchase.amount } }));
  const store = createAppStore({ fetcher: { get, post }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <ThemeProvider>
        <LoyaltyProvider isAuthenticated>
          <NavigationContainer>
            <CoverWithPoints card={card} transaction={purchase} />
          </NavigationContainer>
        </LoyaltyProvider>
      </ThemeProvider>
    </Provider>,
  );
  fireEvent.click(await screen.findByText('Cover with points'));
  const swipe = async () => act(async () => void fireEvent.click(await screen.findByText('Swipe to redeem')));
  pointsAmount = 2100;
  await swipe();
  expect(post).not.toHaveBeenCalled();
  await screen.findByText('2,100');
  await swipe();
  await screen.findByText(/You used 2,100 points/);
  expect(post).toHaveBeenCalledTimes(1);
  expect(post.mock.calls[0]?.[0].body).toMatchObject({ pointAmount: 2100, useCaseIdentifier: 'a' });
});
