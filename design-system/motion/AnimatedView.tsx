import type { ComponentProps } from 'react';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';

export interface AnimatedViewProps extends ComponentProps<typeof Animated.View> {
  sharedTransitionTag?: string;
}

export function AnimatedView({ entering = FadeIn, exiting = FadeOut, ...rest }: AnimatedViewProps) {
  return <Animated.View {...rest} entering={entering} exiting={exiting} />;
}
