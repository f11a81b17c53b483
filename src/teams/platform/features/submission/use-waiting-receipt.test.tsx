import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react';
import { useWaitingReceipt } from './use-receipt';

jest.mock('@kit/toasts/show-toast', () => ({ showToast: jest.fn() }));

const Stack = createNativeStackNavigator();
let checkout: { navigation: ReturnType<typeof useZelkNavigation>['navigation']; showReceipt: () => void };

function Checkout() {
  const { navigation } = useZelkNavigation();
  const showReceipt = useWaitingReceipt();
  checkout = {
    navigation,
    showReceipt: () =>
      showReceipt('Booked', () => navigation.dispatch({ type: 'REPLACE', payload: { name: 'Receipt' } })),
  };
  return <p>Book</p>;
}

test('a member who left the checkout finds the receipt in its place', async () => {
  render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen name="Checkout" component={Checkout} />
        <Stack.Screen name="Elsewhere">{() => <p>Elsewhere</p>}</Stack.Screen>
        <Stack.Screen name="Receipt">{() => <p>Your booking</p>}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  act(() => checkout.navigation.dispatch({ type: 'NAVIGATE', payload: { name: 'Elsewhere' } }));
  act(() => checkout.showReceipt());
  expect(screen.queryByText('Your booking')).toBeNull();
  act(() => checkout.navigation.dispatch({ type: 'POP_TO_TOP' }));
  expect(await screen.findByText('Your booking')).toBeTruthy();
});
