import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DISABLED_CONTENT_OPACITY } from '../../chrome/chrome-rules';
import { LEAST_TOUCH_SIZE } from '../buttons/vocabulary';
import { PressTarget } from '../press/PressTarget';

export interface SelectionControlProps {
  isSelected?: boolean;
  /** Left out where a row or card around the control takes the press. */
  onPress?: () => void;
  isDisabled?: boolean;
  /** No room around the mark, for use inside rows, thumbnails and forms. */
  removePadding?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

interface SelectionTargetProps extends SelectionControlProps {
  role: 'checkbox' | 'radio';
  markSize: number;
  children: ReactNode;
}

/** What check box and radio share: the press, the role and the room around the mark. */
export function SelectionTarget({
  isSelected = false,
  onPress,
  isDisabled = false,
  removePadding = false,
  accessibilityLabel,
  accessibilityHint,
  style,
  testID,
  role,
  markSize,
  children,
}: SelectionTargetProps) {
  const room = (LEAST_TOUCH_SIZE - markSize) / 2;
  const look = [
    styles.target,
    { padding: removePadding ? 0 : room },
    isDisabled && { opacity: DISABLED_CONTENT_OPACITY },
    style,
  ];

  // One that is fixed has no press either, but a name of its own.
  if (!onPress && !(isDisabled && accessibilityLabel)) {
    return (
      <View style={look} testID={testID} aria-hidden>
        {children}
      </View>
    );
  }
  return (
    <PressTarget
      onPress={onPress}
      isDisabled={isDisabled}
      role={role}
      aria-checked={isSelected}
      aria-label={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      reach={removePadding ? room : 0}
      testID={testID}
      style={look}
      pressedStyle={styles.pressed}
    >
      {children}
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  target: { alignSelf: 'flex-start', borderRadius: 8 },
  pressed: { transform: [{ scale: 0.92 }] },
});
