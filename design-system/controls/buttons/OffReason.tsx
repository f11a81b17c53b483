import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { liveRegion } from '../../toasts/live-region';
import { Announcement } from '../../typography/Announcement';
import { Body } from '../../typography/families';
import { useHasLargerText } from '../../typography/larger-text';
import { MOST_GROWTH } from './vocabulary';

/** Keeps the button where it is. With larger text, the room would push it out of sight instead. */
const FormerRoom = ({ height }: { height: number }) => (useHasLargerText() ? null : <View style={{ height }} />);

/** Says next to a main button why it is off. Its room stays afterwards, so that the button doesn't move under the finger. */
export function OffReason({ id, children: reason }: { id: string; children?: string }) {
  const [height, setHeight] = useState(0);
  if (!reason) return height > 0 ? <FormerRoom height={height} /> : null;
  return (
    <View {...liveRegion} id={id} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      {/* Not the first one: it would interrupt what a new step says. The button tells it as well. */}
      <Announcement>{reason}</Announcement>
      <Body.Sm
        color="element/foreground/content/on-surface-alternate"
        maxFontSizeMultiplier={MOST_GROWTH}
        style={styles.text}
      >
        {reason}
      </Body.Sm>
    </View>
  );
}

const styles = StyleSheet.create({ text: { textAlign: 'center' } });
