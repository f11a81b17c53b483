import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type NavigationState,
  type ParamListBase,
  type TabNavigationState,
  TabRouter,
  type TabRouterOptions,
  useNavigationBuilder,
} from '@react-navigation/native';
import { type ComponentType, type ReactNode, useState } from 'react';
import { TabScene, TabScenes } from './parts/TabScene';

export interface TabNavigation {
  /** Without `merge` the tab loses its parameters. */
  navigate(route: string, params: undefined, options: { merge: boolean }): void;
  emit(event: { type: 'tabPress'; target: string; canPreventDefault: true }): void;
}

export interface TabBarProps {
  state: NavigationState<ParamListBase>;
  navigation: TabNavigation;
}

type State = TabNavigationState<ParamListBase>;
type NavigatorProps = DefaultNavigatorOptions<ParamListBase, undefined, State, object, Record<never, never>, unknown> &
  TabRouterOptions & { bar?: ComponentType<TabBarProps> };

/** A tab is mounted when it is first opened and stays, so that coming back to it costs nothing. */
function TabNavigator({ bar: Bar, ...props }: NavigatorProps) {
  const { state, descriptors, navigation, render } = useNavigationBuilder(TabRouter, props as never);
  const focusedKey = state.routes[state.index]?.key;
  const [opened, setOpened] = useState<readonly string[]>([]);
  if (focusedKey && !opened.includes(focusedKey)) setOpened([...opened, focusedKey]);

  return render(
    <>
      <TabScenes>
        {state.routes.map(({ key }) => {
          const descriptor = descriptors[key] as { render(): ReactNode } | undefined;
          if (!descriptor || !(opened.includes(key) || key === focusedKey)) return null;
          return (
            <TabScene key={key} isFocused={key === focusedKey}>
              {descriptor.render()}
            </TabScene>
          );
        })}
      </TabScenes>
      {Bar && <Bar state={state as never} navigation={navigation as never} />}
    </>,
  );
}

/** A set of tabs: the home tabs with their bar, or the pages inside one of them. */
export const createTabs = () =>
  createNavigatorFactory(TabNavigator)() as unknown as {
    Navigator: typeof TabNavigator;
    Screen: (props: Record<string, unknown>) => null;
  };
