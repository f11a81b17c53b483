import { formatCalendarDate, toPastDay } from '@core/services/time/calendar-date';
import { Badge } from '@kit/controls/badges/Badge';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useEffect } from 'react';
import { useBalanceTransfer } from '../BalanceTransferProvider';
import { BT_VIEW_HISTORY, trackTransferEvent } from '../events';
import { StageHeading } from '../parts/copy';
import { useGetBalanceTransferHistoryQuery } from '../requests';
import { buildTransferHistorySubtitle, formatMoney, getHasTransferHistory, STATUS_BADGES } from '../rules';
import type { BalanceTransfer } from '../types';

function TransferRow({ transfer }: { transfer: BalanceTransfer }) {
  const badge = transfer.status && STATUS_BADGES[transfer.status];
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box gap="between-3xs">
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="between-2xs">
          <Strong.Xs mask tabular>
            {formatMoney(transfer.amount) ?? '—'}
          </Strong.Xs>
          {badge && <Badge {...badge} size="small" />}
        </Box>
        <Secondary.Sm mask>{buildTransferHistorySubtitle(transfer)}</Secondary.Sm>
        <Secondary.Xs>
          {transfer.createdAt && formatCalendarDate(toPastDay(transfer.createdAt), 'MMM D, YYYY')}
        </Secondary.Xs>
      </Box>
    </Card>
  );
}

export function HistoryScreen() {
  const { cardId, plan } = useBalanceTransfer();
  const query = useGetBalanceTransferHistoryQuery(
    { cardId },
    { refetchOnMountOrArgChange: true, refetchOnFocus: true },
  );
  useEffect(() => void trackTransferEvent(BT_VIEW_HISTORY, plan), [plan]);
  return (
    <>
      <StageHeading title="Transfer history" />
      <Box gap="between-md">
        <QueryView
          query={query}
          errorTitle="We couldn’t load your transfers"
          loading={[0, 1, 2].map((row) => <Skeleton key={row} height={88} borderRadius={12} />)}
          isEmpty={(history) => !getHasTransferHistory(history)}
          empty={
            <EmptyState
              icon="arrows-left-right-regular"
              title="No transfers yet"
              text="Your transfers will show up here."
            />
          }
        >
          {({ transfers = [] }) =>
            transfers.map((transfer, index) => (
              <TransferRow key={transfer.balanceTransferId ?? String(index)} transfer={transfer} />
            ))
          }
        </QueryView>
      </Box>
    </>
  );
}
