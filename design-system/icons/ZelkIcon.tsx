/*
 * Draws an icon by name at a size in points, for callers that have a plain color string and not a
 * theme token. View boxes are taken in 24-point units and converted to the 256-point units of the
 * paths.
 */
import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import { useZelkTheme } from '../theme/ThemeProvider';
import { getTextScale } from '../typography/text-scale';
import { layersOf } from './branded-cards';
import { Drawing } from './Drawing';
import { useDrawing } from './drawings';
import { toIconToken } from './icon-names';

export const DEFAULT_ICON_SIZE = 24;

export interface ZelkIconProps extends Omit<ViewProps, 'style' | 'children'> {
  name: string;
  size?: number;
  color?: string;
  scaleWithFont?: boolean;
  /** In the icons' own 24 by 24 box. */
  viewBox?: string;
  /**
   * Wins over `size` and its text scaling, as `height` does, because the remaining props are
   * spread last.
   */
  width?: number;
  height?: number;
  style?: StyleProp<ViewStyle>;
}

/** View boxes are given for a drawing of 24 by 24; ours are drawn in 256 by 256. */
const toDrawingBox = (viewBox: string) =>
  viewBox
    .split(/[\s,]+/)
    .map((part) => (Number(part) * 256) / 24)
    .join(' ');

export default function ZelkIcon({
  name,
  size = DEFAULT_ICON_SIZE,
  color,
  scaleWithFont = false,
  viewBox = '0 0 24 24',
  ...rest
}: ZelkIconProps) {
  const { contentPrimary } = useZelkTheme();
  const path = useDrawing(toIconToken(name));
  // At a text scale of 1.3, a size of 16 becomes 20.8.
  const side = scaleWithFont ? size * getTextScale() : size;
  return (
    <Drawing
      layers={layersOf(name, path, color ?? contentPrimary)}
      width={side}
      height={side}
      viewBox={toDrawingBox(viewBox)}
      {...rest}
    />
  );
}
