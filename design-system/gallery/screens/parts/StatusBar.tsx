/*
 * Draws a still phone status bar from a fixed time and three glyph paths. The glyphs take their
 * colour from the theme on each render, while the bar's size and text scale stay fixed, so the
 * user's font setting cannot stretch it. It is hidden from assistive technology.
 */
import { StyleSheet, View } from 'react-native';
import { Drawing } from '../../../icons/Drawing';
import { Row } from '../../../layout/Row';
import { useZelkTheme } from '../../../theme/ThemeProvider';
import { Label } from '../../../typography/families';

const signal = 'M24 216L216 216L216 40Z';
const wifi = 'M128 216L16 88C80 32 176 32 240 88Z';
/**
 * The second outline runs against the first, so it cuts a hole under either fill rule; the last
 * part fills that hole with the charge and adds the tip.
 */
const battery =
  'M32 64L208 64A24 24 0 0 1 232 88L232 168A24 24 0 0 1 208 192L32 192A24 24 0 0 1 8 168L8 88A24 24 0 0 1 32 64Z' +
  'M32 78A10 10 0 0 0 22 88L22 168A10 10 0 0 0 32 178L208 178A10 10 0 0 0 218 168L218 88A10 10 0 0 0 208 78Z' +
  'M40 92L200 92L200 164L40 164ZM240 108L250 108L250 148L240 148Z';

/** What a phone draws above the app; here it makes the pictures of the screens complete. */
export function StatusBar() {
  const { contentPrimary } = useZelkTheme();
  const sign = (path: string, width: number) => <Drawing layers={[{ path, color: contentPrimary }]} width={width} />;
  return (
    <View style={styles.bar} aria-hidden>
      <Label.Md maxFontSizeMultiplier={1} tabular>
        9:41
      </Label.Md>
      <Row style={styles.signs}>
        {sign(signal, 15)}
        {sign(wifi, 18)}
        {sign(battery, 24)}
      </Row>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 50,
    paddingTop: 10,
    paddingHorizontal: 28,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  signs: { gap: 5 },
});
