import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';

/** The card that most controls stand on in the app. */
export function Surface({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  const { color, radius } = useZelkTheme().newTheme;
  return (
    <View
      style={[
        styles.surface,
        {
          backgroundColor: color['element/background/surface'],
          borderColor: color['element/foreground/contour/outline-container'],
          borderRadius: radius['radius-lg'],
        },
        style,
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ surface: { borderWidth: 1, padding: 16, gap: 12 } });
