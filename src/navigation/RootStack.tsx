import type { ScreenOptions } from '@core/services/navigation/route-entry';
import type { NavigationState } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { aroundScreens } from './around-screens';
import { rootRouter } from './root-router';
import { isModal } from './screen-options';
import type { RootStackProps } from './stack-types';

const Stack = createNativeStackNavigator();

interface Opened {
  route: NavigationState['routes'][number];
  navigation: { getState(): NavigationState };
}

/** The phone's own stack. */
export function RootStack(props: RootStackProps) {
  const around = aroundScreens(props);

  /** An iPhone draws a card beneath all modals, so what opens over a modal is one too. */
  function screenOptions({ route, navigation }: Opened): ScreenOptions {
    const options = around.screenOptions({ route });
    if (isModal(options.presentation)) return options;
    const { routes } = navigation.getState();
    const beneath = routes.slice(
      0,
      Math.max(
        0,
        routes.findIndex(({ key }) => key === route.key),
      ),
    );
    const isOverModal = beneath.some((other) => isModal(around.screenOptions({ route: other }).presentation));
    return isOverModal ? { ...options, presentation: 'modal' } : options;
  }

  return (
    <Stack.Navigator
      initialRouteName="HomeTabs"
      UNSTABLE_router={rootRouter}
      {...({ ...around, screenOptions } as object)}
    >
      {props.screens.map(({ name, component, getComponent, getId }) => (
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
