import { useReportProblem } from '@app/shared/activity/use-report-problem';
import { HelpRow } from '@app/shared/links/HelpRow';
import { CoverWithPoints } from '@app/teams/consumer/features/card-statement-credit/parts/CoverWithPointsSheet';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { formatTransaction, isPendingTransaction } from '@core/features/zelk-card/transactions';
import type { CardTransaction } from '@core/features/zelk-card/types';
import { TransactionStatusDto } from '@core/features/zelk-card/vocabulary';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useRefetchOnReturn } from '@core/services/navigation/use-refetch-on-return';
import { formatDate } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Amount } from '@kit/typography/Amount';
import { Heading } from '@kit/typography/families';
import { RewardsBenefitsList } from '../parts/RewardsBenefitsList';
import { categoryOf, TransactionIcon } from '../parts/TransactionRow';
import { type TransactionArgs, useGetCardTransactionQuery, useReportTransactionProblemMutation } from '../requests';

function ReportProblemButton(ids: TransactionArgs) {
  const [startDispute] = useReportTransactionProblemMutation();
  const { reportProblem, isOpening } = useReportProblem(() => startDispute(ids).unwrap());
  return (
    <Button
      content="Report a problem"
      color="secondary"
      size="large"
      behavior="fill"
      isLoading={isOpening}
      onPress={reportProblem}
    />
  );
}

function statusOf(transaction: CardTransaction): string | undefined {
  if (transaction.isDisputed) return 'In dispute';
  if (transaction.isCoveredWithPoints) return 'Covered with points';
  if (isPendingTransaction(transaction)) return 'Pending';
  return transaction.status === TransactionStatusDto.SETTLED ? 'Posted' : undefined;
}

function Detail({ cardId, transaction }: { cardId: string; transaction: CardTransaction }) {
  const { currentData: card } = useGetZelkCardQuery({ cardId });
  const { title, rawTitle, transactionAmount, datetime } = formatTransaction(transaction);
  const category = categoryOf(transaction);
  const status = statusOf(transaction);
  return (
    <>
      <Box alignItems="center" gap="between-sm">
        <TransactionIcon size="lg" transaction={transaction} />
        <Heading.Sm style={{ textAlign: 'center' }}>{title}</Heading.Sm>
        <Amount>{formatCardAmount(transactionAmount)}</Amount>
      </Box>
      <Card layout="dense" shadowMode="xSmallBottom">
        <Box>
          {status && <ValueLine label="Status" value={status} />}
          <ValueLine label="Date" value={formatDate(new Date(datetime), 'MMM D, YYYY, h:mm A')} />
          {category && <ValueLine label="Category" value={category.label} />}
          {/* Without its number, which a replacement may have changed since. */}
          <ValueLine label="Card" value={transaction.card?.nameOnCard ?? 'Zelk Card'} />
          {rawTitle && <ValueLine label="On your statement" value={rawTitle} />}
        </Box>
      </Card>
      <RewardsBenefitsList
        benefits={transaction.benefits}
        arePointsPending={isPendingTransaction(transaction)}
        isValuePositive={transactionAmount >= 0}
        font="large"
      />
      {/* “Report a problem” disputes the charge, which wrong or missing points are no reason for. */}
      <HelpRow subject="transaction" />
      {/* Comes late, so nothing stands below it. */}
      {card && <CoverWithPoints card={card} transaction={transaction} />}
    </>
  );
}

export default function CardTransactionDetailV2Screen({ route }: ScreenProps<'CardTransactionDetailV2Screen'>) {
  const { cardId, transactionId } = route.params;
  const query = useGetCardTransactionQuery(
    { cardId, transactionId },
    { refetchOnMountOrArgChange: true, refetchOnFocus: true },
  );
  // The member may come back from opening a dispute.
  useRefetchOnReturn(query.refetch);
  return (
    <Page
      title="Transaction"
      testID="card-transaction"
      footer={
        query.currentData &&
        !query.currentData.isDisputed && <ReportProblemButton cardId={cardId} transactionId={transactionId} />
      }
    >
      <QueryView query={query} errorTitle="We couldn’t load this transaction">
        {(transaction) => <Detail cardId={cardId} transaction={transaction} />}
      </QueryView>
    </Page>
  );
}
