/*
 * Draws the root stack in a browser: React Navigation's StackRouter keeps the list of open routes,
 * and StackView paints it. RootStack turns its entries into Screen elements, aroundScreens
 * supplies the options and the frame around them, and rootRouter gets hold of each action before
 * the stack router does.
 */
import type { ScreenOptions } from '@core/services/navigation/route-entry';
import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type ParamListBase,
  type StackNavigationState,
  StackRouter,
  type StackRouterOptions,
  useNavigationBuilder,
} from '@react-navigation/native';
import { aroundScreens } from './around-screens';
import { rootRouter } from './root-router';
import type { RootStackProps } from './stack-types';
import { StackView } from './web/StackView';

type State = StackNavigationState<ParamListBase>;
type NavigatorProps = DefaultNavigatorOptions<
  ParamListBase,
  undefined,
  State,
  ScreenOptions,
  Record<never, never>,
  unknown
> &
  StackRouterOptions;

function StackNavigator(props: NavigatorProps) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props as never);
  return render(<StackView state={state as State} descriptors={descriptors as never} />);
}

const Stack = createNavigatorFactory(StackNavigator)() as unknown as {
  Navigator: typeof StackNavigator;
  Screen: (props: Record<string, unknown>) => null;
};

/** The browser's stack: the same options as on phones, drawn with the page's own means. */
export function RootStack(props: RootStackProps) {
  // React Navigation throws when a Screen has both component and getComponent, so one of them is
  // passed, and getComponent wins. With it, a screen's component is asked for only once it's
  // drawn.
  return (
    <Stack.Navigator initialRouteName="HomeTabs" UNSTABLE_router={rootRouter} {...aroundScreens(props)}>
      {props.screens.map(({ name, component, getComponent, getId }) => (
        <Stack.Screen key={name} name={name} {...(getComponent ? { getComponent } : { component })} getId={getId} />
      ))}
    </Stack.Navigator>
  );
}
