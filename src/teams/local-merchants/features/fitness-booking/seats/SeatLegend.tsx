import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { SEAT_COLORS } from './FitnessSeat';
import { getLegendItems as getLegendRoles } from './seat-grid';

const LEGEND_WIDTH = 123;
const LEGEND_SWATCH_SIZE = 16;

interface LegendColors {
  availableBackgroundColor: string;
  unavailableBackgroundColor: string;
  accentColor: string;
}

/** The rows of the legend, drawn like the seats. */
export function getLegendItems(colors: LegendColors, availableStyle: ViewStyle): { label: string; style: ViewStyle }[] {
  const { availableBackgroundColor, unavailableBackgroundColor, accentColor } = colors;
  const swatches = {
    available: { ...availableStyle, backgroundColor: availableBackgroundColor, borderColor: accentColor },
    unavailable: { backgroundColor: unavailableBackgroundColor },
    selected: { backgroundColor: accentColor },
  };
  return getLegendRoles().map(({ label, colorRole }) => ({ label, style: swatches[colorRole] }));
}

export function SeatLegend() {
  const { color } = useZelkTheme().newTheme;
  const colors = {
    availableBackgroundColor: color[SEAT_COLORS.unselected.background],
    unavailableBackgroundColor: color[SEAT_COLORS.disabled.background],
    accentColor: color[SEAT_COLORS.selected.background],
  };
  return (
    <View style={styles.legend}>
      {getLegendItems(colors, styles.outlined).map(({ label, style }) => (
        <View key={label} style={styles.row}>
          <Body.Xs color="element/foreground/content/on-surface-alternate">{label}</Body.Xs>
          <View style={[styles.swatch, style]} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  legend: { minWidth: LEGEND_WIDTH, gap: 6, alignItems: 'flex-end' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  swatch: { width: LEGEND_SWATCH_SIZE, height: LEGEND_SWATCH_SIZE, borderRadius: LEGEND_SWATCH_SIZE / 2 },
  outlined: { borderWidth: 1.5 },
});
