import type { ComponentProps, ReactNode } from 'react';
import { ActivityIndicator, type Role, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getPressedColor } from '../../chrome/chrome-rules';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Label } from '../../typography/CoreTypography';
import type { GrowingTextStyle } from '../../typography/text-scale';
import { touchReach } from '../buttons/vocabulary';
import { PressTarget } from '../press/PressTarget';
import { type Intent, intentColors } from './intents';

export interface PillProps {
  text?: string;
  onPress?: () => void;
  intent?: Intent;
  children?: ReactNode;
  textProps?: ComponentProps<typeof Label.Medium>;
  fontStyle?: StyleProp<GrowingTextStyle>;
  style?: StyleProp<ViewStyle>;
  active?: boolean;
  overrideBackgroundColor?: string;
  accessible?: boolean;
  accessibilityRole?: Role;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  isLoading?: boolean;
  disabled?: boolean;
  size?: 'medium' | 'large';
  leftElement?: ReactNode;
  rightElement?: ReactNode;
  testID?: string;
}

export function Pill({
  text = '',
  onPress,
  intent = 'primary',
  children,
  textProps,
  fontStyle,
  style,
  active,
  overrideBackgroundColor,
  accessible,
  accessibilityRole = 'button',
  accessibilityLabel = text || undefined,
  accessibilityHint,
  isLoading = false,
  disabled = false,
  size = 'medium',
  leftElement,
  rightElement,
  testID,
}: PillProps) {
  const theme = useZelkTheme();
  const { surface, content } = intentColors(intent, theme);
  const background = overrideBackgroundColor ?? surface;
  const isLarge = size === 'large';
  const Text = isLarge ? Label.Medium : Label.Small;

  const built = (
    <View style={styles.row}>
      {leftElement && <View style={{ marginRight: 6 }}>{leftElement}</View>}
      {text !== '' && (
        <Text {...textProps} accessible={accessible === false} style={[{ color: content }, fontStyle]}>
          {text}
        </Text>
      )}
      {rightElement && <View style={{ marginLeft: text ? 6 : 0 }}>{rightElement}</View>}
    </View>
  );
  const busy = <ActivityIndicator accessibilityLabel="Loading" size="small" color={content} style={{ width: 64 }} />;

  return (
    <PressTarget
      accessible={accessible}
      accessibilityHint={accessibilityHint}
      onPress={onPress}
      isBusy={isLoading}
      isDisabled={disabled}
      role={accessibilityRole}
      aria-label={accessibilityLabel}
      aria-pressed={active}
      testID={testID}
      reach={touchReach(isLarge ? 44 : 36)}
      style={[
        styles.pill,
        isLarge ? styles.large : styles.medium,
        { backgroundColor: background },
        intent === 'tertiary' && { borderWidth: 1, borderColor: active ? theme.contentPrimary : theme.borderOpaque },
        disabled && styles.disabled,
        style,
      ]}
      pressedStyle={{ backgroundColor: getPressedColor(background, theme) }}
    >
      {isLoading ? busy : (children ?? built)}
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  pill: { alignSelf: 'flex-start', alignItems: 'center', justifyContent: 'center', borderRadius: 999 },
  medium: { minHeight: 36, paddingHorizontal: 14 },
  large: { minHeight: 44, paddingHorizontal: 20 },
  row: { flexDirection: 'row', alignItems: 'center' },
  disabled: { opacity: 0.38 },
});
