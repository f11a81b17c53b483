import { StyleSheet, Text } from 'react-native';
import { TILES_ATTRIBUTION } from './tiles';
import type { MapPadding } from './types';

export function Attribution({ padding }: { padding?: MapPadding }) {
  if (!TILES_ATTRIBUTION) return null;
  return (
    <Text style={[styles.text, { right: padding?.right ?? 0, bottom: padding?.bottom ?? 0 }]}>{TILES_ATTRIBUTION}</Text>
  );
}

const styles = StyleSheet.create({
  text: { position: 'absolute', paddingHorizontal: 4, fontSize: 10, color: '#15181F', backgroundColor: '#FFFFFFCC' },
});
