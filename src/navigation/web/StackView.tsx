import type { ScreenOptions } from '@core/services/navigation/route-entry';
import { leaveScreen } from '@core/services/navigation/use-zelk-navigation';
import type { NavigationHelpers, ParamListBase, Route, StackNavigationState } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';
import { Layer } from './Layer';
import { useDoublePressGuard } from './use-double-press-guard';

type State = StackNavigationState<ParamListBase>;

interface Descriptor {
  options: ScreenOptions;
  navigation: NavigationHelpers<ParamListBase>;
  render(): ReactNode;
}

interface Props {
  state: State;
  descriptors: Record<string, Descriptor>;
}

interface Scene {
  route: Route<string>;
  descriptor: Descriptor;
}

const letsBelowShow = ({ options }: Descriptor) =>
  options.presentation === 'transparentModal' || options.presentation === 'formSheet';

const scenesOf = ({ state, descriptors }: Props): Scene[] =>
  state.routes.slice(0, state.index + 1).flatMap((route) => {
    const descriptor = descriptors[route.key];
    return descriptor ? [{ route, descriptor }] : [];
  });

const holds = (scenes: Scene[], key: string | undefined) => scenes.some(({ route }) => route.key === key);

/** The lowest scene that can be seen: what covers it must be opaque and have come to rest. */
function firstVisible(scenes: Scene[], settledKey: string | undefined) {
  let index = scenes.length - 1;
  while (index > 0) {
    const above = scenes[index];
    const isAtRest = index < scenes.length - 1 || above?.route.key === settledKey;
    if (above && isAtRest && !letsBelowShow(above.descriptor)) break;
    index -= 1;
  }
  return index;
}

/** The screens of the stack as layers of the page. One that is closed stays until it has left the page. */
export function StackView({ state, descriptors }: Props) {
  useDoublePressGuard();
  const scenes = scenesOf({ state, descriptors });
  const top = scenes.at(-1);
  const [before, setBefore] = useState({ state, scenes });
  const [leaving, setLeaving] = useState<Scene>();
  const [settledKey, setSettledKey] = useState(top?.route.key);

  if (before.state !== state) {
    setBefore({ state, scenes });
    const topBefore = before.scenes.at(-1);
    if (topBefore && !holds(scenes, topBefore.route.key)) {
      // Back to a screen that was there: the closed one leaves. Otherwise one takes another's place, at once.
      setLeaving(holds(before.scenes, top?.route.key) ? topBefore : undefined);
      setSettledKey(top?.route.key);
    } else if (holds(before.scenes, top?.route.key)) {
      setSettledKey(top?.route.key);
    }
  }

  const lowest = firstVisible(scenes, settledKey);
  const isLeaving = leaving && !holds(scenes, leaving.route.key);

  return [...scenes, ...(isLeaving ? [leaving] : [])].map(({ route, descriptor }, index) => {
    const leaves = index === scenes.length;
    return (
      <Layer
        key={route.key}
        options={descriptor.options}
        isTop={index === scenes.length - 1}
        isVisible={index >= lowest}
        isLeaving={leaves}
        comesIn={index === scenes.length - 1 && route.key !== settledKey}
        onRest={() => (leaves ? setLeaving(undefined) : setSettledKey(route.key))}
        onClose={() => leaveScreen(descriptor.navigation)}
      >
        {descriptor.render()}
      </Layer>
    );
  });
}
