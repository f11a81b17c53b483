import type { ComponentProps, ReactNode } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getPressedColor } from '../../chrome/chrome-rules';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Label } from '../../typography/CoreTypography';
import type { GrowingTextStyle } from '../../typography/text-scale';
import { PressTarget } from '../press/PressTarget';
import { type Intent, intentColors } from './intents';

export interface TextButtonProps {
  text?: string;
  intent?: Intent;
  /** In place of everything else. */
  icon?: ReactNode;
  leftElement?: ReactNode;
  rightElement?: ReactNode;
  onPress?: () => void;
  isLoading?: boolean;
  disabled?: boolean;
  textStyle?: StyleProp<GrowingTextStyle>;
  textProps?: ComponentProps<typeof Label.Medium>;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  testID?: string;
}

export function TextButton({
  text,
  intent = 'primary',
  icon,
  leftElement,
  rightElement,
  onPress,
  isLoading = false,
  disabled = false,
  textStyle,
  textProps,
  style,
  accessibilityLabel = text,
  testID,
}: TextButtonProps) {
  const theme = useZelkTheme();
  const { surface, content } = intentColors(intent, theme);

  const label = (
    <>
      <Label.Medium {...textProps} style={[styles.text, { color: content }, textStyle]}>
        {text}
      </Label.Medium>
      {leftElement && <View style={[styles.element, { left: 16 }]}>{leftElement}</View>}
      {rightElement && <View style={[styles.element, { right: 16 }]}>{rightElement}</View>}
    </>
  );
  const busy = <ActivityIndicator accessibilityLabel="Loading" size={16} color={content} style={styles.busy} />;

  return (
    <PressTarget
      onPress={onPress}
      isBusy={isLoading}
      isDisabled={disabled}
      aria-label={accessibilityLabel}
      testID={testID}
      style={[styles.button, { backgroundColor: surface }, disabled && styles.disabled, style]}
      pressedStyle={{ backgroundColor: getPressedColor(surface, theme) }}
    >
      {isLoading ? busy : (icon ?? label)}
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 52,
    borderRadius: 999,
    paddingHorizontal: 16,
    paddingVertical: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { width: '100%', textAlign: 'center' },
  element: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' },
  busy: { paddingVertical: 1.5 },
  disabled: { opacity: 0.38 },
});
