/*
 * Draws one bar for each duration, scaled so that the longest fits, and colors those above the
 * limit differently. The dashed limit line appears only when it is near enough to the data;
 * otherwise the legend gives the limit in words. `ChartArea` supplies the width, from which the
 * bar width follows.
 */
import { Secondary } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { StyleSheet, View } from 'react-native';
import { Line, Rect } from 'react-native-svg';
import { ChartArea } from './ChartArea';

interface Props {
  /** Milliseconds, oldest first. */
  durations: number[];
  /** Above it a bar is red. */
  limit: number;
  /** What the bars stand for, as in "12 tabs". */
  subject: string;
}

const HEIGHT = 120;
const GAP = 4;
/**
 * Keeps a few bars from stretching across the whole chart; they stay at the left.
 */
const WIDEST = 28;

/** One bar each, with a line where slow begins. */
export function DurationChart({ durations, limit, subject }: Props) {
  const { color } = useZelkTheme().newTheme;
  // The 0 covers an empty list, for which `Math.max` would give -Infinity.
  const longest = Math.max(...durations, 0);
  // Far from the limit the line would press the bars flat.
  const showsLimit = limit < longest * 3;
  // Leaves a tenth free at the top and never gets to zero. With a limit of 1000, a longest bar of
  // 400 shows the line and gives 1100; a longest bar of 300 hides it and gives 330.
  const top = Math.max(longest, showsLimit ? limit : 0, 1) * 1.1;
  // At least 2 high, so that a duration of 0 can still be seen.
  const heightOf = (duration: number) => Math.max(2, (duration / top) * HEIGHT);
  // A duration equal to the limit isn't slow, the same test as for the bar color.
  const slow = durations.filter((duration) => duration > limit).length;

  return (
    <View style={styles.place}>
      <ChartArea
        summary={`${subject}: the longest took ${longest} ms, ${slow} took more than ${limit} ms`}
        height={HEIGHT}
        draw={(width) => {
          // The last bar needs no gap after it, hence the added `GAP`. Ten bars in a width of 296
          // get steps of 30 and are 26 wide, so the last ends at 270 + 26 = 296.
          const step = Math.min(WIDEST + GAP, (width + GAP) / durations.length);
          return (
            <>
              {durations.map((duration, place) => (
                <Rect
                  key={place}
                  x={place * step}
                  y={HEIGHT - heightOf(duration)}
                  width={Math.max(1, step - GAP)}
                  height={heightOf(duration)}
                  rx={3}
                  fill={color[duration > limit ? 'visual/accent/accent-error' : 'visual/accent/accent-primary']}
                />
              ))}
              {showsLimit && (
                <Line
                  x1={0}
                  x2={width}
                  y1={HEIGHT - heightOf(limit)}
                  y2={HEIGHT - heightOf(limit)}
                  stroke={color['element/foreground/content/on-surface-alternate']}
                  strokeDasharray={[4, 4]}
                />
              )}
            </>
          );
        }}
      />
      <View style={styles.legend}>
        <Secondary.Xs>{`Longest ${longest} ms`}</Secondary.Xs>
        <Secondary.Xs>{showsLimit ? `Dashed: ${limit} ms` : `Slow from ${limit} ms`}</Secondary.Xs>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { gap: 6 },
  legend: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
});
