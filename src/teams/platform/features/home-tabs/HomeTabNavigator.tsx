/*
 * Builds a tab navigator on React Navigation's TabRouter, with its tab bar fixed in place below
 * the scenes. The router's state says which tab is focused, and a local list of keys remembers
 * which were opened, so that those stay mounted.
 */
import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type ParamListBase,
  type TabNavigationState,
  TabRouter,
  type TabRouterOptions,
  useNavigationBuilder,
} from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { TabBar } from './parts/TabBar';
import { TabScene } from './parts/TabScene';

type State = TabNavigationState<ParamListBase>;
type NavigatorProps = DefaultNavigatorOptions<ParamListBase, undefined, State, object, Record<never, never>, unknown> &
  TabRouterOptions;

/** A tab is mounted when it is first opened and stays, so that coming back to it costs nothing. */
function TabNavigator(props: NavigatorProps) {
  const { state, descriptors, navigation, render } = useNavigationBuilder(TabRouter, props as never);
  const focusedKey = state.routes[state.index]?.key;
  const [opened, setOpened] = useState<readonly string[]>([]);
  // Set while rendering, so React renders again at once with the new list; without the includes
  // check this would loop.
  if (focusedKey && !opened.includes(focusedKey)) setOpened([...opened, focusedKey]);

  return render(
    <>
      {state.routes.map(({ key }) => {
        const descriptor = descriptors[key] as { render(): ReactNode } | undefined;
        // A tab that was never opened renders nothing, so its page does no work until it is first
        // focused.
        if (!descriptor || !(opened.includes(key) || key === focusedKey)) return null;
        return (
          <TabScene key={key} isFocused={key === focusedKey}>
            {descriptor.render()}
          </TabScene>
        );
      })}
      <TabBar state={state as never} navigation={navigation as never} />
    </>,
  );
}

export const HomeTabNavigator = createNavigatorFactory(TabNavigator)() as unknown as {
  Navigator: typeof TabNavigator;
  Screen: (props: Record<string, unknown>) => null;
};
