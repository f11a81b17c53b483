import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SvgDeviceMobileCamera } from './SvgDeviceMobileCamera';

/** The back of a phone with a card against it. */
export function CardTapPlacementBackground({ children }: { children?: ReactNode }) {
  const { color } = useZelkTheme().newTheme;
  return (
    <View aria-hidden style={styles.place}>
      <SvgDeviceMobileCamera fadeColor={color['element/background/section']} />
      <Box
        bg="element/background/surface"
        borderColor="element/foreground/contour/outline-alternate"
        borderWidth="stroke-sm"
        alignItems="center"
        justifyContent="center"
        style={styles.card}
      >
        {children}
      </Box>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center' },
  card: { position: 'absolute', top: 56, width: 208, height: 132, borderRadius: 16 },
});
