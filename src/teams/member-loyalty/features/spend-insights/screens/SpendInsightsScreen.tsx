import { formatPoints } from '@core/services/format/amounts';
import { useToggle } from '@core/services/utilities/use-toggle';
import { useLatestData } from '@core/services-query/use-latest-data';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { ChipMenu } from '@kit/controls/chips/ChipMenu';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import SpendEarnHistoryChart, { SpendEarnHistoryChartSkeleton } from '../parts/SpendEarnHistoryChart';
import TopCategoriesChart, { TopCategoriesChartSkeleton } from '../parts/TopCategoriesChart';
import TopMerchants, { TopMerchantsSkeleton } from '../parts/TopMerchants';
import { type SpendInsights, useGetSpendInsightsQuery } from '../requests';
import { formatSpendTick } from '../ticks';

const periodLabel = (months: number) => `Last ${months} months`;
const totalOf = ({ history }: SpendInsights, field: 'spend' | 'pointsEarned') =>
  history.reduce((sum, month) => sum + month[field], 0);
const spentIn = (insights: SpendInsights) => formatSpendTick(totalOf(insights, 'spend'));
const earnedIn = (insights: SpendInsights) => `${formatPoints(totalOf(insights, 'pointsEarned'))} pts`;

/** An answer may lack the history and still name what was spent. */
const isEmpty = (insights: SpendInsights) =>
  totalOf(insights, 'spend') === 0 &&
  totalOf(insights, 'pointsEarned') === 0 &&
  insights.categories.length === 0 &&
  insights.merchants.length === 0;

const loading = (
  <LoadingState>
    <SpendEarnHistoryChartSkeleton />
    <TopCategoriesChartSkeleton />
    <TopMerchantsSkeleton />
  </LoadingState>
);

export default function SpendInsightsScreen() {
  const [months, setMonths] = useState(6);
  // Housing dwarfs everything else, so it starts out hidden.
  const { value: includeHousing, toggle: toggleHousing } = useToggle();
  const query = useGetSpendInsightsQuery({ months, includeHousing });
  const latest = useLatestData(query);
  return (
    <Page title="Insights" onRefresh={query.refetch}>
      <View style={styles.filters}>
        <ChipMenu
          content={periodLabel(months)}
          accessibilityHint="Choose a period"
          menuData={[3, 6, 12].map((id) => ({ id, label: periodLabel(id), variant: 'select-check' }))}
          selectedIds={[months]}
          onMenuSelect={(id) => setMonths(Number(id))}
        />
        <ChipFilter content="Include housing" hasX={false} isSelected={includeHousing} onPress={toggleHousing} />
      </View>
      {latest && <SpokenMessage text={`You spent ${spentIn(latest)} and earned ${earnedIn(latest)}`} />}
      <QueryView
        query={query}
        errorTitle="We couldn’t load your insights"
        loading={loading}
        isEmpty={isEmpty}
        empty={
          <EmptyState
            icon="chart-line-up-regular"
            title="No spending in this period"
            text="Purchases with the cards in your wallet will show up here."
          />
        }
      >
        {(insights) => (
          <>
            {insights.history.length > 0 && (
              <Card layout="dense" shadowMode="xSmallBottom">
                <Box gap="between-lg">
                  <Box flexDirection="row" flexWrap="wrap" justifyContent="space-between" gap="between-sm">
                    <View accessible>
                      <Secondary.Xs>You spent</Secondary.Xs>
                      <Strong.Lg tabular>{spentIn(insights)}</Strong.Lg>
                    </View>
                    <Box accessible alignItems="flex-end" style={styles.earned}>
                      <Secondary.Xs>You earned</Secondary.Xs>
                      <Strong.Lg tabular color="visual/accent/accent-primary">
                        {earnedIn(insights)}
                      </Strong.Lg>
                    </Box>
                  </Box>
                  <SpendEarnHistoryChart history={insights.history} />
                </Box>
              </Card>
            )}
            <TopCategoriesChart categories={insights.categories} />
            <TopMerchants merchants={insights.merchants} />
          </>
        )}
      </QueryView>
    </Page>
  );
}

const styles = StyleSheet.create({
  filters: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  /** Also at the right when it wraps. */
  earned: { marginLeft: 'auto' },
});
