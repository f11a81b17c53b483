import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { Frames, Pace } from './endless-motion';

/** The browser repeats style animations by itself. */
export const EndlessView = View;

const asText = (transform: Record<string, string>[]) =>
  transform.flatMap((step) => Object.entries(step).map(([name, value]) => `${name}(${value})`)).join(' ');

export function endlessFrames(frames: Frames): ViewStyle {
  const animationKeyframes = Object.fromEntries(
    Object.entries(frames).map(([at, { transform, ...style }]) => [
      at,
      transform ? { ...style, transform: asText(transform) } : style,
    ]),
  );
  return StyleSheet.create({ endless: { animationKeyframes } as ViewStyle }).endless;
}

export const endlessPace = ({ duration, delay = 0, timing }: Pace) =>
  ({
    animationDuration: `${duration}ms`,
    animationDelay: `${delay}ms`,
    animationIterationCount: 'infinite',
    animationTimingFunction: timing,
    animationFillMode: 'both',
  }) as unknown as ViewStyle;
