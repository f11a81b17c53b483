import { type DimensionValue, Image, type ImageStyle } from 'react-native';
import type { SvgDrawingProps } from './SvgDrawing';

const asAddress = (text: string) => `data:image/svg+xml;charset=utf-8,${encodeURIComponent(text)}`;

/** What "currentColor" means must stand in the drawing itself: an image knows nothing of the page around it. */
function tinted(text: string, color: SvgDrawingProps['color']): string {
  if (typeof color !== 'string') return text;
  return text.replaceAll('currentColor', color.replace(/[<>"'&]/g, ''));
}

/** Drawn as an image and never as part of the page, where a script inside a drawing would run. */
export function SvgDrawing({ text, uri, width, height, color, style, testID }: SvgDrawingProps) {
  const size = { width: width as DimensionValue, height: height as DimensionValue };
  return (
    <Image
      source={{ uri: text ? asAddress(tinted(text, color)) : uri }}
      resizeMode="contain"
      style={[size, style as ImageStyle]}
      testID={testID}
    />
  );
}
