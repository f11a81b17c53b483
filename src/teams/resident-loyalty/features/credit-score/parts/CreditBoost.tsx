import { getRentReportingHistory } from '@core/features/rent-reporting/requests';
import { selectCurrentRentReportingRecord, selectRentReporting } from '@core/features/rent-reporting/state';
import type { RentReportingRecord } from '@core/features/rent-reporting/types';
import { useIsRental } from '@core/features/residence/use-is-rental';
import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { trackButtonClick, trackModalView } from '@core/services/analytics/product-analytics';
import { useRefetchOnAnyReturn } from '@core/services/navigation/use-refetch-on-return';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Icon } from '@kit/icons/Icon';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { useEffect } from 'react';
import { useRentReporting } from '../../rent-reporting/hooks';
import { RentReportingPaymentItem } from '../../rent-reporting/parts/RentReportingPaymentItem';
import { formatLeaseAddress } from '../../rent-reporting/rules';
import { CreditBoostTrackingEvents } from '../events';
import { useGetCreditScoreQuery } from '../hooks';
import { CreditScore } from './CreditScore';
import { RentReportingLeasePicker } from './RentReportingLeasePicker';

const RECENT_PAYMENTS = 3;

function RecentPaymentsBlock({ record, canSwitch }: { record: RentReportingRecord; canSwitch: boolean }) {
  const dispatch = useAppDispatch();
  const picker = useZelkSheet();
  const { history, historyId, historyStatus, historyError } = useShallowEqualSelector(selectRentReporting);
  const load = () => dispatch(getRentReportingHistory(record.id));
  const reload = useLoad(record.id, load);
  // The wallet's page stays mounted while the member verifies a payment elsewhere.
  useRefetchOnAnyReturn(reload);
  const isCurrent = historyId === record.id;
  const query = {
    currentData: isCurrent && historyStatus === 'loaded' ? history : undefined,
    isError: isCurrent && historyStatus === 'failed',
    error: historyError,
    refetch: load,
  };
  return (
    <>
      <RowGroup title="Recent payments">
        <ItemRow
          mask
          icon="house-line-regular"
          title={formatLeaseAddress(record)}
          trailing={
            canSwitch ? <Icon token="caret-down-regular" size="content-xs-h" color={SECONDARY_COLOR} /> : undefined
          }
          onPress={canSwitch ? picker.open : undefined}
        />
        <QueryView
          query={query}
          errorTitle="We couldn’t load your payments"
          empty={
            <EmptyState icon="receipt-regular" title="No payments yet" text="Your rent payments will show up here." />
          }
        >
          {(entries) => (
            <Rows>
              {entries.slice(0, RECENT_PAYMENTS).map((entry) => (
                <RentReportingPaymentItem key={entry.dueOn} entry={entry} />
              ))}
            </Rows>
          )}
        </QueryView>
      </RowGroup>
      <RentReportingLeasePicker sheet={picker} />
    </>
  );
}

function HomeScoreBlock() {
  const { navigateTo } = useZelkNavigation();
  function browseHomes() {
    void trackButtonClick(CreditBoostTrackingEvents.BROWSE_HOMES);
    navigateTo('HomesMap');
  }
  return (
    <RowGroup>
      <LinkRow
        icon="house-line-regular"
        title="Browse homes"
        note="A higher score can mean a lower mortgage rate"
        onPress={browseHomes}
      />
    </RowGroup>
  );
}

/** The score, the latest reported payments and the way to the home search. */
export function CreditBoost() {
  const { navigateTo } = useZelkNavigation();
  const { records, query } = useRentReporting();
  // The score brings a chart and advice, which would push these rows away from under the finger.
  const isWaiting = useBriefWait(useGetCreditScoreQuery().isLoading || (!query.currentData && !query.isError));
  const currentRecord = useShallowEqualSelector(selectCurrentRentReportingRecord);
  useEffect(() => {
    void trackModalView(CreditBoostTrackingEvents.VIEW_LANDING_PAGE);
  }, []);
  const isRental = useIsRental();
  const invitation = isRental && (
    <RowGroup>
      <LinkRow
        icon="trend-up-regular"
        title="Report your rent"
        note="Build credit with every on-time payment"
        onPress={() => navigateTo('RentReportingView')}
      />
    </RowGroup>
  );
  return (
    <>
      <CreditScore />
      {!isWaiting && (
        <>
          <QueryView query={query} errorTitle="We couldn’t load your rent reporting" empty={invitation}>
            {() => currentRecord && <RecentPaymentsBlock record={currentRecord} canSwitch={records.length > 1} />}
          </QueryView>
          <HomeScoreBlock />
        </>
      )}
    </>
  );
}
