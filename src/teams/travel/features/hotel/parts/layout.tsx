import { ChipSelection } from '@kit/controls/chips/ChipSelection';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { LAYOUT } from '@kit/tokens/sizes';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

interface AmenitiesProps {
  /** Two amenities side by side. */
  compact?: boolean;
  children: ReactNode;
}

export const Container = ({ compact, children }: AmenitiesProps) => (
  <View style={compact ? styles.compactContainer : styles.container}>{children}</View>
);

export const AmenityContainer = ({ compact, children }: AmenitiesProps) => (
  <View style={[styles.amenity, compact && styles.compactAmenity]}>{children}</View>
);

export interface RoomSize {
  id?: string;
  name: string;
}

interface RoomSizeSelectorProps {
  options?: readonly RoomSize[];
  /** Only for the start. */
  defaultValue?: string;
  onChange?: (id?: string) => void;
}

export function RoomSizeSelector({ options = [], defaultValue, onChange }: RoomSizeSelectorProps) {
  const [selected, setSelected] = useState(defaultValue ?? options[0]?.id);
  if (options.length === 0) return null;
  return (
    <HorizontalScroller style={styles.sizes} contentContainerStyle={styles.sizeChips}>
      {options.map(({ id, name }) => (
        <ChipSelection
          key={id ?? '__ALL__'}
          size="small"
          content={name}
          isSelected={id === selected}
          onPress={() => {
            setSelected(id);
            onChange?.(id);
          }}
        />
      ))}
    </HorizontalScroller>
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
  compactAmenity: { minWidth: '45%', maxWidth: '45%' },
  sizes: { marginHorizontal: -MARGIN },
  sizeChips: { alignItems: 'flex-start', gap: 8, paddingHorizontal: MARGIN },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    paddingTop: 12,
    paddingHorizontal: MARGIN,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
