import { transferPartnerStrings } from '@core/features/transfer-partners/texts';
import type { LoyaltyPartnerRecord } from '@core/features/transfer-partners/types';
import { formatPoints } from '@core/services/format/amounts';
import { RowGroup } from '@kit/screen/rows';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { StyleSheet, View } from 'react-native';

const Figure = ({ amount, unit }: { amount: number; unit: string }) => (
  <View style={styles.figure}>
    {/* The cap keeps both figures whole, side by side on a small phone. */}
    <Strong.Lg tabular maxFontSizeMultiplier={1.5}>
      {formatPoints(amount)}
    </Strong.Lg>
    <Secondary.Xs style={styles.centered}>{unit}</Secondary.Xs>
  </View>
);

export function PartnerTransferRatio({
  partner: { pointConversionRatio, currencyNameLong },
}: {
  partner: LoyaltyPartnerRecord;
}) {
  if (!pointConversionRatio) return null;
  // A ratio such as 3:2 reads better in thousands than as 1,000 = 666.
  const isRound = (points: number) => Math.round(points * pointConversionRatio) % 50 === 0;
  const points = [1000, 2000, 3000].find(isRound) ?? 1000;
  return (
    <RowGroup>
      <View style={styles.ratio}>
        <Figure amount={points} unit={transferPartnerStrings.ZELK_POINTS} />
        <Strong.Lg color={SECONDARY_COLOR} maxFontSizeMultiplier={1.5}>
          =
        </Strong.Lg>
        <Figure amount={Math.round(points * pointConversionRatio)} unit={currencyNameLong} />
      </View>
    </RowGroup>
  );
}

const styles = StyleSheet.create({
  ratio: { flexDirection: 'row', gap: 12, paddingVertical: 16 },
  figure: { flex: 1, alignItems: 'center' },
  centered: { textAlign: 'center' },
});
