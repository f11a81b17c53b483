import { Image, type ImageProps } from 'expo-image';
import { useState } from 'react';
import type { ImageSourcePropType, ImageStyle, StyleProp, ViewProps } from 'react-native';
import { PictureRetry } from './PictureRetry';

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

export function Picture({ source, onError, ...props }: PictureProps) {
  const [hasFailed, setFailed] = useState(false);
  const [attempt, setAttempt] = useState(0);
  function retry() {
    setFailed(false);
    setAttempt(attempt + 1);
  }
  return (
    <>
      <Image
        key={attempt}
        source={source as ImageProps['source']}
        onError={(event) => {
          setFailed(true);
          onError?.(event);
        }}
        {...props}
      />
      {hasFailed && <PictureRetry onRetry={retry} />}
    </>
  );
}

/** Loads pictures into the cache before they are shown. */
export const prefetch = (urls: string | string[]) => Image.prefetch(urls);
