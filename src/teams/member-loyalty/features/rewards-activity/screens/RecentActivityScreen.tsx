import { ActivityRow } from '@app/shared/activity/RecentActivityItem';
import { useGetActivityFeedInfiniteQuery } from '@app/shared/activity/requests';
import {
  ACTIVITY_TYPE_LABELS,
  type ActivityFilter,
  ALL_ACTIVITY_LABEL,
  ALL_ACTIVITY_VALUE,
  ALL_TIME,
  rangeOf,
  SOURCES,
  withMonthHeadings,
} from '@app/shared/activity/rules';
import { selectUserAccountCreatedOn } from '@core/features/user/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { useNextPage } from '@core/services-query/use-next-page';
import { ChipMenu } from '@kit/controls/chips/ChipMenu';
import { LoadingRows } from '@kit/screen/loading';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { PeriodPicker } from '../parts/PeriodPicker';
import { SpendInsightsPreviewCard } from '../parts/SpendInsightsPreviewCard';

const PAGE_SIZE = 30;
const LABELS = { [ALL_ACTIVITY_VALUE]: ALL_ACTIVITY_LABEL, ...ACTIVITY_TYPE_LABELS };

/** The picker offers the months of the last year in which the account existed. */
function earliestMonth(today: Date, accountCreatedOn?: string | null): Date {
  const yearAgo = new Date(today.getFullYear() - 1, today.getMonth(), 1);
  return new Date(Math.max(yearAgo.getTime(), Date.parse(accountCreatedOn ?? '') || 0));
}

export default function RecentActivityScreen() {
  const { navigateTo } = useZelkNavigation();
  const today = toLocalDay(useToday());
  const since = earliestMonth(today, useSelector(selectUserAccountCreatedOn));
  const [filter, setFilter] = useState<ActivityFilter>(ALL_ACTIVITY_VALUE);
  const [period, setPeriod] = useState(ALL_TIME);
  const query = useGetActivityFeedInfiniteQuery(
    { activitySource: SOURCES[filter], limit: PAGE_SIZE, ...rangeOf(period, today) },
    { refetchOnMountOrArgChange: 30, refetchOnFocus: true },
  );
  const loadMore = useNextPage(query);
  const entries = query.currentData?.pages.flatMap((page) => page.entries);
  const rows = withMonthHeadings(entries ?? []);
  const hasMore = rows.length > 0 && query.hasNextPage;
  const isFiltered = filter !== ALL_ACTIVITY_VALUE || period.id !== ALL_TIME.id;

  const header = (
    <Box gap="between-lg" pt="padding-md" pb={rows.length > 0 ? undefined : 'padding-3xl'}>
      <SpendInsightsPreviewCard onPress={() => navigateTo('SpendInsights')} />
      <View style={styles.filters}>
        <ChipMenu
          content={LABELS[filter]}
          accessibilityHint="Choose a type of activity"
          menuData={Object.entries(LABELS).map(([id, label]) => ({ id, label, variant: 'select-check' }))}
          selectedIds={[filter]}
          onMenuSelect={(id) => setFilter(id as ActivityFilter)}
        />
        <PeriodPicker period={period} onChange={setPeriod} since={since} />
      </View>
      <SearchCount search={`${filter} ${period.id}`} count={entries?.length} hasMore={hasMore} />
    </Box>
  );
  const empty = isFiltered ? (
    <EmptyState
      icon="clock-counter-clockwise-regular"
      title="No matching activity"
      text="Try another period or type of activity."
    />
  ) : (
    <EmptyState
      icon="clock-counter-clockwise-regular"
      title="No activity yet"
      text="Points you earn and spend will show up here."
      action={{ label: 'Explore nearby', onPress: () => navigateTo('NeighborhoodHome') }}
    />
  );
  const more = query.isError ? (
    <ErrorState
      title="We couldn’t load more activity"
      onRetry={query.fetchNextPage}
      isRetrying={query.isFetching}
      error={query.error}
    />
  ) : (
    <LoadingRows count={2} />
  );
  return (
    <PageFrame title="Activity">
      <PageList
        testID="activity-list"
        data={rows}
        keyExtractor={(row) => (typeof row === 'string' ? row : row.uuid)}
        getItemType={(row) => typeof row}
        renderItem={({ item }) =>
          typeof item === 'string' ? (
            <Box pt="padding-4xl">
              <SectionHeading title={item} />
            </Box>
          ) : (
            <ActivityRow item={item} mobileEnabledActivityFeed />
          )
        }
        ItemSeparatorComponent={null}
        ListHeaderComponent={header}
        ListEmptyComponent={
          <QueryView
            query={query}
            errorTitle="We couldn’t load your activity"
            loading={<LoadingRows count={6} />}
            isEmpty={() => true}
            empty={empty}
          />
        }
        ListFooterComponent={hasMore ? more : null}
        onEndReached={loadMore}
        onEndReachedThreshold={1}
        onRefresh={query.refetch}
      />
    </PageFrame>
  );
}

const styles = StyleSheet.create({ filters: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 } });
