/*
 * Draws a radial gradient over the whole parent: the rectangle finds the gradient by its id, and
 * the radii make it a circle or an ellipse.
 */
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

export type SvgLength = string | number;

export interface GradientDrawingProps {
  /**
   * Two different gradients in one browser page need different ids, because url(#id) looks through
   * the page.
   */
  id: string;
  center: [x: SvgLength, y: SvgLength];
  radii: { r: SvgLength } | { rx: SvgLength; ry: SvgLength };
  stops: { offset: SvgLength; stopColor: string; stopOpacity: number }[];
}

/** A rectangle full of light, as large as its parent. */
export const GradientDrawing = ({ id, center: [cx, cy], radii, stops }: GradientDrawingProps) => (
  <Svg width="100%" height="100%">
    <Defs>
      <RadialGradient id={id} cx={cx} cy={cy} {...radii}>
        {stops.map((stop, index) => (
          <Stop key={index} {...stop} />
        ))}
      </RadialGradient>
    </Defs>
    <Rect x="0" y="0" width="100%" height="100%" fill={`url(#${id})`} />
  </Svg>
);
