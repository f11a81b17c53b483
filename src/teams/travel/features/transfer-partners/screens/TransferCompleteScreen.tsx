/*
 * Shows what became of a points transfer: on its way, complete, failed or not found. The transfer
 * is read by its id and followed while it is pending, and the receipt is redrawn from each answer.
 * When a pending transfer settles, the data that depends on it is refreshed. The receipt also
 * checks that the transfer belongs to the partner from the route before it shows any amounts.
 */
import { useAppDispatch } from '@core/features/store/hooks';
import { refreshAfterTransfer, useGetTransferQuery } from '@core/features/transfer-partners/requests';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { formatPoints } from '@core/services/format/amounts';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { ownValue } from '@core/services/utilities/own-value';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ResultPage } from '@kit/screen/ResultPage';
import { ItemRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { skipToken } from '@reduxjs/toolkit/query';
import { useEffect, useRef } from 'react';
import { PartnerIcon } from '../parts/PartnerIcon';
import { PartnerLoader } from '../parts/PartnerLoader';

const FOLLOW_EVERY_MS = 5000;

/** A partner can take a while to accept or turn down the points. Either changes a balance, and what is left of a bonus. */
function useTransfer(transactionId?: string) {
  const isFocused = useIsFocused();
  const dispatch = useAppDispatch();
  // Without an id nothing is requested, and the receipt falls through to its not-found state.
  const query = useGetTransferQuery(transactionId ?? skipToken);
  const isPending = query.currentData?.status === 'PENDING';
  // A ref remembers the last state without causing a render of its own.
  const wasPending = useRef(isPending);
  useEffect(() => {
    // Only the step from pending to not pending refreshes. PENDING followed by FAILED dispatches
    // once; a receipt opened on a COMPLETED transfer starts with false and dispatches nothing.
    if (wasPending.current && !isPending) dispatch(refreshAfterTransfer());
    wasPending.current = isPending;
  }, [isPending, dispatch]);
  // Polling stops as soon as the transfer settles or another screen covers this one.
  const isWaiting = isPending && isFocused;
  // A second subscription to the same cache entry, used only for its timer. The query above keeps
  // the data when this one is skipped, so the receipt doesn't go blank as polling stops.
  useGetTransferQuery(isWaiting && transactionId ? transactionId : skipToken, {
    pollingInterval: FOLLOW_EVERY_MS,
    skipPollingIfUnfocused: true,
  });
  return query;
}

const TITLES = { COMPLETED: 'Transfer complete', PENDING: 'Transfer on its way' };

function Receipt({ partner, transactionId }: { partner: PartnerContent; transactionId?: string }) {
  const goBack = useNavigationGoBack();
  const query = useTransfer(transactionId);
  const transfer = query.currentData;

  // A transfer without an lpId is taken to be this partner's. With lpId '2' on the page of partner
  // '1', the member sees the not-found state and no amounts. An id whose transfer isn't there yet
  // goes to QueryView, which has the query to show.
  if (!transfer || (transfer.lpId ?? partner.lpid) !== partner.lpid) {
    return (
      <Page leave="close">
        {transactionId && !transfer ? (
          <QueryView query={query} errorTitle="We couldn’t load this transfer" />
        ) : (
          <EmptyState
            icon="airplane-tilt-regular"
            title="We couldn’t find this transfer"
            text="All your transfers show up in your points activity."
          />
        )}
      </Page>
    );
  }

  // A missing status becomes an empty string. It has no title of its own, so it is shown as
  // submitted, with the pending look.
  const { status = '', amount, receivedAmount, accountNumber } = transfer;
  if (status === 'FAILED') {
    // The space belongs to the amount, so the sentence reads well with and without a number.
    const kept = amount === undefined ? '' : `${formatPoints(amount)} `;
    const text = `No points were moved. Your ${kept}Zelk Points are still yours to use.`;
    return <ResultPage status="failed" title="Transfer didn’t go through" text={text} onDone={goBack} />;
  }
  // Amounts that the service left out are not drawn, while a 0 is, since the checks compare with
  // undefined. The confirmation is the start of the id in capitals: 'ab12cd34-ef56' becomes
  // AB12CD34.
  return (
    <ResultPage
      status={status === 'COMPLETED' ? 'success' : 'pending'}
      // Whatever a status that this version doesn't know means, the transfer was submitted.
      title={ownValue(TITLES, status) ?? 'Transfer submitted'}
      amount={receivedAmount === undefined ? undefined : formatPoints(receivedAmount)}
      text={receivedAmount === undefined ? undefined : partner.currencyNameLong}
      onDone={goBack}
    >
      <RowGroup>
        <ItemRow
          leading={<PartnerIcon partner={partner} />}
          title={partner.name}
          mask="note"
          note={accountNumber && `Account ${accountNumber}`}
        />
        <Box py="padding-xl">
          {amount !== undefined && <ValueLine label="Zelk Points used" value={formatPoints(amount)} />}
          <ValueLine label="Confirmation" value={transfer.transactionId.slice(0, 8).toUpperCase()} />
        </Box>
      </RowGroup>
    </ResultPage>
  );
}

export default function TransferCompleteScreen({ route }: ScreenProps<'TransferComplete'>) {
  const { recordId, transactionId } = route.params;
  return (
    <PartnerLoader recordId={recordId}>
      {(partner) => <Receipt partner={partner} transactionId={transactionId} />}
    </PartnerLoader>
  );
}
