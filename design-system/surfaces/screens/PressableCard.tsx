import type { ComponentProps } from 'react';
import { Pressable, type PressableStateCallbackType, type StyleProp, type ViewStyle } from 'react-native';
import { roleOr } from '../../controls/press/PressTarget';

type PressStyle = StyleProp<ViewStyle> | ((state: PressableStateCallbackType) => StyleProp<ViewStyle>);

export interface PressableCardProps extends Omit<ComponentProps<typeof Pressable>, 'style' | 'role'> {
  /** What leads elsewhere as a link is a `PressTarget`: in a browser, Enter wouldn't open this one. */
  role?: 'button';
  style?: PressStyle;
  /** The opacity while it is pressed. */
  activeOpacity?: number;
}

/** The base of cards that are pressed as a whole. */
export function PressableCard({ style, activeOpacity = 0.7, ...props }: PressableCardProps) {
  return (
    <Pressable
      {...props}
      role={props.onPress ? roleOr('button', props) : props.role}
      style={(state) => [
        typeof style === 'function' ? style(state) : style,
        state.pressed && { opacity: activeOpacity },
      ]}
    />
  );
}
