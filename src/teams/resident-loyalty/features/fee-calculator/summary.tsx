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
    <View style={styles.row}>
      <Secondary.Md numberOfLines={1} style={styles.label}>
        {label}
      </Secondary.Md>
      <View style={styles.leader}>
        <DashedDivider color={outline} thickness={1} />
      </View>
      <Body.Md numberOfLines={1} tabular style={styles.fixed}>
        {amount}
      </Body.Md>
      {frequency && (
        <Secondary.Md numberOfLines={1} style={styles.fixed}>
          {frequency}
        </Secondary.Md>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  label: { flexShrink: 1 },
  leader: { flex: 1, marginHorizontal: 8 },
  fixed: { flexShrink: 0, textAlign: 'right' },
});
