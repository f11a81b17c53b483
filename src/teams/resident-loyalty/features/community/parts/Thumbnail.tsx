import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { getShadowStyle } from '@kit/shadows/shadow-style';
import type { ColorToken } from '@kit/theme/color-tokens';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface Props {
  icon: IconToken;
  borderColor?: ColorToken;
  showBorder?: boolean;
  isAvatar?: boolean;
  size?: number;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

export function iconSizeFor(size: number) {
  if (size <= 36) return 'content-xs';
  return size >= 56 ? 'content-lg' : 'content-md';
}

/** An icon on a square tile. */
export function Thumbnail({
  icon,
  borderColor = 'element/foreground/contour/outline-highlight',
  showBorder = true,
  isAvatar = false,
  size = 50,
  style,
  accessibilityLabel = `Icon: ${icon}`,
}: Props) {
  const { color, radius, shadow, stroke } = useZelkTheme().newTheme;
  const [inset] = shadow.inset.largeBottom;
  const look: ViewStyle = isAvatar
    ? {
        backgroundColor: color['action/background/secondary'],
        borderWidth: stroke['stroke-xs'],
        borderColor: color['element/foreground/contour/outline-alternate'],
      }
    : {
        backgroundColor: color['element/background/container'],
        borderWidth: showBorder ? stroke['stroke-xl'] : 0,
        borderColor: color[borderColor],
        ...(inset && getShadowStyle(inset)),
      };
  return (
    <View
      accessible
      role="img"
      aria-label={accessibilityLabel}
      style={[styles.tile, { width: size, height: size, borderRadius: radius['radius-md'] }, look, style]}
    >
      <Icon token={icon} size={iconSizeFor(size)} />
    </View>
  );
}

const styles = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
