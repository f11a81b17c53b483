import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { MaterialBlurView } from './MaterialBlurView';

export type ChromeOverlayVariant = 'darken' | 'vibrancy';
export type ChromeOverlayFrost = 'none' | 'ultra-light' | 'light' | 'medium';

export interface ChromeOverlayProps {
  variant?: ChromeOverlayVariant;
  frost?: ChromeOverlayFrost;
  style?: StyleProp<ViewStyle>;
}

const blurOfFrost: Record<ChromeOverlayFrost, number> = { none: 0, 'ultra-light': 2, light: 6, medium: 14 };

/** A dark page needs a darker veil for the sheet above it to stand out. */
const veils: Record<ChromeOverlayVariant, Record<'light' | 'dark', ColorToken>> = {
  darken: {
    light: 'visual/background/scrim/scrim-black-alpha/scrim-black-400',
    dark: 'visual/background/scrim/scrim-black-alpha/scrim-black-500',
  },
  vibrancy: {
    light: 'visual/background/scrim/scrim-black-alpha/scrim-black-300',
    dark: 'visual/background/scrim/scrim-black-alpha/scrim-black-500',
  },
};

/** What a sheet lays over the screen behind it. */
export function ChromeOverlay({ variant = 'darken', frost = 'none', style }: ChromeOverlayProps) {
  const { type, newTheme } = useZelkTheme();
  const blurAmount = blurOfFrost[frost];
  return (
    <View style={[StyleSheet.absoluteFill, style]}>
      {blurAmount > 0 && <MaterialBlurView blurType="dark" blurAmount={blurAmount} />}
      <View style={[StyleSheet.absoluteFill, { backgroundColor: newTheme.color[veils[variant][type]] }]} />
    </View>
  );
}
