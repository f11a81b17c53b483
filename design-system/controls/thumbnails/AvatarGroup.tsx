import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ColorToken } from '../../theme/color-tokens';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { getSize } from '../../typography/avatar-text';
import type { AvatarProps, AvatarSize } from './Avatar';

export interface AvatarGroupProps {
  children?: ReactNode;
  size?: AvatarSize;
  overlap?: number;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  borderColor?: ColorToken;
}

/** Overlapping avatars, each in a ring of the color behind them. */
export function AvatarGroup({
  children,
  size = 'small',
  overlap = 12,
  style,
  accessibilityLabel,
  borderColor = 'element/background/surface',
}: AvatarGroupProps) {
  const { color, dimensions, stroke } = useZelkTheme().newTheme;
  const borderWidth = stroke['stroke-xl'];
  const diameter = dimensions[getSize(size)] + 2 * borderWidth;
  const avatars = Children.toArray(children).filter(isValidElement) as ReactElement<AvatarProps>[];

  return (
    <View accessible role="img" aria-label={accessibilityLabel} style={[styles.group, style]}>
      {avatars.map((avatar, position) => (
        // The group is read in their place.
        <View
          key={avatar.key ?? position}
          aria-hidden
          style={[
            styles.ring,
            {
              width: diameter,
              height: diameter,
              borderRadius: diameter,
              borderWidth,
              borderColor: color[borderColor],
              marginLeft: position === 0 ? 0 : -Math.abs(overlap),
              zIndex: position + 1,
            },
          ]}
        >
          {cloneElement(avatar, { size })}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { flexDirection: 'row', alignItems: 'center' },
  ring: { alignItems: 'center', justifyContent: 'center' },
});
