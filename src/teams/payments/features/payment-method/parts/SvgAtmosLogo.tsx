import Svg, { Circle, Rect, type SvgProps } from 'react-native-svg';

/** Bands of air over the horizon, drawn in a square of 512. */
const BANDS = [
  { radius: 280, color: '#0066A1' },
  { radius: 370, color: '#5CB8E0' },
  { radius: 460, color: '#FFFFFF' },
];

export function SvgAtmosLogo(props: SvgProps) {
  return (
    <Svg width={24} height={24} viewBox="0 0 512 512" fill="none" {...props}>
      <Rect width={512} height={512} fill="#0A2240" />
      {BANDS.map(({ radius, color }) => (
        <Circle key={radius} cx={60} cy={560} r={radius} stroke={color} strokeWidth={60} />
      ))}
    </Svg>
  );
}
