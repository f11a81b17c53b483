import { StyleSheet, View } from 'react-native';
import { Body } from '../../typography/families';

/** Says next to a main button why it is off. Renders nothing without a reason. */
export function OffReason({ id, children: reason }: { id: string; children?: string }) {
  if (!reason) return null;
  return (
    <View id={id} aria-live="polite">
      <Body.Sm color="element/foreground/content/on-surface-alternate" style={styles.text}>
        {reason}
      </Body.Sm>
    </View>
  );
}

const styles = StyleSheet.create({ text: { textAlign: 'center' } });
