import type { ImageStyle, StyleProp } from 'react-native';
import { CoreImage } from '../../../images/CoreImage';

const pictures = {
  restaurant: require('../pictures/restaurant.svg'),
  pilates: require('../pictures/pilates.svg'),
  coffee: require('../pictures/coffee.svg'),
  ramen: require('../pictures/ramen.svg'),
};

export type PictureName = keyof typeof pictures;

interface PictureProps {
  name: PictureName;
  label?: string;
  style?: StyleProp<ImageStyle>;
}

/** What the pictures are of stands in their lower half, so that is what a crop keeps. */
export const Picture = ({ name, label, style }: PictureProps) => (
  <CoreImage source={pictures[name]} contentPosition="bottom" style={[{ borderRadius: 12 }, style]} alt={label ?? ''} />
);
