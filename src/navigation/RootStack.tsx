import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { rootRouter } from './root-router';
import { presented, startsBelowStatusBar } from './screen-options';
import type { RootStackProps } from './stack-types';

const Stack = createNativeStackNavigator();

/** The phone's own stack. */
export function RootStack({ screens, frame: Frame }: RootStackProps) {
  const entries = new Map(screens.map((screen) => [screen.name as string, screen]));
  return (
    <Stack.Navigator
      initialRouteName="HomeTabs"
      UNSTABLE_router={rootRouter}
      screenOptions={({ route }) =>
        presented(entries.get(route.name)?.options, route.params) as NativeStackNavigationOptions
      }
      screenLayout={({ children, route, options }) => (
        <Frame
          name={route.name}
          params={route.params as Record<string, unknown> | undefined}
          needsSignIn={entries.get(route.name)?.needsSignIn}
          isModal={startsBelowStatusBar(options.presentation)}
        >
          {children}
        </Frame>
      )}
    >
      {screens.map(({ name, component, getComponent, getId }) => (
        <Stack.Screen
          key={name}
          name={name}
          {...((getComponent ? { getComponent } : { component }) as { getComponent: never })}
          getId={getId as never}
        />
      ))}
    </Stack.Navigator>
  );
}
