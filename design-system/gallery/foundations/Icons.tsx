import { use } from 'react';
import { View } from 'react-native';
import { drawings as first } from '../../icons/drawings/first';
import { sheets } from '../../icons/drawings/sheets';
import { Icon } from '../../icons/Icon';
import { createThemedStyleSheet, useThemedStyles } from '../../styles/themed-style-sheet';
import { Label } from '../../typography/families';
import { Specimen } from '../frame/Specimen';

const weights = ['regular', 'bold', 'fill'] as const;

/** Loads every sheet of drawings to know their names. */
async function readNames() {
  const loaded = await Promise.all(Object.values(sheets).map((load) => load()));
  const tokens = [first, ...loaded.map(({ readDrawings }) => readDrawings())].flatMap(Object.keys);
  return [...new Set(tokens.map((token) => token.replace(/-(regular|bold|fill)$/, '')))].sort();
}
const allNames = readNames();

export default function Icons() {
  const styles = useThemedStyles(sheet);
  const names = use(allNames);
  return (
    <Specimen title={`${names.length} glyphs in regular, bold and fill`} isRow>
      {names.map((name) => (
        <View key={name} style={styles.glyph}>
          <View style={styles.weights}>
            {weights.map((weight) => (
              <Icon key={weight} token={`${name}-${weight}`} size="content-md" />
            ))}
          </View>
          <Label.Xs numberOfLines={1}>{name}</Label.Xs>
        </View>
      ))}
    </Specimen>
  );
}

const sheet = createThemedStyleSheet({
  glyph: { width: 104, gap: 'between-2xs', paddingVertical: 'sm' },
  weights: { flexDirection: 'row', gap: 'between-2xs' },
});
