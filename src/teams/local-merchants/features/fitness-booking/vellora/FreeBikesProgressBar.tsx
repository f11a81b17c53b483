import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { StyleSheet, View } from 'react-native';

interface Props {
  /** Free member-day spots left. */
  remaining: number;
  /** Free member-day spots offered. */
  available: number;
  /** The bar stands on a background of its own. */
  hasBackground?: boolean;
}

/** Shrinks as the free spots go. The text beside it says how many are left. */
export function FreeBikesProgressBar({ remaining, available, hasBackground = false }: Props) {
  const { backgroundSecondary, backgroundTertiary, velloraAccent } = useZelkTheme();
  const share = available > 0 ? remaining / available : 0;
  return (
    <View style={[styles.bar, { backgroundColor: hasBackground ? backgroundTertiary : backgroundSecondary }]}>
      <View
        testID="free-spots"
        style={[styles.progress, { width: `${share * 100}%`, backgroundColor: velloraAccent }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { width: '100%', maxWidth: 190, height: 4, borderRadius: 4, marginBottom: 4, overflow: 'hidden' },
  progress: { height: 4, borderRadius: 4 },
});
