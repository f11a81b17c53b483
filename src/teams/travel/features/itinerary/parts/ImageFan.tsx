import { CoreImage } from '@kit/images/CoreImage';
import { Shadow } from '@kit/shadows/Shadow';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

const SIZE = 60;
const SLOTS = [
  { left: 0, zIndex: 1, transform: [{ rotate: '-3deg' }] },
  { left: 25, zIndex: 2 },
  { left: 50, zIndex: 3, transform: [{ rotate: '3deg' }] },
];
const WIDTHS = [0, SIZE, 85, 112];

/** Up to three pictures, spread like a hand of cards. */
export function ImageFan({ images }: { images: string[] }) {
  const shown = images.slice(0, SLOTS.length);
  return (
    <View style={[styles.fan, { width: WIDTHS[shown.length] }]} aria-hidden>
      {shown.map((uri, index) => (
        <View key={uri} style={[styles.slot, SLOTS[index]]}>
          <CoreImage source={{ uri }} style={styles.image} alt="" />
        </View>
      ))}
    </View>
  );
}

/** With "group", one soft shadow lies under all pictures. */
export const FanWrapper = ({ shadowMode, children }: { shadowMode: 'group' | 'none'; children: ReactNode }) =>
  shadowMode === 'group' ? (
    <Shadow token="soft" mode="smallBottom" borderRadius={12} style={styles.shadow}>
      {children}
    </Shadow>
  ) : (
    children
  );

const styles = StyleSheet.create({
  fan: { height: SIZE },
  slot: {
    position: 'absolute',
    top: 0,
    width: SIZE,
    height: SIZE,
    borderRadius: 12,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.1)',
  },
  image: { width: SIZE, height: SIZE, borderRadius: 12, borderWidth: 3, borderColor: '#FFFFFF' },
  shadow: { alignSelf: 'flex-start' },
});
