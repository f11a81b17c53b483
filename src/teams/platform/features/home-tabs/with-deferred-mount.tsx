import { type ComponentType, memo, useEffect, useRef, useState } from 'react';
import { View, type ViewStyle } from 'react-native';
import { markTabMount } from './tab-navigation-marks';

export const flexStyle: ViewStyle = { flex: 1 };

/** Lets the tab bar answer first: the screen mounts two frames after its empty place has been laid out. */
export function withDeferredMount<Props extends object>(Screen: ComponentType<Props>, profilerKey?: string) {
  function DeferredScreen(props: Props) {
    const [isReady, setIsReady] = useState(false);
    const frame = useRef<number | undefined>(undefined);
    const cancel = () => {
      if (frame.current !== undefined) cancelAnimationFrame(frame.current);
    };
    useEffect(() => cancel, []);

    if (isReady) return <Screen {...props} />;

    const mount = () => {
      if (profilerKey) markTabMount(profilerKey);
      setIsReady(true);
    };
    const onLayout = () => {
      cancel();
      frame.current = requestAnimationFrame(() => {
        frame.current = requestAnimationFrame(mount);
      });
    };
    return <View style={flexStyle} onLayout={onLayout} />;
  }
  return memo(DeferredScreen) as unknown as ComponentType<never>;
}
