import { Body } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

/** A name and its number on one line. */
export function Figure({ name, value }: { name: string; value: string | number }) {
  return (
    <View style={styles.line}>
      <Body.Sm color="element/foreground/content/on-surface-alternate" style={styles.name}>
        {name}
      </Body.Sm>
      <Body.Sm tabular>{String(value)}</Body.Sm>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  name: { flexShrink: 1 },
});
