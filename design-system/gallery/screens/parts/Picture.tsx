import type { ImageStyle, StyleProp } from 'react-native';
import { CoreImage } from '../../../images/CoreImage';

const pictures = {
  restaurant: require('../pictures/restaurant.svg'),
  pilates: require('../pictures/pilates.svg'),
  coffee: require('../pictures/coffee.svg'),
  ramen: require('../pictures/ramen.svg'),
};

export type PictureName = keyof typeof pictures;

export const Picture = ({
  name,
  label,
  style,
}: {
  name: PictureName;
  label?: string;
  style?: StyleProp<ImageStyle>;
}) => <CoreImage source={pictures[name]} style={[{ borderRadius: 12 }, style]} alt={label ?? ''} />;
