import { ALL_TIME, rangeOf } from '@app/shared/activity/rules';
import { INVITATIONS } from '@app/shared/loyalty/credit-texts';
import { MembersOnly } from '@app/shared/loyalty/MembersOnly';
import { useAuth } from '@core/features/auth/selectors';
import { useGetPointsActivityQuery } from '@core/features/loyalty/activity';
import { ActivitySource, type RewardsActivityEntry } from '@core/features/loyalty/types';
import { checkIfVellora, getDateString } from '@core/features/member-day/rules';
import { formatPointsChange } from '@core/services/format/amounts';
import { toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import ZelkIcon from '@kit/icons/ZelkIcon';
import { Page, PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { AmountRow, ItemRow, Rows } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PeriodPicker } from '../../rewards-activity/parts/PeriodPicker';
import { type ActivitySection, countsTowardStatus, groupByDay, isTierEntry } from '../rules';

const TITLE = 'Status activity';

/** What has counted toward the member's status, day by day. */
export default function StatusProgressScreen() {
  if (useAuth().isAuthenticated) return <StatusActivity />;
  return (
    <Page title={TITLE}>
      <MembersOnly invitation={INVITATIONS.status} />
    </Page>
  );
}

function StatusActivity() {
  const query = useGetPointsActivityQuery(
    { activitySource: [ActivitySource.POINTS, ActivitySource.TIERS] },
    { refetchOnMountOrArgChange: 30, refetchOnFocus: true },
  );
  const [period, setPeriod] = useState(ALL_TIME);
  const sections = groupByDay(query.currentData?.entries.filter(countsTowardStatus) ?? []);
  const oldest = sections.at(-1);

  const { from = '', to } = rangeOf(period, toLocalDay(useToday()));
  const isInPeriod = ({ date }: ActivitySection) => {
    const day = toLocalDay(date).toISOString();
    return day >= from && (!to || day < to);
  };
  const shown = sections.filter(isInPeriod);
  const periodMenu = oldest && (
    <Box alignItems="flex-start" pt="padding-md">
      <PeriodPicker period={period} onChange={setPeriod} since={toLocalDay(oldest.date)} />
      <SearchCount search={period.id} count={shown.flatMap(({ entries }) => entries).length} />
    </Box>
  );
  return (
    <PageFrame title={TITLE}>
      <PageList
        data={shown}
        keyExtractor={({ date }) => date}
        renderItem={({ item }) => <DaySection section={item} />}
        ItemSeparatorComponent={null}
        ListHeaderComponent={periodMenu}
        ListEmptyComponent={
          <QueryView
            query={query}
            errorTitle="We couldn’t load your status activity"
            isEmpty={() => true}
            empty={
              <EmptyState
                icon="medal-regular"
                title={oldest ? 'Nothing in this period' : 'No status activity yet'}
                text="Points you earn on rent or a mortgage and at nearby spots will show up here."
              />
            }
          />
        }
        onRefresh={query.refetch}
      />
    </PageFrame>
  );
}

function DaySection({ section: { date, entries } }: { section: ActivitySection }) {
  const { velloraAccent, contentTertiary } = useZelkTheme();
  const isMemberDay = checkIfVellora(date);
  return (
    <View>
      <View style={styles.sectionHeader}>
        {isMemberDay && <ZelkIcon name="vellora" size={16} color={velloraAccent} />}
        <Label.Sm style={{ color: isMemberDay ? velloraAccent : contentTertiary }}>
          {isMemberDay ? `${getDateString(date)} • Vellora` : getDateString(date)}
        </Label.Sm>
      </View>
      <Rows>
        {entries.map((entry) => (
          <EntryRow key={entry.uuid} entry={entry} />
        ))}
      </Rows>
    </View>
  );
}

function EntryRow({ entry }: { entry: RewardsActivityEntry }) {
  const { title, categoryIcon, totalPoints, pointState } = entry;
  if (isTierEntry(entry)) return <ItemRow icon="trophy-regular" title={title} />;
  return (
    <AmountRow
      icon={categoryIcon}
      title={title}
      amount={formatPointsChange(totalPoints)}
      amountNote={pointState === 'PENDING' ? 'Pending' : undefined}
    />
  );
}

const styles = StyleSheet.create({
  sectionHeader: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 18, marginBottom: 6 },
});
