import { useDrawing } from '@kit/icons/drawings';
import type { IconToken } from '@kit/icons/icon-token';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';

export interface GradientIconProps {
  token: IconToken;
  size: number;
}

/** An icon of the kit with a gradient fill, from gold to the context's color. */
export function GradientIcon({ token, size }: GradientIconProps) {
  const { color } = useZelkTheme().newTheme;
  return (
    <Svg width={size} height={size} viewBox="0 0 256 256" accessible={false}>
      <Defs>
        <LinearGradient id="fill" x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={color['visual/accent/accent-secondary']} />
          <Stop offset="1" stopColor={color['action/foreground/content/context']} />
        </LinearGradient>
      </Defs>
      <Path d={useDrawing(token)} fill="url(#fill)" />
    </Svg>
  );
}
