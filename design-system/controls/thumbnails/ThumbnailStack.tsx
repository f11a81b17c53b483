/*
 * Lays thumbnails over one another as one group, either as an offset pair or as a tilted row. Both
 * read the tile's side from the theme through the size table, so the overlap grows with the tile.
 * Props given to the group are defaults: they are set before each tile's own props, which win.
 */
import { StyleSheet, View } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Thumbnail, type ThumbnailProps } from './Thumbnail';
import { THUMBNAIL_SIZE_CONFIG, type ThumbnailSize } from './thumbnail-sizes';

export interface ThumbnailStackProps {
  variant?: ThumbnailProps['variant'];
  size?: ThumbnailSize;
  /** The side on which the first tile looks out from behind the second. */
  direction?: 'left' | 'right';
  hasHighlight?: boolean;
  thumbnail1: ThumbnailProps;
  thumbnail2: ThumbnailProps;
}

/** Two tiles, the second over the first, in the room of one tile and a third. */
export function ThumbnailStack({
  variant = 'image',
  size = 'md',
  direction = 'left',
  hasHighlight,
  thumbnail1,
  thumbnail2,
}: ThumbnailStackProps) {
  const side = useZelkTheme().newTheme.dimensions[THUMBNAIL_SIZE_CONFIG[size].height];
  // With a side of 48 the shift is 16 and the box 64 square, so the tiles overlap by 32 each way.
  const shift = Math.round(side / 3);
  const shared = { variant, size, hasHighlight };
  // With 'left', the first tile sits top left and the second bottom right.
  const opposite = direction === 'left' ? 'right' : 'left';

  return (
    <View style={{ width: side + shift, height: side + shift }}>
      <View style={[styles.tile, { top: 0, [direction]: 0 }]}>
        <Thumbnail {...shared} {...thumbnail1} />
      </View>
      <View style={[styles.tile, { bottom: 0, [opposite]: 0 }]}>
        <Thumbnail {...shared} {...thumbnail2} />
      </View>
    </View>
  );
}

export interface ThumbnailFanProps {
  variant?: ThumbnailProps['variant'];
  size?: ThumbnailSize;
  hasHighlight?: boolean;
  thumbnails: ThumbnailProps[];
}

const TILT = 8;

/** Up to three tiles spread like a hand of cards. */
export function ThumbnailFan({ variant = 'image', size = 'md', hasHighlight, thumbnails }: ThumbnailFanProps) {
  const side = useZelkTheme().newTheme.dimensions[THUMBNAIL_SIZE_CONFIG[size].height];
  // Tiles past the third are dropped; an empty list leaves just the padded row.
  const shown = thumbnails.slice(0, 3);
  const middle = (shown.length - 1) / 2;
  return (
    <View style={styles.fan}>
      {shown.map((thumbnail, position) => {
        // Three tiles give -1, 0 and 1, so -8, 0 and 8 degrees with the outer two 4 lower. Two
        // give -0.5 and 0.5, so 4 degrees either way, both 2 lower.
        const fromMiddle = position - middle;
        return (
          <View
            key={position}
            style={{
              marginLeft: position === 0 ? 0 : -side / 2,
              transform: [{ translateY: Math.abs(fromMiddle) * 4 }, { rotate: `${fromMiddle * TILT}deg` }],
            }}
          >
            <Thumbnail variant={variant} size={size} hasHighlight={hasHighlight} {...thumbnail} />
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { position: 'absolute' },
  fan: { flexDirection: 'row', alignSelf: 'flex-start', paddingVertical: 4, paddingHorizontal: 4 },
});
