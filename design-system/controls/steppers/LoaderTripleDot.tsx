import { StyleSheet, View, type ViewStyle } from 'react-native';
import { applyOpacity } from '../../chrome/chrome-rules';
import { EndlessView, endlessFrames, endlessPace } from '../../motion/endless-motion';
import { useReducedMotion } from '../../motion/reduced-motion';
import type { ColorToken } from '../../theme/color-tokens';
import { useZelkTheme } from '../../theme/ThemeProvider';

export type LoaderSize = 'XS' | 'small' | 'medium' | 'large';

export interface LoaderTripleDotProps {
  color?: ColorToken;
  size?: LoaderSize;
  opacity?: number;
}

const DOT_SCALE: Record<LoaderSize, number> = { XS: 1.5, small: 2.2, medium: 3, large: 4 };

export const getDotSize = (size: LoaderSize) => DOT_SCALE[size];

/** At scale 1, in points. */
const DOT = 1.75;
const GAP = 1.25;
const CYCLE = 1200;

const breathe = endlessFrames({
  '0%': { opacity: 0.25 },
  '30%': { opacity: 1 },
  '60%': { opacity: 0.25 },
  '100%': { opacity: 0.25 },
});

const breathing = (delay: number) => [breathe, endlessPace({ duration: CYCLE, delay, timing: 'ease-in-out' })];

const moving = { left: breathing(0), center: breathing(CYCLE / 6), right: breathing(CYCLE / 3) };

/** Three dots that light up in turn. It lets touches through to what lies below. */
export function LoaderTripleDot({
  color = 'action/foreground/content/secondary',
  size = 'small',
  opacity = 1,
}: LoaderTripleDotProps) {
  const { newTheme } = useZelkTheme();
  const still = useReducedMotion();
  const scale = getDotSize(size);
  const dot: ViewStyle = {
    width: DOT * scale,
    height: DOT * scale,
    borderRadius: DOT * scale,
    backgroundColor: applyOpacity(newTheme.color[color], opacity),
  };

  return (
    <View style={[styles.loader, { gap: GAP * scale }]} role="progressbar" aria-label="Loading">
      {(['left', 'center', 'right'] as const).map((layer) => (
        <EndlessView key={layer} style={[dot, still ? undefined : moving[layer]]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  loader: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 24,
    minHeight: 16,
    pointerEvents: 'none',
  },
});
