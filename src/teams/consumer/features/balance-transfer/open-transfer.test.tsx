import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { saveAttempt } from '@core/services/submission/open-attempts';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import BalanceTransferScreen from './screens/BalanceTransferScreen';

const Stack = createNativeStackNavigator();

test('a transfer whose answer was lost is told of, though it has used up the offer', async () => {
  const now = Date.now();
  const attempt = { name: 'balance-transfer:card', idempotencyKey: 'key', contentHash: 'hash', openedAt: now };
  saveAttempt({ ...attempt, lastSentAt: now, summary: '$500.00 balance transfer' });
  const transfer = { idempotencyKey: 'key', status: 'CREATED', createdAt: new Date(now).toISOString() };
  const answers: [string, object][] = [
    ['/summary', { eligible: false, offers: [] }],
    ['/balance-transfers', { transfers: [transfer] }],
    ['/zelk-card/cards/card', { cardId: 'card', accountId: '1', cardStatus: 'ACTIVE', cardProduct: 'SAPREL' }],
  ];
  const get = async ({ url }: { url: string }) => ({ data: answers.find(([end]) => url.endsWith(end))?.[1] ?? {} });
  render(
    <Provider store={createAppStore({ fetcher: { get, post: get }, handleError() {} } as unknown as ThunkExtra)}>
      <ThemeProvider>
        <NavigationContainer>
          <Stack.Navigator>
            <Stack.Screen
              name="BalanceTransferScreen"
              component={BalanceTransferScreen as never}
              initialParams={{ cardId: 'card' }}
            />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  await screen.findByText('Balance transfers aren’t available right now');
  await screen.findByText(/went through/);
  screen.getByText('$500.00 balance transfer');
});
