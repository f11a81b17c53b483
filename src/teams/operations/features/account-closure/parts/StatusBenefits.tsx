import type { StatusBenefit } from '@core/features/account/types';
import { CoreImage } from '@kit/images/CoreImage';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Paragraph } from '@kit/typography/families';
import { useHasLargerText } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';

const TIER = 'element/foreground/content/on-surface-status';

/** What the member's status gives, two in a row, or one with larger text. */
export function StatusBenefits({ benefits }: { benefits: StatusBenefit[] }) {
  const { newTheme, borderOpaque } = useZelkTheme();
  const hasLargerText = useHasLargerText();
  const tierColor = newTheme.color[TIER];
  return (
    <View style={styles.grid}>
      {benefits.map(({ id, benefitName, icon }) => (
        <View key={id} style={[styles.cell, hasLargerText && styles.whole, { borderColor: borderOpaque }]}>
          {icon ? (
            <CoreImage source={{ uri: icon.url }} style={styles.icon} tintColor={tierColor} accessible={false} />
          ) : (
            <View style={[styles.icon, styles.disc, { backgroundColor: tierColor }]}>
              <View style={styles.dot} />
            </View>
          )}
          <Paragraph.Md color={TIER} style={styles.name}>
            {benefitName}
          </Paragraph.Md>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 14 },
  cell: {
    width: '48%',
    minHeight: 100,
    borderRadius: 12,
    borderWidth: 1,
    padding: 12,
    gap: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  whole: { width: '100%' },
  icon: { width: 32, height: 32 },
  disc: { borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 16, height: 16, borderRadius: 8, backgroundColor: '#FFFFFF', opacity: 0.8 },
  name: { textAlign: 'center', fontWeight: '500' },
});
