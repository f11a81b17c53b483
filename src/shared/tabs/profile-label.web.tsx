import type { ButtonProfileProps } from '@kit/controls/buttons/ButtonProfile';
import { StyleSheet, Text } from 'react-native';

/**
 * Shows a short text and says a longer one. In a browser the spoken text stands in the button itself: a label that
 * leaves out what can be read there would lock out those who press buttons by saying their text.
 */
export function labelled(shown: string | undefined, spoken: string): Partial<ButtonProfileProps> {
  if (!shown) return { accessibilityLabel: spoken };
  const both = (
    <>
      <Text aria-hidden>{shown}</Text>
      <Text style={styles.spoken}>{spoken}</Text>
    </>
  );
  return { content: both as unknown as string };
}

const styles = StyleSheet.create({
  spoken: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
});
