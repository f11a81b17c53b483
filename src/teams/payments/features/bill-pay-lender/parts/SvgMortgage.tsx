import { useZelkTheme } from '@kit/theme/ThemeProvider';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

/** A house with a coin. */
export function SvgMortgage() {
  const { color } = useZelkTheme().newTheme;
  const ink = color['element/foreground/content/on-surface'];
  const surface = color['element/background/surface'];
  const line = { stroke: ink, strokeWidth: 2.5, strokeLinejoin: 'round', strokeLinecap: 'round' } as const;
  return (
    <Svg aria-hidden width={160} height={112} viewBox="0 0 160 112">
      <Circle cx={80} cy={58} r={54} fill={color['element/background/container']} />
      <Path d="M44 54v42h64V54L76 28z" fill={surface} {...line} />
      <Path d="M36 60l40-32 40 32M24 96h112" fill="none" {...line} />
      <Rect x={56} y={70} width={16} height={26} rx={2} fill={ink} />
      <Rect x={81} y={60} width={14} height={14} rx={2} fill="none" {...line} />
      <Circle cx={116} cy={80} r={16} fill={color['validation/background/success-container']} {...line} />
      <Path d="M121 74h-7a3 3 0 000 6h4a3 3 0 010 6h-7M116 71v3M116 86v3" fill="none" {...line} strokeWidth={2} />
    </Svg>
  );
}
