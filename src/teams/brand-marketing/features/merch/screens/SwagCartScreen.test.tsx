import { createStack } from '@app/navigation/create-stack';
import { createAppStore } from '@core/features/store/create-store';
import type { ThunkExtra } from '@core/features/store/thunk-extra';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { CommonActions, createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { addSwagCartItem } from '../state';
import type { SwagCartItem } from '../types';
import SwagCartScreen from './SwagCartScreen';

const Stack = createStack();
const Empty = () => null;

function openStore() {
  const store = createAppStore({ fetcher: {}, handleError() {} } as unknown as ThunkExtra);
  const navigation = createNavigationContainerRef<Record<string, undefined>>();
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer ref={navigation}>
          <Stack.Navigator>
            <Stack.Screen name="HomeTabs" component={Empty} />
            <Stack.Screen name="SwagProductDetail" component={Empty} />
            <Stack.Screen name="Swag" component={Empty} />
            <Stack.Screen name="SwagCart" component={SwagCartScreen} />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
  const open = (...names: string[]) => {
    const routes = names.map((name) => ({ name }));
    act(() => navigation.dispatch(CommonActions.reset({ index: routes.length - 1, routes })));
  };
  return { store, navigation, open };
}

test('whoever keeps browsing stays in the store, also after signing in at the cart', async () => {
  const { navigation, open } = openStore();
  const browseFrom = async (...names: string[]) => {
    open(...names);
    fireEvent.click(await screen.findByText('Keep browsing'));
    return navigation.getCurrentRoute()?.name;
  };
  expect(await browseFrom('SwagProductDetail', 'SwagCart')).toBe('SwagProductDetail');
  expect(await browseFrom('SwagCart')).toBe('Swag');
  expect(await browseFrom('HomeTabs', 'SwagCart')).toBe('Swag');
});

test('a line of the cart opens its product in the size that was chosen', async () => {
  const { store, navigation, open } = openStore();
  const line = {
    variantId: 'tee-m',
    productSlug: 'tee',
    productTitle: 'Tee',
    quantity: 1,
    minQuantity: 1,
    maxQuantity: 9,
  };
  store.dispatch(addSwagCartItem(line as SwagCartItem));
  open('SwagCart');
  fireEvent.click(await screen.findByRole('button', { name: 'Tee' }));
  expect(navigation.getCurrentRoute()?.params).toMatchObject({ identifier: 'tee', variantId: 'tee-m' });
});
