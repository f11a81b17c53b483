/*
 * Divides a bar among the counts in proportion and lists the same counts in a legend. Shares
 * without a count are left out of both, and without any counts nothing is rendered. `ChartArea`
 * gives the width and reads the counts aloud.
 */
import type { ColorToken } from '@kit/theme/color-tokens';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { Rect } from 'react-native-svg';
import { ChartArea } from './ChartArea';

export interface Share {
  /**
   * Also the React key, so it must be unique within one bar.
   */
  label: string;
  count: number;
  color: ColorToken;
}

const HEIGHT = 12;
const GAP = 2;

/** Parts of a whole, side by side, with their counts beneath. */
export function SharesBar({ shares }: { shares: Share[] }) {
  const { color } = useZelkTheme().newTheme;
  // An empty share would still take the minimum width of 2 and a place in the legend.
  const present = shares.filter(({ count }) => count > 0);
  const total = present.reduce((sum, { count }) => sum + count, 0);
  // Also keeps the division by `total` below from dividing by zero.
  if (total === 0) return null;
  // The legend is hidden from screen readers because the chart's summary already says the same.
  return (
    <View style={styles.place}>
      <ChartArea
        summary={present.map(({ label, count }) => `${label} ${count}`).join(', ')}
        height={HEIGHT}
        draw={(width) => {
          // Starts again at the left with each drawing. Counts of 3 and 1 over a width of 200 get
          // 150 and 50: the bars start at 0 and 150 and are 148 and 48 wide, each giving up `GAP`
          // at its end.
          let start = 0;
          return present.map(({ label, count, color: token }) => {
            const length = (count / total) * width;
            const x = start;
            start += length;
            return (
              <Rect key={label} x={x} width={Math.max(2, length - GAP)} height={HEIGHT} rx={3} fill={color[token]} />
            );
          });
        }}
      />
      <View style={styles.legend} aria-hidden>
        {present.map(({ label, count, color: token }) => (
          <View key={label} style={styles.entry}>
            <View style={[styles.dot, { backgroundColor: color[token] }]} />
            <Body.Xs>{`${label} ${count}`}</Body.Xs>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { gap: 8 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 4 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
