import { isIOS } from '@core/services/config/platform-facts';
import type { ScreenOptions } from '@core/services/navigation/route-entry';
import { useStatusBarText } from '@platform/system-bars';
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
 * An iPhone can neither reorder its modals nor take one out from beneath others: it closes what lies above, such as a
 * receipt. So a screen beneath them that is opened again is gone back to instead of brought to the front, and a modal that
 * should be closed beneath others stays open.
 */
const keepingOrder =
  (isModalRoute: (route: Route) => boolean) =>
  <State extends NavigationState, Action extends NavigationAction>(original: Router<State, Action>) => {
    const router = { ...original, ...rootRouter(original) };
    const getStateForAction: typeof router.getStateForAction = (state, action, options) => {
      const next = router.getStateForAction(state, action, options);
      const lowestModal = state.routes.findIndex(isModalRoute);
      if (!next || lowestModal < 0) return next;

      // The uppermost screen that is open already, where it was and where it would be.
      const isOpen = ({ key }: { key?: string }) => state.routes.some((route) => route.key === key);
      const place = next.routes.findLastIndex(isOpen);
      const placeBefore = state.routes.findIndex(({ key }) => key === next.routes[place]?.key);
      if (placeBefore === place) return next;
      if (placeBefore < place) {
        return router.getStateForAction(state, { ...action, payload: { ...action.payload, pop: true } }, options);
      }
      const stays = ({ key }: Route, at: number) => at >= lowestModal || next.routes.some((route) => route.key === key);
      const routes = [...state.routes.slice(0, placeBefore).filter(stays), ...next.routes.slice(place)];
      return { ...next, routes, index: routes.length - 1 } as typeof next;
    };
    return { getStateForAction };
  };

/** The phone's own stack. */
export function RootStack(props: RootStackProps) {
  const around = aroundScreens(props);
  const statusBarText = useStatusBarText();
  const statusBarStyle = isIOS ? statusBarText : undefined;
  const isModalRoute = (route: Route) => isModal(around.screenOptions({ route }).presentation);

  /** An iPhone draws a card beneath all modals, so what opens over a modal is one too. */
  function presentedOptions({ route, navigation }: Opened): ScreenOptions {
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
  const screenOptions = (opened: Opened) => ({ ...presentedOptions(opened), statusBarStyle });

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
