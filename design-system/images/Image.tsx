/*
 * Shows a picture in a box that holds its place before the picture is there. The box gets its
 * shape from the given size, from a named ratio or from the loaded picture, and the picture is
 * laid over it to fill it. A background color stands in until the load event arrives for the
 * present source.
 */
import { useState } from 'react';
import { type DimensionValue, type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../theme/ThemeProvider';
import { CoreImage } from './CoreImage';

export interface ImageProps {
  source?: string;
  /** "fixed" takes width and height; "fill-horizontal" is as wide as its container. */
  behavior?: 'fixed' | 'fill-horizontal';
  variant?: '1:1' | '3:2' | '4:3' | '16:9' | (string & {});
  orientation?: 'landscape' | 'portrait';
  /** The picture's own ratio, known once it has loaded. */
  keepAspectRatio?: boolean;
  width?: number;
  height?: number;
  skeletonBorderRadius?: number;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  onError?: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

function variantRatio(variant: string, orientation?: string): number | undefined {
  // '16:9' gives 16 / 9, about 1.78, and in portrait 9 / 16, about 0.56. Only portrait reorders
  // the numbers; otherwise '3:4' stays 0.75. Text that isn't two numbers other than zero gives no
  // ratio.
  const [across = 0, down = 0] = variant.split(':').map(Number);
  if (!across || !down) return undefined;
  return orientation === 'portrait' ? Math.min(across, down) / Math.max(across, down) : across / down;
}

/** It doesn't fade in: the placeholder goes once the picture is here, and the page would show through. */
export function Image({
  source,
  behavior = 'fixed',
  variant,
  orientation,
  keepAspectRatio,
  width,
  height,
  skeletonBorderRadius,
  accessibilityLabel,
  accessibilityHint,
  onError,
  style,
  testID,
}: ImageProps) {
  const { newTheme } = useZelkTheme();
  // Holds the address that has loaded instead of a yes or no, so a new source brings the
  // placeholder back by itself.
  const [loaded, setLoaded] = useState<string>();
  const [ownRatio, setOwnRatio] = useState<number>();
  // A variant wins over the picture's own ratio, which is unknown until the first load.
  const ratio = (keepAspectRatio && !variant && ownRatio) || (variant && variantRatio(variant, orientation));
  const fills = behavior === 'fill-horizontal';
  // With a ratio, a filling box leaves its height to it; without one it uses the given height. A
  // fixed box uses the ratio only when it has no height, so width and height together are kept as
  // given.
  const box: ImageStyle = {
    width: fills ? '100%' : (width as DimensionValue),
    height: fills && ratio ? undefined : height,
    aspectRatio: fills || height === undefined ? ratio || undefined : undefined,
  };
  const placeholder = { backgroundColor: newTheme.color['element/background/container'] };

  return (
    <View
      style={[
        styles.box,
        box as ViewStyle,
        { borderRadius: skeletonBorderRadius },
        (!source || loaded !== source) && placeholder,
        style,
      ]}
    >
      <CoreImage
        source={source ? { uri: source } : undefined}
        width={width}
        height={height}
        resizeMode={keepAspectRatio && !fills && !variant ? 'contain' : 'cover'}
        style={StyleSheet.absoluteFill}
        accessibilityLabel={accessibilityLabel}
        accessibilityHint={accessibilityHint}
        onLoad={(event) => {
          setLoaded(source);
          // A height of zero would make the ratio infinite or not a number.
          if (event.source.height) setOwnRatio(event.source.width / event.source.height);
        }}
        onError={onError}
        testID={testID}
      />
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
