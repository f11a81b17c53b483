/*
 * Draws a score out of 100 as a colored arc over a full background ring, with the number in the
 * middle. The arc is a circle whose dash is as long as the score's share of the circumference.
 */
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Display } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

const SIZE = 120;
const STROKE = 10;
/**
 * The stroke lies half on each side of the radius: 55 + 5 = 60, which just fits in `SIZE`.
 */
const RADIUS = (SIZE - STROKE) / 2;
const ROUND = 2 * Math.PI * RADIUS;

/**
 * Each limit belongs to the better color: 80 is success, 79 and 50 are warning, 49 is error.
 */
function scoreColor(score: number) {
  if (score >= 80) return 'visual/accent/accent-success';
  return score >= 50 ? 'visual/accent/accent-warning' : 'visual/accent/accent-error';
}

/** How much of a whole round the score fills. */
export function ScoreRing({ score }: { score: number }) {
  const { color } = useZelkTheme().newTheme;
  // Both circles share this shape so that they overlap exactly. A dash begins at three o'clock, so
  // the arc is turned back by 90 degrees to begin at the top.
  const ring = { cx: SIZE / 2, cy: SIZE / 2, r: RADIUS, strokeWidth: STROKE, fill: 'none' };
  return (
    <View role="img" aria-label={`Score ${score} of 100`} style={styles.place}>
      <Svg width={SIZE} height={SIZE} style={StyleSheet.absoluteFill}>
        <Circle {...ring} stroke={color['element/background/container']} />
        <Circle
          {...ring}
          stroke={color[scoreColor(score)]}
          strokeLinecap="round"
          strokeDasharray={[(ROUND * score) / 100, ROUND]}
          transform={`rotate(-90 ${SIZE / 2} ${SIZE / 2})`}
        />
      </Svg>
      <Display.Sm tabular isHeading={false} aria-hidden>
        {String(score)}
      </Display.Sm>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
});
