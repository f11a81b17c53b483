import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { useId } from 'react';
import Svg, { Circle, Defs, G, LinearGradient, Rect, Stop, type SvgProps } from 'react-native-svg';

/** The back of a phone with its camera. Its lower edge fades into `fadeColor`. */
export function SvgDeviceMobileCamera({ fadeColor = '#101111', ...props }: SvgProps & { fadeColor?: string }) {
  const id = `phone-fade${useId()}`;
  const { color } = useZelkTheme().newTheme;
  const outline = color['element/foreground/contour/outline-alternate'];
  return (
    <Svg width={257} height={227} viewBox="0 0 257 227" {...props}>
      <Defs>
        <LinearGradient id={id} x1={0} x2={0} y1={198.592} y2={226.287} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={fadeColor} stopOpacity={0} />
          <Stop offset={1} stopColor={fadeColor} />
        </LinearGradient>
      </Defs>
      <G stroke={outline} fill={color['element/background/container']}>
        <Rect x={56} y={1} width={145} height={270} rx={28} />
        <Rect x={66} y={11} width={38} height={38} rx={12} fill={color['element/background/surface']} />
      </G>
      <G fill={color['element/foreground/content/on-surface-alternate']}>
        <Circle cx={78} cy={22} r={6} />
        <Circle cx={78} cy={38} r={6} />
        <Circle cx={93} cy={30} r={6} />
      </G>
      <Rect y={198} width={257} height={29} fill={`url(#${id})`} />
    </Svg>
  );
}
