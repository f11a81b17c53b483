import { ActivityIcon } from '@app/shared/activity/RecentActivityItem';
import {
  type ActivityDetails,
  useGetActivityEntryQuery,
  useGetCardTransactionDisputeFlowMutation,
} from '@app/shared/activity/requests';
import { amountsOf, listedBenefitsOf, signedDollars } from '@app/shared/activity/rules';
import { useReportProblem } from '@app/shared/activity/use-report-problem';
import { HelpRow } from '@app/shared/links/HelpRow';
import { formatPointsChange } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Amount } from '@kit/typography/Amount';
import { Heading } from '@kit/typography/families';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

export default function RewardsActivityDetailsScreen({ route }: ScreenProps<'RewardsActivityDetails'>) {
  const { navigation } = useZelkNavigation();
  const query = useGetActivityEntryQuery(route.params.transactionId);
  // The member may be back from reporting a problem.
  useEffect(() => navigation.addListener('focus', () => void query.refetch()), [navigation, query.refetch]);
  return (
    <Page title="Details">
      <QueryView query={query} errorTitle="We couldn’t load this activity">
        {(entry) => <Details entry={entry} />}
      </QueryView>
    </Page>
  );
}

/** An entry in any other state goes without one. */
const STATUS_LABELS: ReadonlyMap<string, string> = new Map([
  ['PENDING', 'Pending'],
  ['SETTLED', 'Posted'],
]);

function ReportProblemRow(ids: { cardId: number; transactionId: string }) {
  const [getFlow] = useGetCardTransactionDisputeFlowMutation();
  const { reportProblem, isOpening } = useReportProblem(() => getFlow(ids).unwrap());
  return (
    <RowGroup>
      <LinkRow
        icon="flag-regular"
        title="Report a problem"
        note="Wrong amount, or not your charge?"
        isDisabled={isOpening}
        onPress={reportProblem}
      />
    </RowGroup>
  );
}

function Details({ entry }: { entry: ActivityDetails }) {
  const {
    title,
    datetime,
    transactionAmount,
    totalPoints,
    viewState,
    categoryTheme,
    cardId,
    transactionId,
    isDisputed,
  } = entry;
  const [amount] = amountsOf(entry);
  const status = isDisputed ? 'In dispute' : STATUS_LABELS.get(viewState);
  const category = categoryTheme?.name.split('/').at(-1);
  return (
    <>
      <Box alignItems="center" gap="between-xs">
        <ActivityIcon entry={entry} size="xl" style={styles.circle} />
        <Heading.Sm style={styles.centered}>{title}</Heading.Sm>
        <Secondary.Sm>{formatDate(new Date(datetime), 'MMM D, YYYY, h:mm A')}</Secondary.Sm>
        {amount && (
          <Amount size="sm" isCentered>
            {amount}
          </Amount>
        )}
      </Box>
      <Card layout="dense" shadowMode="xSmallBottom">
        <View>
          {status && <ValueLine label="Status" value={status} />}
          {category && <ValueLine label="Category" value={category} />}
          {transactionAmount !== 0 && <ValueLine label="Amount" value={toCurrencyString(transactionAmount)} />}
          {totalPoints !== 0 && <ValueLine label="Points" value={formatPointsChange(totalPoints)} />}
          {listedBenefitsOf(entry).map((benefit) => (
            <ValueLine key={benefit.name} label={benefit.name} value={signedDollars(benefit.amount)} />
          ))}
        </View>
      </Card>
      {cardId && transactionId && !isDisputed ? (
        <ReportProblemRow cardId={cardId} transactionId={transactionId} />
      ) : null}
      {/* Points that are wrong or missing are no reason to dispute the charge. */}
      <HelpRow subject="activity" />
    </>
  );
}

const styles = StyleSheet.create({
  circle: { width: 72, height: 72, borderRadius: 36, marginBottom: 6 },
  centered: { textAlign: 'center' },
});
