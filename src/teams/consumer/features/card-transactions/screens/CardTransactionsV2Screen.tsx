import type { ScreenProps } from '@core/services/navigation/route-params';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { PageFrame } from '@kit/screen/Page';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TransactionList } from '../parts/TransactionList';
import { toDateRange, toMonthEntry, useCalendar } from '../rules';

const MONTHS_OFFERED = 13;

export default function CardTransactionsV2Screen({ route }: ScreenProps<'CardTransactionsV2Screen'>) {
  const { allMonths, currentMonth, currentYear } = useCalendar();
  const last30Days = toDateRange(toMonthEntry(currentMonth), currentYear, true, currentMonth);
  const months = allMonths
    .slice(0, MONTHS_OFFERED)
    .map((month) => toDateRange(toMonthEntry(month), month.getFullYear(), false, currentMonth));
  const [chosen, setChosen] = useState(last30Days.displayName);
  const range = months.find(({ displayName }) => displayName === chosen) ?? last30Days;
  return (
    <PageFrame title="Transactions" testID="card-transactions">
      <View>
        <HorizontalScroller contentContainerStyle={styles.periods}>
          {[last30Days, ...months].map((period) => (
            <ChipFilter
              key={period.displayName}
              content={period.displayName}
              isSelected={period.displayName === range.displayName}
              onPress={() => setChosen(period.displayName)}
            />
          ))}
        </HorizontalScroller>
      </View>
      <TransactionList
        cardId={route.params.cardId}
        range={range}
        showsBenefits
        onShowRecent={range.type === 'month-year' ? () => setChosen(last30Days.displayName) : undefined}
      />
    </PageFrame>
  );
}

const styles = StyleSheet.create({ periods: { gap: 8, paddingHorizontal: 20, paddingVertical: 8 } });
