import { View } from 'react-native';
import { createThemedStyleSheet, useThemedStyles } from '../../styles/themed-style-sheet';
import type { ColorToken } from '../../theme/color-tokens';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Label } from '../../typography/families';
import { Specimen } from '../frame/Specimen';

const groupOf = (token: ColorToken) => token.split('/').slice(0, 2).join('/');

export default function Colors() {
  const { color } = useZelkTheme().newTheme;
  const styles = useThemedStyles(sheet);
  const tokens = Object.keys(color) as ColorToken[];
  return [...new Set(tokens.map(groupOf))].map((group) => (
    <Specimen key={group} title={group} isRow>
      {tokens
        .filter((token) => groupOf(token) === group)
        .map((token) => (
          <View key={token} style={styles.swatch}>
            <View style={[styles.color, { backgroundColor: color[token] }]} />
            <Label.Xs numberOfLines={2}>{token.split('/').at(-1)}</Label.Xs>
            <Label.Xs color="element/foreground/content/on-surface-alternate">{color[token]}</Label.Xs>
          </View>
        ))}
    </Specimen>
  ));
}

const sheet = createThemedStyleSheet({
  swatch: { width: 104, gap: 'between-3xs' },
  color: {
    height: 48,
    borderRadius: 'xs',
    borderWidth: 'stroke:stroke-sm',
    borderColor: 'theme:element/foreground/contour/divider',
  },
});
