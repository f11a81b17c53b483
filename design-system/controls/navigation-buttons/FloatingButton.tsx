import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import { useZelkSafeInsets } from '../../surfaces/insets/safe-insets';
import { useScreenPresentationContext } from '../../surfaces/insets/screen-presentation';
import type { ColorToken } from '../../theme/color-tokens';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { IconSizeToken } from '../../tokens/sizes';
import { PressTarget } from '../press/PressTarget';

export interface FloatingButtonProps {
  icon: IconToken;
  iconSize?: IconSizeToken;
  iconColor?: ColorToken;
  hitSlop?: number;
  /** The screen lies below the status bar, whatever its route says. */
  forceModalInsets?: boolean;
  onPress?: () => void;
  backgroundColor?: string;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

const SIDE_MARGIN = 20;
const TOP_MARGIN = 8;

/**
 * A round button over the top left corner of a picture. Render it before what it lies over, so that keyboards and screen
 * readers reach it first.
 */
export function FloatingButton({
  icon,
  iconSize = 'content-md',
  iconColor = 'element/foreground/content/on-surface',
  hitSlop = 0,
  forceModalInsets = false,
  onPress,
  backgroundColor,
  accessibilityLabel,
  style,
  testID,
}: FloatingButtonProps) {
  const { color } = useZelkTheme().newTheme;
  const { top } = useZelkSafeInsets();
  const { isModal } = useScreenPresentationContext();
  return (
    <PressTarget
      onPress={onPress}
      aria-label={accessibilityLabel}
      reach={hitSlop}
      testID={testID}
      style={[
        styles.button,
        {
          top: (isModal || forceModalInsets ? 0 : top) + TOP_MARGIN,
          backgroundColor: backgroundColor ?? color['element/background/surface'],
        },
        style,
      ]}
      pressedStyle={styles.pressed}
    >
      <Icon token={icon} size={iconSize} color={iconColor} />
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    left: SIDE_MARGIN,
    /** Above headers that come up while the page scrolls. */
    zIndex: 3,
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0 2px 10px rgba(20, 16, 8, 0.16)',
  },
  pressed: { transform: [{ scale: 0.94 }] },
});
