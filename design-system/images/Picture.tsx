import { Image, type ImageProps } from 'expo-image';
import type { ImageSourcePropType, ImageStyle, StyleProp, ViewProps } from 'react-native';

type Shared =
  | 'alt'
  | 'allowDownscaling'
  | 'blurRadius'
  | 'contentFit'
  | 'contentPosition'
  | 'draggable'
  | 'onError'
  | 'onLoad'
  | 'onLoadEnd'
  | 'priority'
  | 'recyclingKey'
  | 'tintColor';

/** What both sides can do. */
export interface PictureProps extends Omit<ViewProps, 'style' | 'children'>, Pick<ImageProps, Shared> {
  source?: string | ImageSourcePropType;
  /** Milliseconds in which a picture that has loaded appears. */
  transition?: number;
  style?: StyleProp<ImageStyle>;
}

export const Picture = ({ source, ...props }: PictureProps) => (
  <Image source={source as ImageProps['source']} {...props} />
);

/** Loads pictures into the cache before they are shown. */
export const prefetch = (urls: string | string[]) => Image.prefetch(urls);
