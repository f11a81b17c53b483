import { createAppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react';
import { useReturnToRent } from './use-return-to-rent';

const Stack = createNativeStackNavigator();
const OtherScreen = () => null;
let returnToRent = () => {};
function Flow() {
  returnToRent = useReturnToRent();
  return null;
}
const openScreens = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

test('a flow that ends while the member is elsewhere takes them to the Rent tab when they return, and not before', async () => {
  setStore(createAppStore({} as ThunkExtra));
  render(
    <NavigationContainer ref={navigationRef} initialState={{ routes: [{ name: 'HomeTabs' }, { name: 'Flow' }] }}>
      <Stack.Navigator>
        <Stack.Screen name="HomeTabs" component={OtherScreen} />
        <Stack.Screen name="Flow" component={Flow} />
        <Stack.Screen name="Checkout" component={OtherScreen} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
  const end = returnToRent;
  await act(async () => navigationRef.navigate('Checkout' as never));
  await act(async () => end());
  expect(openScreens()).toEqual(['HomeTabs', 'Flow', 'Checkout']);

  await act(async () => navigationRef.goBack());
  expect(openScreens()).toEqual(['HomeTabs']);

  await act(async () => navigationRef.navigate('Checkout' as never));
  await act(async () => end());
  expect(openScreens()).toEqual(['HomeTabs', 'Checkout']);
});
