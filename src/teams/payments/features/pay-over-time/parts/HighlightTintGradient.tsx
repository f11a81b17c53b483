import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

/** A little light from above, over the tile of a logo. */
export function HighlightTintGradient() {
  const { color } = useZelkTheme().newTheme;
  return (
    <LinearGradient
      pointerEvents="none"
      colors={[
        color['visual/background/scrim/scrim-white-alpha/scrim-white-200'],
        color['visual/background/scrim/scrim-black-alpha/scrim-black-25'],
      ]}
      style={StyleSheet.absoluteFill}
    />
  );
}
