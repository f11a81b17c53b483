import { describeLease } from '@core/features/account/rules';
import type { ReportedLease } from '@core/features/account/types';
import { Secondary } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label, Paragraph } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

/** A lease whose rent is reported; what isn't known has no line. */
export function LeaseCard({ lease }: { lease: ReportedLease }) {
  const { backgroundSecondary, borderOpaque } = useZelkTheme();
  const { place, rent, term } = describeLease(lease);
  return (
    <View style={[styles.card, { backgroundColor: backgroundSecondary }]}>
      {lease.streetAddress && <Label.Md mask>{lease.streetAddress}</Label.Md>}
      {place !== '' && <Secondary.Md mask>{place}</Secondary.Md>}
      <View style={[styles.line, { backgroundColor: borderOpaque }]} />
      {rent !== '' && <Paragraph.Lg>{rent}</Paragraph.Lg>}
      {term !== '' && <Secondary.Md>{term}</Secondary.Md>}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 12, padding: 16, gap: 4 },
  line: { width: '100%', height: 1, marginVertical: 8 },
});
