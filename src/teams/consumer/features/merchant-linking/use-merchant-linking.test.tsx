import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import type { FetcherRequest } from '@core/services/network/types';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { linkCardToMerchant } from './link-card-to-merchant';
import { useMerchantLinking } from './use-merchant-linking';

jest.mock('./link-card-to-merchant', () => ({ linkCardToMerchant: jest.fn() }));
jest.mock('@app/teams/platform/features/security/fingerprint', () => ({ getSeonFingerprint: async () => 'print' }));

const Stack = createNativeStackNavigator();

let linking: ReturnType<typeof useMerchantLinking> | undefined;
function Merchants() {
  linking = useMerchantLinking('card', () => {});
  return null;
}

test('the merchant that was pressed last opens, whichever session comes first', async () => {
  const answers = new Map<number, () => void>();
  const post = ({ body }: FetcherRequest) => {
    const { merchantId } = body as { merchantId: number };
    return new Promise((resolve) =>
      answers.set(merchantId, () => resolve({ data: { sessionId: `session ${merchantId}` } })),
    );
  };
  const store = createAppStore({ fetcher: { post }, handleError() {} } as unknown as ThunkExtra);
  render(
    <Provider store={store}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Merchants" component={Merchants} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  );
  act(() => void linking?.link(1));
  act(() => void linking?.link(2));
  expect(linking?.linkingId).toBe(2);
  await waitFor(() => expect(answers.size).toBe(2));
  await act(async () => answers.get(1)?.());
  await act(async () => answers.get(2)?.());
  expect(jest.mocked(linkCardToMerchant).mock.calls.map(([id, session]) => [id, session])).toEqual([[2, 'session 2']]);
  expect(linking?.linkingId).toBeUndefined();
});
