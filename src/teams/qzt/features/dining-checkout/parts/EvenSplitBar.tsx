import { type SplitPayment, SplitType } from '@core/features/dining/types';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { StyleSheet, View } from 'react-native';

interface SegmentInput {
  index: number;
  /** That the diner has chosen to pay. */
  numberOfShares: number;
  paidShares: number;
  colors: { active: string; inactive: string; paid: string };
}

/** Paid shares come first, then the diner's own. */
export function getSplitSegmentBgColor({ index, numberOfShares, paidShares, colors }: SegmentInput): string {
  if (index < paidShares) return colors.paid;
  return index < paidShares + numberOfShares ? colors.active : colors.inactive;
}

type Table = Pick<SplitPayment, 'splitType' | 'numberOfSharesRemaining'> | null | undefined;

export const countPaidShares = (numberOfPayers: number, table: Table) =>
  table?.splitType === SplitType.EVEN_SPLIT && typeof table.numberOfSharesRemaining === 'number'
    ? numberOfPayers - table.numberOfSharesRemaining
    : 0;

interface Props {
  numberOfPayers: number;
  numberOfSharesChosen: number;
  table: Table;
}

/** One segment for each person of an even split. */
export function EvenSplitBar({ numberOfPayers, numberOfSharesChosen, table }: Props) {
  const { newTheme } = useZelkTheme();
  const paidShares = countPaidShares(numberOfPayers, table);
  const colors = {
    active: newTheme.color['element/foreground/content/on-surface'],
    inactive: newTheme.color['element/background/container-highest'],
    paid: newTheme.color['validation/background/success'],
  };
  return (
    <View
      accessible
      role="img"
      aria-label={`${paidShares} of ${numberOfPayers} shares paid, ${numberOfSharesChosen} chosen`}
      style={styles.bar}
    >
      {Array.from({ length: numberOfPayers }, (_, index) => {
        const backgroundColor = getSplitSegmentBgColor({
          index,
          numberOfShares: numberOfSharesChosen,
          paidShares,
          colors,
        });
        return <View key={index} style={[styles.segment, { backgroundColor }]} />;
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 4, width: '100%' },
  segment: { flex: 1, height: 8, borderRadius: 4 },
});
