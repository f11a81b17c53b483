/*
 * Shows the ring, progress and line charts with fixed sample data. Spending rows are turned into
 * slices once, with theme colours and formatted amounts filled in, and both the ring and its
 * legend read those same slices. The other charts get their numbers inline and name colours by
 * token.
 */
import { StyleSheet, View } from 'react-native';
import { LineChart } from '../../charts/LineChart';
import { ProgressRing, RingChart } from '../../charts/Ring';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Label } from '../../typography/families';
import { Surface } from '../controls/Surface';
import { Specimen } from '../frame/Specimen';

/**
 * Labels pair with values by position, so each series below has six numbers, one to a month.
 */
const MONTHS = ['Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];
/**
 * The const assertion keeps the token names as literal types, which indexing the theme's colours
 * needs. The amounts add up to 1,840. That total is typed by hand in the middle of the ring and
 * again as December in the line chart, so change all three together.
 */
const SPENDING = [
  ['Dining', 720, 'visual/brand/alt/zelk-flame'],
  ['Travel', 540, 'visual/accent/accent-primary'],
  ['Groceries', 380, 'visual/accent/accent-success'],
  ['Fitness', 200, 'visual/brand/alt/zelk-fallow'],
] as const;

/**
 * The fixed locale keeps the grouping the same on every device: 1840 becomes '$1,840'.
 */
const dollars = (amount: number) => `$${amount.toLocaleString('en-US')}`;

/**
 * The text in the middle of a ring. The ring does not grow with the reader's text size, so growth
 * is capped at 1.3 times to keep the words inside the hole.
 */
const Figure = ({ value, unit }: { value: string; unit: string }) => (
  <>
    <Label.Lg maxFontSizeMultiplier={1.3}>{value}</Label.Lg>
    <Label.Xs color="element/foreground/content/on-surface-alternate" maxFontSizeMultiplier={1.3}>
      {unit}
    </Label.Xs>
  </>
);

export default function ChartsPage() {
  const { color } = useZelkTheme().newTheme;
  // RingChart takes finished colours, so the tokens are looked up here, during render, and follow
  // a change of theme.
  const slices = SPENDING.map(([label, value, token]) => ({
    label,
    value,
    color: color[token],
    formattedValue: dollars(value),
  }));
  // The progress fractions are typed in and not worked out from the figures in the middle, so a
  // new figure needs a new fraction. The score line turns off startsAtZero because its values run
  // only from 688 to 742; on an axis from zero that rise of 54 would look almost flat.
  return (
    <>
      <Specimen title="Slices">
        <Surface style={styles.row}>
          <RingChart accessibilityLabel="December spending" size={148} slices={slices}>
            <Figure value="$1,840" unit="December" />
          </RingChart>
          <View style={styles.legend}>
            {slices.map((slice) => (
              <View key={slice.label} style={styles.entry}>
                <View style={[styles.swatch, { backgroundColor: slice.color }]} />
                <Label.Sm>{`${slice.label} · ${slice.formattedValue}`}</Label.Sm>
              </View>
            ))}
          </View>
        </Surface>
      </Specimen>
      <Specimen title="Progress">
        <Surface style={styles.row}>
          <ProgressRing accessibilityLabel="Progress to Gold" progress={0.75}>
            <Figure value="8,200" unit="to Gold" />
          </ProgressRing>
          <ProgressRing
            accessibilityLabel="Credit score"
            accessibilityValueText="742 of 850"
            progress={0.8}
            sweep={252}
            color="visual/accent/accent-success"
          >
            <Figure value="742" unit="Very good" />
          </ProgressRing>
        </Surface>
      </Specimen>
      <Specimen title="Two lines, each on its own scale">
        <Surface>
          <LineChart
            accessibilityLabel="Spending and points"
            labels={MONTHS}
            series={[
              {
                name: 'Spent',
                values: [920, 1240, 1080, 1560, 1310, 1840],
                color: 'element/foreground/content/on-surface',
                format: dollars,
              },
              { name: 'Points', values: [1500, 2900, 3400, 3100, 5200, 6100], color: 'visual/accent/accent-primary' },
            ]}
          />
        </Surface>
      </Specimen>
      <Specimen title="One line, fitted to its data">
        <Surface>
          <LineChart
            accessibilityLabel="Credit score history"
            labels={MONTHS}
            height={128}
            series={[
              {
                name: 'Score',
                values: [688, 701, 698, 719, 735, 742],
                color: 'visual/accent/accent-success',
                startsAtZero: false,
              },
            ]}
          />
        </Surface>
      </Specimen>
    </>
  );
}

/**
 * The rows wrap, so on a narrow screen the legend or the second ring can move below the first.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-around' },
  legend: { gap: 10 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  swatch: { width: 10, height: 10, borderRadius: 5 },
});
