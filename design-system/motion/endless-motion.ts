import type { ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';

export type Frames = Record<string, Pick<ViewStyle, 'opacity'> & { transform?: Record<string, string>[] }>;

export interface Pace {
  /** Milliseconds. */
  duration: number;
  delay?: number;
  timing: 'linear' | 'ease-in-out';
}

/** A view for motion that repeats as long as it is shown. */
export const EndlessView = Animated.View;

/** Made once, when the module loads. */
export const endlessFrames = (frames: Frames) => ({ animationName: frames }) as unknown as ViewStyle;

export const endlessPace = ({ duration, delay = 0, timing }: Pace) =>
  ({
    animationDuration: duration,
    animationDelay: delay,
    animationIterationCount: 'infinite',
    animationTimingFunction: timing,
    animationFillMode: 'both',
  }) as unknown as ViewStyle;
