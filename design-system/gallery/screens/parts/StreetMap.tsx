/*
 * Paints an invented street map across the top of its parent and lays named pins over it. The
 * ground, patches and streets are one SVG, while the pins are ordinary views above it, so their
 * text and shadows do not scale with the drawing. Each pin is wrapped in a theme of its own
 * context, which is how one Pin component serves different kinds of place.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';
import { Icon } from '../../../icons/Icon';
import type { IconToken } from '../../../icons/icon-token';
import { Shadow } from '../../../shadows/Shadow';
import { Box } from '../../../styles/Box';
import type { ColorContext } from '../../../theme/options';
import { ThemeProvider, useZelkTheme } from '../../../theme/ThemeProvider';
import { Label } from '../../../typography/families';

/**
 * Each street starts and ends outside the 390 by 400 view box, so no stroke end shows. With
 * `slice` the drawing grows until it covers the map: at 390 wide the height decides, 420 / 400 =
 * 1.05.
 */
const wide = 'M-20 118L410 58M-20 262L410 212M96 -20L136 420M262 -20L312 420';
const narrow = 'M-20 190L410 132M180 -20L222 420M352 -20L392 420';

/**
 * `left` is a share of the map's width and `top` a distance in points. The name is also the React
 * key, so it has to be unique.
 */
const pins: { name: string; icon: IconToken; context: ColorContext; left: `${number}%`; top: number }[] = [
  { name: 'Osteria Lina', icon: 'fork-knife-fill', context: 'dining', left: '24%', top: 150 },
  { name: 'Form Pilates', icon: 'barbell-fill', context: 'fitness', left: '66%', top: 116 },
  { name: 'Pharmacy', icon: 'first-aid-fill', context: 'pharmacy', left: '84%', top: 214 },
];

/**
 * Takes no context of its own; the surrounding ThemeProvider decides it.
 */
function Pin({ name, icon }: { name: string; icon: IconToken }) {
  return (
    <View style={styles.pin}>
      <Shadow token="soft" mode="mediumBottom" borderRadius="radius-max">
        <Box
          bg="visual/fixed/context/context-fixed-muted"
          radius="radius-max"
          alignItems="center"
          justifyContent="center"
          style={styles.head}
        >
          <Icon token={icon} size="content-xs-h" color="visual/fixed/neutral/neutral-fixed-white" />
        </Box>
      </Shadow>
      <Label.Xs weight="emphasis" maxFontSizeMultiplier={1.4}>
        {name}
      </Label.Xs>
    </View>
  );
}

/** Streets around the home, in the page's own tones. */
export function StreetMap() {
  const { type, newTheme } = useZelkTheme();
  const { color } = newTheme;
  const isDark = type === 'dark';
  const street = color[isDark ? 'element/background/section' : 'element/background/surface'];
  const ground = color[isDark ? 'element/background/container' : 'element/background/container'];
  return (
    <View style={styles.map}>
      <Svg width="100%" height="100%" viewBox="0 0 390 400" preserveAspectRatio="xMidYMin slice">
        <Rect x={-20} y={-20} width={430} height={440} fill={ground} />
        <Path d="M150 84L206 76L212 130L156 138Z" fill={isDark ? '#1F4A3C' : '#BFD9CB'} />
        <Path d="M-20 360L410 292L410 420L-20 420Z" fill={isDark ? '#24385C' : '#C6D4EC'} />
        <Path d={wide} stroke={street} strokeWidth={15} fill="none" />
        <Path d={narrow} stroke={street} strokeWidth={6} fill="none" />
      </Svg>
      {pins.map(({ context, left, top, ...pin }) => (
        <View key={pin.name} style={[styles.place, { left, top }]}>
          <ThemeProvider colorOptions={{ context }}>
            <Pin {...pin} />
          </ThemeProvider>
        </View>
      ))}
    </View>
  );
}

/**
 * `place` has no width and centres a 120 wide pin that overflows it evenly, so `left` marks the
 * pin's middle. On a 390 wide map, 24% is 93.6 and the pin spans 33.6 to 153.6.
 */
const styles = StyleSheet.create({
  map: { position: 'absolute', top: 0, left: 0, right: 0, height: 420 },
  place: { position: 'absolute', width: 0, alignItems: 'center', overflow: 'visible' },
  pin: { width: 120, alignItems: 'center', gap: 3 },
  head: { width: 36, height: 36, borderWidth: 2.5, borderColor: '#FFFFFF' },
});
