import type { GradientDrawingProps } from './GradientDrawing';

/**
 * A browser's gradient has one radius, measured in shares of the box; an ellipse is that circle stretched
 * about its middle.
 */
function ellipse({ center: [cx, cy], radii }: GradientDrawingProps) {
  if ('r' in radii) return { r: radii.r };
  const share = (length: string | number) =>
    Number.parseFloat(String(length)) / (String(length).endsWith('%') ? 100 : 1);
  const [x, y] = [share(cx), share(cy)];
  const stretch = share(radii.ry) / share(radii.rx);
  return { r: radii.rx, gradientTransform: `translate(${x} ${y}) scale(1 ${stretch}) translate(${-x} ${-y})` };
}

export function GradientDrawing(props: GradientDrawingProps) {
  const { id, center, stops } = props;
  return (
    <svg width="100%" height="100%" aria-hidden="true">
      <defs>
        <radialGradient id={id} cx={center[0]} cy={center[1]} {...ellipse(props)}>
          {stops.map((stop, index) => (
            <stop key={index} {...stop} />
          ))}
        </radialGradient>
      </defs>
      <rect x="0" y="0" width="100%" height="100%" fill={`url(#${id})`} />
    </svg>
  );
}
