import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** The back of a phone with a card against it. */
export function CardTapPlacementBackground({ children }: { children?: ReactNode }) {
  return (
    <View aria-hidden style={styles.place}>
      <Box
        bg="element/background/container"
        borderColor="element/foreground/contour/outline-alternate"
        borderWidth="stroke-sm"
        style={styles.phone}
      />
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
  place: { width: 232, height: 240, alignItems: 'center' },
  phone: { width: 136, height: 240, borderRadius: 28 },
  card: { position: 'absolute', top: 36, width: 208, height: 132, borderRadius: 16 },
});
