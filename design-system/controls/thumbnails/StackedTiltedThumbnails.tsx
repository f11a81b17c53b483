import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Thumbnail, type ThumbnailProps } from './Thumbnail';

export interface StackedTiltedThumbnailsProps {
  thumbnails: ThumbnailProps[];
  rotations?: [first: string, second: string];
  overlap?: number;
  /** Style of each tile's frame. */
  tileStyle?: StyleProp<ViewStyle>;
}

/** Two marks leaning on each other, such as the program's beside a payment partner's. */
export function StackedTiltedThumbnails({
  thumbnails,
  rotations = ['-3deg', '3deg'],
  overlap = -8,
  tileStyle,
}: StackedTiltedThumbnailsProps) {
  const [first, second] = thumbnails;
  return (
    <View style={styles.row}>
      {first && (
        <View style={[tileStyle, { marginRight: overlap, transform: [{ rotate: rotations[0] }] }]}>
          <Thumbnail {...first} />
        </View>
      )}
      {second && (
        <View style={[tileStyle, { transform: [{ rotate: rotations[1] }] }]}>
          <Thumbnail {...second} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
