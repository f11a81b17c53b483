/*
 * Lays out a label and its value at opposite ends of a line.
 */
import { Secondary } from '@kit/screen/text';
import { Body } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

/** A name and its number on one line. */
export function Figure({ name, value }: { name: string; value: string | number }) {
  return (
    <View style={styles.line}>
      <Secondary.Sm style={styles.name}>{name}</Secondary.Sm>
      <Body.Sm tabular>{String(value)}</Body.Sm>
    </View>
  );
}

/**
 * A long name gives way and wraps, while the number keeps its full width.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  name: { flexShrink: 1 },
});
