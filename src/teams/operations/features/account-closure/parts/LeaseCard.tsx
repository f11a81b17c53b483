import { describeLease } from '@core/features/account/rules';
import type { ReportedLease } from '@core/features/account/types';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label, Paragraph } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

const QUIET = 'element/foreground/content/on-surface-alternate';

/** A lease whose rent is reported; what isn't known has no line. */
export function LeaseCard({ lease }: { lease: ReportedLease }) {
  const { backgroundSecondary, borderOpaque } = useZelkTheme();
  const { place, rent, term } = describeLease(lease);
  return (
    <View style={[styles.card, { backgroundColor: backgroundSecondary }]}>
      {lease.streetAddress && <Label.Md>{lease.streetAddress}</Label.Md>}
      {place !== '' && <Paragraph.Md color={QUIET}>{place}</Paragraph.Md>}
      <View style={[styles.line, { backgroundColor: borderOpaque }]} />
      {rent !== '' && <Paragraph.Lg>{rent}</Paragraph.Lg>}
      {term !== '' && <Paragraph.Md color={QUIET}>{term}</Paragraph.Md>}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 12, padding: 16, gap: 4 },
  line: { width: '100%', height: 1, marginVertical: 8 },
});
