import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

function useInks() {
  const { color } = useZelkTheme().newTheme;
  return {
    ink: color['element/foreground/content/on-surface'],
    accent: color['visual/accent/accent-primary'],
    paper: color['element/background/surface'],
    tile: color['element/background/container-high'],
  };
}

/** An apartment building. */
export function SvgRent() {
  const { ink, accent, paper, tile } = useInks();
  return (
    <Svg width={60} height={60} viewBox="0 0 60 60" aria-hidden>
      <Rect width={60} height={60} rx={8} fill={tile} />
      <Rect x={18} y={12} width={24} height={36} rx={2} fill={paper} stroke={ink} strokeWidth={2} />
      <Path d="M23 19h5m4 0h5M23 25h5m4 0h5M23 31h5m4 0h5M12 48h36" stroke={ink} strokeWidth={2} />
      <Rect x={26} y={37} width={8} height={10} fill={accent} />
    </Svg>
  );
}

/** Two houses of one association. */
export function SvgHoa() {
  const { ink, accent, paper, tile } = useInks();
  return (
    <Svg width={60} height={60} viewBox="0 0 60 60" aria-hidden>
      <Rect width={60} height={60} rx={8} fill={tile} />
      <Path
        d="M11 44V28l10-9 9 9v16zm19 0V25l10-10 9 10v19z"
        fill={paper}
        stroke={ink}
        strokeWidth={2}
        strokeLinejoin="round"
      />
      <Path d="M18 35h6v8h-6zm19 0h6v8h-6z" fill={accent} />
    </Svg>
  );
}

/** A payment site with its two account fields filled in. */
export function SvgOnlineBanking() {
  const { ink, accent, paper, tile } = useInks();
  return (
    <View aria-hidden style={{ backgroundColor: tile, borderRadius: 16, alignItems: 'center', overflow: 'hidden' }}>
      <Svg width={220} height={96} viewBox="0 0 220 96">
        <Rect x={20} y={16} width={180} height={96} rx={10} fill={paper} stroke={ink} strokeWidth={2} />
        <Path d="M20 34h180" stroke={ink} strokeWidth={2} />
        <Path d="M32 25h.1M40 25h.1M48 25h.1" stroke={ink} strokeWidth={4} strokeLinecap="round" />
        <Path d="M42 53h96M42 76h96" stroke={tile} strokeWidth={16} strokeLinecap="round" />
        <Path d="M44 53h60M44 76h80" stroke={ink} strokeWidth={4} strokeLinecap="round" strokeDasharray="0.1 8" />
        <Circle cx={172} cy={64} r={15} fill={accent} />
        <Path d="m165 64 5 5 9-10" fill="none" stroke={paper} strokeWidth={3} strokeLinecap="round" />
      </Svg>
    </View>
  );
}
