import { Secondary } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';

export const DashedDivider = ({ color, thickness = 2 }: { color: string; thickness?: number }) => (
  <Svg width="100%" height={thickness} aria-hidden>
    <Line
      x1="0"
      x2="100%"
      y1={thickness / 2}
      y2={thickness / 2}
      stroke={color}
      strokeWidth={thickness}
      strokeDasharray="6 6"
    />
  </Svg>
);

export function SummaryRow({ label, amount, frequency }: { label: string; amount: string; frequency?: string }) {
  const outline = useZelkTheme().newTheme.color['element/foreground/contour/outline'];
  return (
    <View accessible style={styles.row}>
      <Secondary.Md style={styles.label}>{label}</Secondary.Md>
      <View style={styles.leader}>
        <DashedDivider color={outline} thickness={1} />
      </View>
      <View style={styles.amount}>
        <Body.Md tabular>{amount}</Body.Md>
        {frequency && <Secondary.Md>{frequency}</Secondary.Md>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  /** With larger text, an amount that has no room beside its label goes below. */
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  label: { flexShrink: 1 },
  leader: { flex: 1, marginHorizontal: 8 },
  amount: { flexDirection: 'row', marginLeft: 'auto' },
});
