/*
 * Shows a picture by its address, choosing between two components by the ending of that address.
 * Drawings go to CoreSvg and take a color; everything else goes to CoreImage, where the color is
 * not used. The two accept different sizes, and a size that doesn't fit gives a warning and draws
 * nothing.
 */
import { type ColorValue, type DimensionValue, type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { CoreImage, type CoreImageProps } from './CoreImage';
import { CoreSvg } from './CoreSvg';

export interface CoreImageSvgProps extends Pick<CoreImageProps, 'resizeMode' | 'priority' | 'onLoadEnd' | 'testID'> {
  uri?: string;
  width?: number | string;
  height?: number | string;
  color?: ColorValue;
  style?: StyleProp<ImageStyle>;
}

/**
 * Drops query and fragment before looking at the ending: 'logo.svg?v=2' counts as a drawing,
 * 'logo.SVG' doesn't.
 */
const isSvgAddress = (uri: string) => uri.split(/[#?]/)[0]?.split('.').at(-1)?.trim() === 'svg';
const isNumberProp = (size: unknown) => typeof size === 'number' || typeof size === 'string';
/**
 * A string must be a percentage here: '50%' passes and '50' doesn't, although the latter is fine
 * for a drawing.
 */
const isDimension = (size: unknown) => typeof size === 'number' || (typeof size === 'string' && size.includes('%'));

/** A picture by address, drawn as what its address says it is. */
export function CoreImageSvg({
  uri,
  width,
  height,
  color,
  resizeMode = 'contain',
  priority,
  onLoadEnd,
  style = {},
  testID,
}: CoreImageSvgProps) {
  if (!uri) return null;
  if (isSvgAddress(uri)) {
    if (!isNumberProp(width) || !isNumberProp(height)) {
      console.warn('SVG requires NumberProp (string or number) for height and width');
      return null;
    }
    return <CoreSvg uri={uri} width={width} height={height} color={color} style={style as object} testID={testID} />;
  }
  if (!isDimension(width) || !isDimension(height)) {
    console.warn('Image requires DimensionValue (number or string) for height and width');
    return null;
  }
  // Stands last in the style list, so these sizes win over those in the style.
  const box = { width: width as DimensionValue, height: height as DimensionValue };
  return (
    <CoreImage
      source={{ uri }}
      resizeMode={resizeMode}
      priority={priority}
      onLoadEnd={onLoadEnd}
      style={[StyleSheet.flatten(style), box]}
      testID={testID}
    />
  );
}
