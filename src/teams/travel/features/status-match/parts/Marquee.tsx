import { CoreImage } from '@kit/images/CoreImage';
import { EndlessView, endlessFrames, endlessPace } from '@kit/motion/endless-motion';
import { useReducedMotion } from '@kit/motion/reduced-motion';
import { useIsFocused } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** Enough copies that a short row still covers the page. */
const COPIES = [0, 1, 2, 3];

const slide = endlessFrames({
  '0%': { transform: [{ translateX: '0%' }] },
  '100%': { transform: [{ translateX: `${-100 / COPIES.length}%` }] },
});

/** A decorative row that scrolls by its own width every `duration` milliseconds. */
export function Marquee({ duration, children }: { duration: number; children: ReactNode }) {
  const isFocused = useIsFocused();
  const isMoving = !useReducedMotion() && isFocused;
  return (
    <View aria-hidden style={styles.viewport}>
      <EndlessView style={[styles.row, isMoving && [slide, endlessPace({ duration, timing: 'linear' })]]}>
        {COPIES.map((copy) => (
          <View key={copy} style={styles.row}>
            {children}
          </View>
        ))}
      </EndlessView>
    </View>
  );
}

export const StatusMatchTransferPartnersCarousel = ({ logos }: { logos: { id: string; url: string }[] }) => (
  <Marquee duration={30_000}>
    {logos.map(({ id, url }) => (
      <CoreImage key={id} source={{ uri: url }} useDynamicSizing={false} resizeMode="contain" style={styles.logo} />
    ))}
  </Marquee>
);

const styles = StyleSheet.create({
  viewport: { flexDirection: 'row', overflow: 'hidden' },
  row: { flexDirection: 'row', flexShrink: 0 },
  logo: { width: 75, height: 50, marginRight: 40, borderRadius: 8 },
});
