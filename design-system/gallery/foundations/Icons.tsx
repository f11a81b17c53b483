import { View } from 'react-native';
import { drawings as bold } from '../../icons/drawings/bold';
import { drawings as fill } from '../../icons/drawings/fill';
import { drawings as first } from '../../icons/drawings/first';
import { drawings as regular } from '../../icons/drawings/regular';
import { Icon } from '../../icons/Icon';
import { createThemedStyleSheet, useThemedStyles } from '../../styles/themed-style-sheet';
import { Label } from '../../typography/families';
import { Specimen } from '../frame/Specimen';

const weights = ['regular', 'bold', 'fill'] as const;
const tokens = Object.keys({ ...first, ...regular, ...bold, ...fill });
const names = [...new Set(tokens.map((token) => token.replace(/-(regular|bold|fill)$/, '')))].sort();

export default function Icons() {
  const styles = useThemedStyles(sheet);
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
