import { StyleSheet, View } from 'react-native';
import { Icon } from '../../icons/Icon';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { LEAST_TOUCH_SIZE } from '../buttons/vocabulary';
import { PressTarget } from '../press/PressTarget';
import type { ButtonSwitchOption } from './ButtonSwitch';
import { getButtonSwitchOpacityForPressState, switchSize } from './switch-sizes';

interface SwitchOptionProps {
  option: ButtonSwitchOption;
  size: string;
  /** Without a width, the option is as wide as its content. */
  width?: number;
  isChosen: boolean;
  isDisabled: boolean;
  accessibilityHint?: string;
  onPress: () => void;
  onMeasure: (width: number) => void;
}

export function SwitchOption({
  option,
  size,
  width,
  isChosen,
  isDisabled,
  accessibilityHint,
  onPress,
  onMeasure,
}: SwitchOptionProps) {
  const { space } = useZelkTheme().newTheme;
  const { height, horizontal, icon, Text } = switchSize(size);
  const color = 'element/foreground/content/on-surface-alternate';
  const opacity = (isPressed = false, isHovered = false) => ({
    opacity: getButtonSwitchOpacityForPressState(isDisabled, isPressed, isHovered),
  });

  return (
    <PressTarget
      role="tab"
      aria-selected={isChosen}
      aria-label={option.accessibilityLabel}
      accessibilityHint={accessibilityHint}
      isDisabled={isDisabled}
      onPress={onPress}
      onLayout={({ nativeEvent }) => onMeasure(nativeEvent.layout.width)}
      reach={Math.max(0, (LEAST_TOUCH_SIZE - height) / 2)}
      style={[styles.option, { width, height, borderRadius: height / 2 }, opacity()]}
      hoveredStyle={opacity(false, true)}
      pressedStyle={opacity(true)}
    >
      <View
        style={[
          styles.content,
          { gap: space.between['between-3xs'], paddingHorizontal: option.label ? horizontal : 0 },
        ]}
      >
        <Icon token={option.icon} size={icon} color={color} />
        {option.label && (
          <Text color={color} numberOfLines={1} maxFontSizeMultiplier={1.5} style={styles.label}>
            {option.label}
          </Text>
        )}
        {option.hasMenu && isChosen && <Icon token="caret-down-bold" size="content-2xs" color={color} />}
      </View>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  option: { alignItems: 'center', justifyContent: 'center', zIndex: 2, flexShrink: 1 },
  content: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', maxWidth: '100%' },
  label: { flexShrink: 1 },
});
