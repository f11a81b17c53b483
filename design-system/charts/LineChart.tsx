/*
 * Draws one or two series as smooth curves over shared periods, with value axes at the sides,
 * period labels below and a legend when there are two. Curves and period labels wait until
 * `onLayout` has reported the plot's width. From then on `xAt` and `yAt` place everything inside
 * the plot, so dots, grid lines and labels line up. Each series is scaled by its own ticks, and
 * `ticksOf` serves both the curve and its axis, which keeps the two in agreement. The entrance
 * animation only uncovers curves that are already complete.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import Svg, { Circle, G, Line, Path } from 'react-native-svg';
import { AnimatedCurve, createAnimation } from '../motion/animation-curves';
import type { ColorToken } from '../theme/color-tokens';
import { useZelkTheme } from '../theme/ThemeProvider';
import { Label } from '../typography/families';
import { axisTicks, type Point, smoothArea, smoothLine } from './geometry';

/**
 * Used for either series. The grid follows the first one's ticks, so labels at the right meet its
 * lines only if both have equally many.
 */
const TICK_INTERVALS = 4;
const LABEL_HEIGHT = 16;
const LABEL_WIDTH = 44;
const DRAW_IN_MS = 700;

export interface LineSeries {
  /**
   * Also the React key and the legend's text, so two series need different names.
   */
  name: string;
  /** One for each label. */
  values: number[];
  color: ColorToken;
  /**
   * Writes the axis labels and, without `formatSpoken`, the values in the summary too.
   */
  format?: (value: number) => string;
  /** For the spoken summary, where the axis rounds. Default: `format`. */
  formatSpoken?: (value: number) => string;
  /** Default true. False fits the axis to the data, as a credit score needs. */
  startsAtZero?: boolean;
  /** Evenly spaced values of the axis, lowest first. Default: five round ones. */
  ticks?: number[];
}

export interface LineChartProps {
  /** The periods, evenly spaced in this order. */
  labels: string[];
  /** Each has a scale of its own: the first at the left, the second at the right. */
  series: [LineSeries] | [LineSeries, LineSeries];
  accessibilityLabel: string;
  /** Which periods are labeled. Default: as many as fit. */
  isLabeled?: (index: number) => boolean;
  /**
   * Of the plot alone; the period labels and the legend add to it.
   */
  height?: number;
  testID?: string;
}

const formatNumber = (value: number) => value.toLocaleString('en-US');

function ticksOf({ values, startsAtZero = true, ticks }: LineSeries) {
  if (ticks) return ticks;
  // Zero joins the data rather than replacing its minimum, so negative values still fit. Without
  // any values it is needed in either case, as `Math.min()` of nothing is Infinity.
  const covered = startsAtZero || values.length === 0 ? [0, ...values] : values;
  return axisTicks(Math.min(...covered), Math.max(...covered), TICK_INTERVALS);
}

/**
 * Labels "Jan" and "Feb" with 1200 and 1250 are read as "Jan 1,200, Feb 1,250" after the name. An
 * empty series says "no data".
 */
const summaryOf = ({ name, values, format = formatNumber, formatSpoken = format }: LineSeries, labels: string[]) =>
  `${name}: ${values.map((value, index) => `${labels[index]} ${formatSpoken(value)}`).join(', ') || 'no data'}`;

/** One or two smooth lines over time, drawn in from the left. */
export function LineChart({ labels, series, accessibilityLabel, isLabeled, height = 176, testID }: LineChartProps) {
  const { color } = useZelkTheme().newTheme;
  const [width, setWidth] = useState(0);
  const drawn = useSharedValue(0);
  // `drawn` keeps its identity, so this runs on mount and new data doesn't replay the animation.
  useEffect(() => drawn.set(createAnimation(1, AnimatedCurve.BezierEaseOut, DRAW_IN_MS)), [drawn]);
  // Only the clipping view grows. The Svg inside it keeps the full width, so the curves are
  // revealed and not stretched.
  const reveal = useAnimatedStyle(() => ({ width: `${drawn.get() * 100}%` }));

  // The inset keeps dots whole, and grid lines level with the middle of their labels.
  const inset = LABEL_HEIGHT / 2;
  // At a width of 316, four periods land on 8, 108, 208 and 308. A single one goes to the middle,
  // which also avoids dividing zero by zero.
  const xAt = (index: number) => inset + (width - 2 * inset) * (labels.length > 1 ? index / (labels.length - 1) : 0.5);
  // Svg counts y downward, so 0 is the bottom and 1 the top: at a height of 176 they give 168 and
  // 8.
  const yAt = (fraction: number) => height - inset - fraction * (height - 2 * inset);
  // Twelve labels in a width of 300 need 528 / 344, rounded up to every second one. They are
  // counted from the end, so the latest period keeps its label. The added label width also keeps
  // the divisor above zero before layout.
  const labelEvery = Math.ceil((labels.length * LABEL_WIDTH) / (width + LABEL_WIDTH));

  function drawSeries(one: LineSeries) {
    const ticks = ticksOf(one);
    const [low, high] = [Math.min(...ticks), Math.max(...ticks)];
    // The lowest and highest tick are the scale, not the data's own extremes. With ticks from 600
    // to 800, a value of 650 is a fraction of 0.25, or y = 128 at a height of 176. The ticks must
    // therefore include two different values.
    const points = one.values.map((value, index): Point => [xAt(index), yAt((value - low) / (high - low))]);
    const last = points.at(-1);
    // Only the first series gets a filled area, so two fills never overlap. The dot marks the
    // latest value and is left out when there is none.
    return (
      <G key={one.name}>
        {one === series[0] && <Path d={smoothArea(points, yAt(0))} fill={color[one.color]} opacity={0.08} />}
        <Path d={smoothLine(points)} fill="none" stroke={color[one.color]} strokeWidth={2.5} strokeLinecap="round" />
        {last && <Circle cx={last[0]} cy={last[1]} r={4} fill={color[one.color]} />}
      </G>
    );
  }

  // `accessible` makes the chart a single element for screen readers, which speak the summary
  // instead of the separate axis and legend texts.
  return (
    <View
      accessible
      role="img"
      aria-label={[accessibilityLabel, ...series.map((one) => summaryOf(one, labels))].join('. ')}
      testID={testID}
      style={styles.chart}
    >
      <View style={styles.row}>
        <Axis series={series[0]} height={height} align="flex-end" />
        <View style={styles.plot} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
          <Svg width={width} height={height} style={StyleSheet.absoluteFill}>
            {ticksOf(series[0]).map((tick, index, ticks) => {
              // Placed by index and not by value, which is right only for evenly spaced ticks in
              // ascending order.
              const y = yAt(index / (ticks.length - 1));
              return <Line key={tick} x2={width} y1={y} y2={y} stroke={color['element/foreground/contour/divider']} />;
            })}
          </Svg>
          <Animated.View style={[styles.lines, { height }, reveal]}>
            <Svg width={width} height={height}>
              {width > 0 && series.map(drawSeries)}
            </Svg>
          </Animated.View>
          <View style={styles.labels}>
            {labels
              .map((label, index) => ({ label, index }))
              .filter(
                ({ index }) => width > 0 && (isLabeled?.(index) ?? (labels.length - 1 - index) % labelEvery === 0),
              )
              .map(({ label, index }) => (
                <View key={index} style={[styles.label, { left: xAt(index) - LABEL_WIDTH / 2 }]}>
                  <AxisLabel text={label} />
                </View>
              ))}
          </View>
        </View>
        {series[1] && <Axis series={series[1]} height={height} align="flex-start" />}
      </View>
      {series[1] && (
        <View style={styles.legend}>
          {series.map((one) => (
            <View key={one.name} style={styles.legendEntry}>
              <View style={[styles.swatch, { backgroundColor: color[one.color] }]} />
              <Label.Sm>{one.name}</Label.Sm>
            </View>
          ))}
        </View>
      )}
    </View>
  );
}

const AxisLabel = ({ text }: { text: string }) => (
  <Label.Xs color="element/foreground/content/on-surface-alternate" maxFontSizeMultiplier={1.3} numberOfLines={1}>
    {text}
  </Label.Xs>
);

/**
 * Lays out labels without `yAt`: the reversed column puts the lowest tick at the bottom and
 * spreads the rest evenly. This matches the grid because the plot's inset is half a label's
 * height.
 */
function Axis({ series, height, align }: { series: LineSeries; height: number; align: 'flex-start' | 'flex-end' }) {
  const { format = formatNumber } = series;
  return (
    <View style={[styles.axis, { height, alignItems: align }]}>
      {ticksOf(series).map((tick) => (
        <AxisLabel key={tick} text={format(tick)} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  chart: { gap: 12 },
  row: { flexDirection: 'row', gap: 8 },
  axis: { flexDirection: 'column-reverse', justifyContent: 'space-between' },
  plot: { flex: 1 },
  lines: { overflow: 'hidden' },
  labels: { height: LABEL_HEIGHT, marginTop: 2 },
  label: { position: 'absolute', width: LABEL_WIDTH, alignItems: 'center' },
  legend: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 20 },
  legendEntry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { width: 10, height: 10, borderRadius: 5 },
});
