import Svg, { Rect } from 'react-native-svg';

const BLOCKS = [
  [0, 0, 38],
  [42, 0, 24],
  [0, 28, 24],
  [28, 28, 38],
  [0, 56, 38],
  [42, 56, 24],
] as const;

/** The texture of a status: a few courses of bricks. */
export const SvgZelkTier = () => (
  <Svg width={66} height={80} viewBox="0 0 66 80" aria-hidden>
    {BLOCKS.map(([x, y, width]) => (
      <Rect key={`${x} ${y}`} x={x} y={y} width={width} height={24} rx={3} fill="#FFFFFF" fillOpacity={0.16} />
    ))}
  </Svg>
);
