import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, type Ref, use, useId, useState } from 'react';
import {
  type GestureResponderEvent,
  type HostInstance,
  Platform,
  type Pressable,
  type Role,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { spokenLabel } from '../../typography/text-semantics';
import { firstPressOf } from './double-press';
import { HitArea } from './HitArea';
import { pressOnKeys } from './press-keys';
import { MotionPressable, usePressTransition } from './press-motion';
import { SheetPressable } from './sheet-pressable';

export interface PressTargetProps extends Omit<ViewProps, 'style' | 'children' | 'role' | 'ref'> {
  ref?: Ref<HostInstance>;
  /** Without it, the press goes to whatever encloses this. */
  onPress?: () => void;
  role?: Role;
  /** Whether it is the chosen one, or on. */
  'aria-pressed'?: boolean;
  isDisabled?: boolean;
  /** Work is under way: presses do nothing, but the keyboard's focus stays where it is. */
  isBusy?: boolean;
  isInteractive?: boolean;
  useGestureHandler?: boolean;
  /** For what leads on or carries something out: it may have become the next step's button since the first press. */
  ignoresSecondPress?: boolean;
  /** How far around the drawing a touch still counts. */
  reach?: number;
  style?: StyleProp<ViewStyle>;
  pressedStyle?: StyleProp<ViewStyle>;
  hoveredStyle?: StyleProp<ViewStyle>;
  /** A function draws what looks different while it is pressed. */
  children?: ReactNode | ((isPressed: boolean) => ReactNode);
}

/** A role under the phones' own name for it counts as well, so that one must not be written over it. */
export const roleOr = (
  fallback: Role,
  { role, accessibilityRole }: Pick<PressTargetProps, 'role' | 'accessibilityRole'>,
) => role ?? (accessibilityRole ? undefined : fallback);

const SAID_AS_BUTTON: unknown[] = Platform.select({
  ios: ['combobox', 'menuitem', 'menuitemcheckbox', 'menuitemradio', 'option', 'tab'],
  default: [],
});

/** An iPhone's reader has no word for some controls, and would read them like plain texts. */
const spokenRole = (role?: Role) => (SAID_AS_BUTTON.includes(role) ? 'button' : role);

/** Takes the presses of every control: touch, mouse and keyboard, with one look for press and focus. */
export function PressTarget({
  onPress,
  role,
  isDisabled = false,
  isBusy = false,
  isInteractive = true,
  useGestureHandler = false,
  ignoresSecondPress = false,
  reach = 0,
  style,
  pressedStyle,
  hoveredStyle,
  children,
  ...rest
}: PressTargetProps) {
  const id = useId();
  const theme = useZelkTheme();
  const navigation = use(NavigationContext);
  const transition = usePressTransition();
  const [isPressed, setPressed] = useState(false);
  const [isHovered, setHovered] = useState(false);
  const content = typeof children === 'function' ? children(isPressed) : children;
  const name = rest['aria-label'] ?? rest.accessibilityLabel;

  if (!isInteractive || !(onPress || isDisabled)) {
    return (
      <View
        {...rest}
        role={name ? roleOr('group', { role, accessibilityRole: rest.accessibilityRole }) : undefined}
        style={style}
      >
        {content}
      </View>
    );
  }

  const press = (event?: GestureResponderEvent) => {
    // The second press of a double one was meant for what took the first. A stepper takes both.
    const first = event?.nativeEvent ? firstPressOf(event.nativeEvent, id) : 'none';
    if (first === 'another control' || (first === 'same control' && ignoresSecondPress)) return;
    // On phones, the second tap of a double one still arrives here while the screen that the first one opened slides in.
    const isCovered = navigation?.isFocused() === false;
    if (!isDisabled && !isBusy && !isCovered) onPress?.();
  };
  const named = { role, accessibilityRole: rest.accessibilityRole };
  const isActive = !isDisabled && !isBusy;
  const { accessibilityHint: hint } = rest;
  const Target = (useGestureHandler ? SheetPressable : MotionPressable) as typeof Pressable;

  return (
    <Target
      {...rest}
      {...pressOnKeys(role ?? rest.accessibilityRole, isActive ? press : undefined)}
      aria-label={spokenLabel(name) ?? name}
      // A phone's reader would say the name twice.
      accessibilityHint={hint === name ? undefined : (spokenLabel(hint) ?? hint)}
      // What repeats another control's press for the finger and the mouse is no control of its own.
      role={rest.accessible === false ? undefined : spokenRole(roleOr('button', named))}
      disabled={isDisabled}
      // Phones know no pressed buttons, only selected ones.
      aria-selected={rest['aria-selected'] ?? (Platform.OS === 'web' ? undefined : rest['aria-pressed'])}
      aria-disabled={isDisabled || undefined}
      aria-busy={isBusy || undefined}
      onPress={press}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
      onHoverIn={() => setHovered(true)}
      onHoverOut={() => setHovered(false)}
      hitSlop={reach}
      style={[
        styles.target,
        { outlineColor: theme.newTheme.color['visual/accent/accent-primary'] },
        transition,
        style,
        isActive && isHovered && hoveredStyle,
        isActive && isPressed && pressedStyle,
      ]}
    >
      <HitArea reach={reach} />
      {content}
    </Target>
  );
}

const styles = StyleSheet.create({
  target: { outlineOffset: 2, userSelect: 'none' },
});
