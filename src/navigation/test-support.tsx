import type { AppStore } from '@core/features/store/create-store';
import { setStore } from '@core/features/store/current-store';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { type ComponentType, createElement, Fragment, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createStack } from './create-stack';

const Stack = createStack();

/** A component, or what stands in its place, such as null. */
export type TestScreen = ComponentType | ComponentType<never> | ReactNode;

interface Options {
  /** For the first screen. */
  params?: object;
  /** What is open, the uppermost last. Without it, only the first screen is. */
  routes?: { name: string; params?: object }[];
  /** The providers that the screens need besides the store, the theme and the navigation. */
  wrapper?: ComponentType<{ children: ReactNode }>;
}

/** Shows a screen to a test. `screens` has it first, then those that can open over it, by their names. */
export function renderScreen(
  store: AppStore,
  screens: Record<string, TestScreen>,
  { params, routes, wrapper: Wrapper = Fragment }: Options = {},
) {
  setStore(store);
  const [first = ''] = Object.keys(screens);
  return render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer ref={navigationRef} initialState={{ routes: routes ?? [{ name: first, params }] }}>
          <Wrapper>
            <Stack.Navigator>
              {Object.entries(screens).map(([name, screen]) => (
                <Stack.Screen key={name} name={name}>
                  {(props) =>
                    typeof screen === 'function' ? createElement(screen as ComponentType<object>, props) : screen
                  }
                </Stack.Screen>
              ))}
            </Stack.Navigator>
          </Wrapper>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
}

/** Leaves the app, as for another one, and comes back; `meanwhile` is what happens in between. */
export async function leaveAndReturn(meanwhile = () => {}) {
  const visibility = jest.spyOn(document, 'visibilityState', 'get');
  const show = (state: DocumentVisibilityState) =>
    act(async () => {
      visibility.mockReturnValue(state);
      document.dispatchEvent(new Event('visibilitychange'));
    });
  await show('hidden');
  meanwhile();
  await show('visible');
}
