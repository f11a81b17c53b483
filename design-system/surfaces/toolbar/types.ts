import type { ReactNode } from 'react';
import type { LayoutChangeEvent, StyleProp, ViewStyle } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

export interface ToolbarElevatedProps {
  /** The main content in the middle of the toolbar, or right after the left action. */
  alignment?: 'centered' | 'left';
  mainContent?: ReactNode;
  actionLeft?: ReactNode;
  actionRight?: ReactNode;
  hasBorder?: boolean;
  hasBackground?: boolean;
  behavior?: 'standard' | 'spacious';
  hasNotch?: boolean;
  /** With `scrollY`: the main content fades in as the screen scrolls. */
  isAnimated?: boolean;
  scrollY?: SharedValue<number>;
  onLayout?: (event: LayoutChangeEvent) => void;
  style?: StyleProp<ViewStyle>;
}
