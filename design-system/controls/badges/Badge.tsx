import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Label } from '../../typography/families';
import { type BadgeColor, type BadgeShape, type BadgeSize, type BadgeTreatment, useBadgeStyle } from './badge-style';

export interface BadgeProps {
  content: string;
  color?: BadgeColor;
  treatment?: BadgeTreatment;
  size?: BadgeSize;
  shape?: BadgeShape;
  /** False fills the badge with the full color in place of its tint. */
  hasTint?: boolean;
  leftIcon?: IconToken;
  rightIcon?: IconToken;
  /** How far the text grows with the reader's text size, where its room can't. */
  maxFontSizeMultiplier?: number;
  /** Hides the text from session recordings. */
  mask?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

const texts = { XS: Label.Xs, small: Label.Sm, medium: Label.Sm };

export function Badge({
  content,
  color,
  treatment,
  size = 'medium',
  shape,
  hasTint,
  leftIcon,
  rightIcon,
  maxFontSizeMultiplier,
  mask,
  style,
  testID,
}: BadgeProps) {
  const theme = useZelkTheme();
  const badge = useBadgeStyle(theme, color, treatment, size, shape, hasTint);
  const Text = texts[size];

  return (
    <View testID={testID} style={[styles.badge, badge.containerStyle, style]}>
      {leftIcon && <Icon token={leftIcon} size={badge.iconSize} color={badge.contentColor} />}
      <Text
        mask={mask}
        weight="emphasis"
        color={badge.contentColor}
        maxFontSizeMultiplier={maxFontSizeMultiplier}
        style={[styles.label, { paddingHorizontal: badge.contentPaddingHorizontal }]}
      >
        {content}
      </Text>
      {rightIcon && <Icon token={rightIcon} size={badge.iconSize} color={badge.contentColor} />}
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', maxWidth: '100%' },
  label: { flexShrink: 1 },
});
