import type { ReactNode } from 'react';
import { type ImageSourcePropType, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Icon } from '../../icons/Icon';
import type { IconToken } from '../../icons/icon-token';
import { CoreImage } from '../../images/CoreImage';
import { Shadow } from '../../shadows/Shadow';
import type { ColorToken } from '../../theme/color-tokens';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { RADIUS } from '../../tokens/sizes';
import { decorative } from './decorative';
import { THUMBNAIL_SIZE_CONFIG, type ThumbnailSize } from './thumbnail-sizes';

export interface ThumbnailProps {
  variant?: 'icon-tile' | 'image' | 'text-tile' | 'custom';
  size?: ThumbnailSize;
  icon?: IconToken;
  iconColor?: ColorToken;
  /** Color of whatever the tile holds. */
  textColor?: ColorToken;
  src?: string | ImageSourcePropType;
  text01?: string | number;
  text02?: string | number;
  backgroundColor?: ColorToken;
  /** A bright rim, for tiles on pictures or on other tiles. */
  hasHighlight?: boolean;
  elevation?: 'elevation1' | 'elevation2' | 'elevation3';
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/** Text in a tile stops growing where the tile ends. */
const MOST_GROWTH = 1.2;

function TileContent({ variant = 'icon-tile', size = 'md', ...tile }: ThumbnailProps) {
  const { radius, iconSize, firstText, secondText: Second } = THUMBNAIL_SIZE_CONFIG[size];
  if (variant === 'custom') return tile.children;
  if (variant === 'image') {
    if (!tile.src) return null;
    const source = typeof tile.src === 'string' ? { uri: tile.src } : tile.src;
    const style = [
      StyleSheet.absoluteFill,
      tile.hasHighlight && [styles.insideRim, { borderRadius: RADIUS[radius] - 1 }],
    ];
    return <CoreImage source={source} style={style} {...decorative} />;
  }
  if (variant === 'text-tile') {
    const First = firstText ?? Second;
    return (
      <>
        {tile.text01 !== undefined && (
          <First color={tile.textColor} maxFontSizeMultiplier={MOST_GROWTH}>
            {tile.text01}
          </First>
        )}
        {tile.text02 !== undefined && (
          <Second color={tile.textColor} maxFontSizeMultiplier={MOST_GROWTH}>
            {tile.text02}
          </Second>
        )}
      </>
    );
  }
  return tile.icon ? <Icon token={tile.icon} size={iconSize} color={tile.iconColor ?? tile.textColor} /> : null;
}

/** The small square that leads rows and cards. */
export function Thumbnail(tile: ThumbnailProps) {
  const {
    size = 'md',
    backgroundColor = 'element/background/container',
    hasHighlight,
    elevation,
    style,
    testID,
  } = tile;
  const { dimensions, radius, stroke, color } = useZelkTheme().newTheme;
  const config = THUMBNAIL_SIZE_CONFIG[size];
  const side = dimensions[config.height];
  const borderRadius = radius[config.radius];

  const square = (
    <View
      testID={testID}
      style={[styles.tile, { width: side, height: side, borderRadius, backgroundColor: color[backgroundColor] }, style]}
    >
      <TileContent {...tile} />
      {hasHighlight && (
        <View
          style={[
            styles.rim,
            {
              borderRadius,
              borderWidth: stroke[config.stroke],
              borderColor: color['element/foreground/contour/outline-highlight'],
            },
          ]}
        />
      )}
    </View>
  );
  if (!elevation) return square;
  return (
    <Shadow token="elevation" mode={elevation} borderRadius={config.radius} style={styles.raised}>
      {square}
    </Shadow>
  );
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', flexShrink: 0 },
  rim: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  /** Up to the very edge, the picture would show around the corners of its rim. */
  insideRim: { top: 1, right: 1, bottom: 1, left: 1 },
  raised: { alignSelf: 'flex-start' },
});
