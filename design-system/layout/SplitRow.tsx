import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useWordsWidth } from '../typography/larger-text';

interface Props {
  /** Keeps its width: an amount, a badge, a control. */
  end: ReactNode;
  /** What an icon beside the words takes of their width. */
  edges?: number;
  /** Nothing in it takes a press, and a phone's reader says it as one. */
  isOneStop?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Words, and what stands at the end of their line. Where large text leaves them no room beside it, it goes below. */
export const SplitRow = ({ end, edges, isOneStop, style, children }: Props) => (
  <View accessible={isOneStop} style={[styles.row, style]}>
    <View style={[styles.words, { minWidth: useWordsWidth(edges) }]}>{children}</View>
    {end && <View style={styles.end}>{end}</View>}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 16,
  },
  words: { flex: 1 },
  end: { maxWidth: '100%' },
});
