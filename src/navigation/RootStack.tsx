import { isIOS } from '@core/services/config/platform-facts';
import type { ScreenOptions } from '@core/services/navigation/route-entry';
import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { aroundScreens } from './around-screens';
import { rootRouter } from './root-router';
import { isModal } from './screen-options';
import type { RootStackProps } from './stack-types';

const Stack = createNativeStackNavigator();

type Route = NavigationState['routes'][number];

interface Opened {
  route: Route;
  navigation: { getState(): NavigationState };
}

/**
 * An iPhone can neither reorder its modals nor turn a card into one. A screen beneath a modal that is opened again, such
 * as the concierge, is gone back to instead of brought to the front.
 */
const keepingOrder =
  (isModalRoute: (route: Route) => boolean) =>
  <State extends NavigationState, Action extends NavigationAction>(original: Router<State, Action>) => {
    const router = { ...original, ...rootRouter(original) };
    const getStateForAction: typeof router.getStateForAction = (state, action, options) => {
      const next = router.getStateForAction(state, action, options);
      const position = state.routes.findIndex(({ key }) => key === next?.routes.at(-1)?.key);
      const isMoved =
        position >= 0 && position < state.routes.length - 1 && next?.routes.length === state.routes.length;
      if (!isMoved || !state.routes.some(isModalRoute)) return next;
      return router.getStateForAction(state, { ...action, payload: { ...action.payload, pop: true } }, options);
    };
    return { getStateForAction };
  };

/** The phone's own stack. */
export function RootStack(props: RootStackProps) {
  const around = aroundScreens(props);
  const isModalRoute = (route: Route) => isModal(around.screenOptions({ route }).presentation);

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
    const isOverModal = beneath.some(isModalRoute);
    return isOverModal ? { ...options, presentation: 'modal' } : options;
  }

  return (
    <Stack.Navigator
      initialRouteName="HomeTabs"
      UNSTABLE_router={isIOS ? keepingOrder(isModalRoute) : rootRouter}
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
