import type { ReactNode } from 'react';
import { type Role, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from '../../icons/Icon';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { LEAST_TOUCH_SIZE } from '../buttons/vocabulary';
import { PressTarget } from '../press/PressTarget';

export interface ListItemProps {
  children?: ReactNode;
  onPress?: () => void;
  disabled?: boolean;
  chevron?: boolean;
  chevronDirection?: 'up' | 'down' | 'right';
  /** Marks the chosen row of a list. */
  checked?: boolean;
  topBorder?: boolean;
  bottomBorder?: boolean;
  size?: 'small' | 'medium' | 'fit-content';
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
  /** Style of the inner box that holds the content. */
  viewStyle?: StyleProp<ViewStyle>;
  accessible?: boolean;
  accessibilityRole?: Role;
  accessibilityLabel?: string;
  /** For rows with the role of a check box or radio. */
  accessibilityChecked?: boolean;
  testID?: string;
}

const heights = { small: 48, medium: 64, 'fit-content': undefined };

/** @deprecated Use `ItemRow` or `LinkRow` from `screen/rows`. */
export function ListItem({
  children,
  onPress,
  disabled = false,
  chevron = false,
  chevronDirection = 'right',
  checked,
  topBorder = false,
  bottomBorder = false,
  size = 'medium',
  borderRadius,
  style,
  viewStyle,
  accessibilityRole = 'button',
  accessibilityChecked,
  ...rest
}: ListItemProps) {
  const theme = useZelkTheme();
  const contrast = theme.newTheme.color;
  return (
    <PressTarget
      {...rest}
      onPress={onPress}
      isDisabled={disabled}
      role={accessibilityRole}
      aria-checked={accessibilityChecked}
      style={[{ borderRadius }, style]}
      hoveredStyle={{ backgroundColor: contrast['visual/background/scrim/scrim-contrast-alpha/scrim-contrast-25'] }}
      pressedStyle={{ backgroundColor: contrast['visual/background/scrim/scrim-contrast-alpha/scrim-contrast-50'] }}
    >
      <View
        style={[
          styles.content,
          { minHeight: heights[size] },
          size === 'fit-content' && [styles.fitting, onPress && { minHeight: LEAST_TOUCH_SIZE }],
          {
            borderColor: theme.borderOpaque,
            borderTopWidth: topBorder ? StyleSheet.hairlineWidth : 0,
            borderBottomWidth: bottomBorder ? StyleSheet.hairlineWidth : 0,
          },
          disabled && styles.disabled,
          viewStyle,
        ]}
      >
        {children}
        {checked && <Icon token="check-bold" size="content-xs" />}
        {chevron && (
          <Icon
            token={`caret-${chevronDirection}-regular`}
            size="content-xs"
            color="element/foreground/content/on-surface-alternate"
          />
        )}
      </View>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    marginHorizontal: 16,
    paddingVertical: 12,
  },
  fitting: { paddingVertical: 8 },
  disabled: { opacity: 0.38 },
});
