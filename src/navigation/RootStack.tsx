import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { rootRouter } from './root-router';
import { presented, startsBelowStatusBar } from './screen-options';
import type { RootStackProps } from './stack-types';

const Stack = createNativeStackNavigator();

/** The phone's own stack. */
export function RootStack({ screens, frame: Frame }: RootStackProps) {
  return (
    <Stack.Navigator initialRouteName="HomeTabs" UNSTABLE_router={rootRouter}>
      {screens.map(({ name, component, getComponent, getId, options, needsSignIn }) => (
        <Stack.Screen
          key={name}
          name={name}
          {...((getComponent ? { getComponent } : { component }) as { getComponent: never })}
          getId={getId as never}
          options={({ route }) => presented(options, route.params) as NativeStackNavigationOptions}
          layout={({ children, route, options: drawn }) => (
            <Frame
              name={name}
              params={route.params as Record<string, unknown> | undefined}
              needsSignIn={needsSignIn}
              isModal={startsBelowStatusBar((drawn as NativeStackNavigationOptions).presentation)}
            >
              {children}
            </Frame>
          )}
        />
      ))}
    </Stack.Navigator>
  );
}
