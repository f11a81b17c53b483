import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import {
  ButtonType,
  getBackgroundColor,
  getBorderColor,
  getButtonBorderRadius,
  getPressedColor,
} from '../../chrome/chrome-rules';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { PressTarget, type PressTargetProps } from '../press/PressTarget';
import type { ButtonColor, ButtonSize, ButtonTreatment } from './vocabulary';

export interface PressableWrapperProps extends PressTargetProps {
  buttonType: ButtonType;
  size?: ButtonSize;
  treatment?: ButtonTreatment;
  color?: ButtonColor;
  isSelected?: boolean;
  /** Keeps the border of the enabled state while the control is disabled. */
  keepsBorder?: boolean;
  children?: ReactNode;
}

const least: ViewStyle = { minWidth: 24, minHeight: 24 };
const centred: ViewStyle = { alignItems: 'center', justifyContent: 'center' };
const start: ViewStyle = { alignSelf: 'flex-start' };

const layouts: Record<ButtonType, ViewStyle> = {
  [ButtonType.Icon]: { ...least, ...centred, ...start },
  [ButtonType.Standard]: { ...least, ...centred, ...start, flexDirection: 'row', maxWidth: 600 },
  [ButtonType.Link]: {},
  [ButtonType.ChipSelection]: start,
  [ButtonType.ChipStructure]: { ...start, flexDirection: 'row', alignItems: 'center' },
  [ButtonType.Radio]: { ...least, ...start, justifyContent: 'center' },
  [ButtonType.Checkbox]: { ...least, ...start, justifyContent: 'center' },
  [ButtonType.NavRail]: { ...centred, ...start, minWidth: 75, minHeight: 40 },
  [ButtonType.Profile]: { ...least, ...start, flexDirection: 'row', alignItems: 'center' },
  [ButtonType.NavMenu]: { ...least, ...start, flexDirection: 'row', alignItems: 'center' },
  [ButtonType.Navigation]: centred,
  [ButtonType.Cutout]: centred,
  [ButtonType.ButtonToggle]: { ...least, ...centred },
  [ButtonType.Card]: { alignItems: 'flex-start' },
};

/** The press base of every pressable control: chrome by kind, size, color, treatment and state. */
export function PressableWrapper({
  buttonType,
  size = 'medium',
  treatment = 'solid',
  color = 'primary',
  isSelected = false,
  isDisabled = false,
  keepsBorder = false,
  reach = 0,
  style,
  pressedStyle,
  ...rest
}: PressableWrapperProps) {
  const theme = useZelkTheme();
  const borderColor = getBorderColor(theme, buttonType, keepsBorder, isDisabled, isSelected, color, treatment);
  const borderWidth = borderColor === 'transparent' ? 0 : theme.newTheme.stroke['stroke-sm'];
  const ownBackground = StyleSheet.flatten(style)?.backgroundColor;
  const background = ownBackground ?? getBackgroundColor(theme, buttonType, isDisabled, isSelected, color, treatment);

  return (
    <PressTarget
      {...rest}
      isDisabled={isDisabled}
      // What lies in a control is placed from within its border.
      reach={reach > 0 ? reach + borderWidth : 0}
      style={[
        layouts[buttonType],
        {
          borderRadius: getButtonBorderRadius(buttonType, size, theme),
          borderColor,
          borderWidth,
          backgroundColor: background,
        },
        style,
      ]}
      hoveredStyle={{ backgroundColor: getPressedColor(String(background), theme, 0.5) }}
      pressedStyle={[
        { backgroundColor: getPressedColor(String(background), theme), transform: [{ scale: 0.98 }] },
        pressedStyle,
      ]}
    />
  );
}
