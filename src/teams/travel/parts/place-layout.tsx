import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { useHasLargerText } from '@kit/typography/larger-text';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface AmenitiesProps {
  /** Two amenities side by side. */
  compact?: boolean;
  children: ReactNode;
}

export const Container = ({ compact, children }: AmenitiesProps) => (
  <View style={compact ? styles.compactContainer : styles.container}>{children}</View>
);

export function AmenityContainer({ compact, children }: AmenitiesProps) {
  const hasLargerText = useHasLargerText();
  return (
    <View style={[styles.amenity, compact && (hasLargerText ? styles.line : styles.compactAmenity)]}>{children}</View>
  );
}

/** Holds the screen's main action. */
export const Footer = ({ children }: { children: ReactNode }) => (
  <Box
    bg="element/background/surface"
    borderColor="element/foreground/contour/divider"
    style={[styles.footer, { paddingBottom: Math.max(useZelkSafeInsets().bottom, 12) }]}
  >
    {children}
  </Box>
);

const MARGIN = LAYOUT.body['margin-standard'];

const styles = StyleSheet.create({
  container: { gap: 16 },
  compactContainer: { flexDirection: 'row', flexWrap: 'wrap', width: '100%', columnGap: 16, rowGap: 14 },
  amenity: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  line: { width: '100%' },
  compactAmenity: { minWidth: '45%', maxWidth: '45%' },
  footer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 16,
    rowGap: 8,
    paddingTop: 12,
    paddingHorizontal: MARGIN,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
