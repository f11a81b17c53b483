import type { ReactNode } from 'react';
import { View } from 'react-native';
import { createThemedStyleSheet, useThemedStyles } from '../../styles/themed-style-sheet';
import { Label } from '../../typography/families';

interface SpecimenProps {
  title: string;
  /** Side by side, wrapping; otherwise one under the other. */
  isRow?: boolean;
  children: ReactNode;
}

/** A titled group of examples on a page of the gallery. */
export function Specimen({ title, isRow, children }: SpecimenProps) {
  const styles = useThemedStyles(sheet);
  return (
    <View style={styles.group}>
      <Label.Sm color="element/foreground/content/on-surface-alternate">{title}</Label.Sm>
      <View style={isRow ? styles.row : styles.column}>{children}</View>
    </View>
  );
}

const sheet = createThemedStyleSheet({
  group: { gap: 'between-sm', marginTop: 'between-lg' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 'between-md' },
  column: { gap: 'between-md' },
});
