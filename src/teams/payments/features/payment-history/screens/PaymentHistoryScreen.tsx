import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import { useLoadedHome } from '@core/features/residence/use-loaded-home';
import { isConnectedUnit } from '@core/features/unit-connection/rules';
import { useUserUnits } from '@core/features/unit-connection/use-user-units';
import { useUser } from '@core/features/user/use-user';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { ChipGroup } from '@kit/controls/chips/ChipGroup';
import { ChipMenu } from '@kit/controls/chips/ChipMenu';
import { LoadingRows } from '@kit/screen/loading';
import { PageFrame } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { documentFileName, generatePaymentHistoryHTML } from '../documents';
import { DownloadButton } from '../parts/DownloadButton';
import { PaymentList } from '../parts/PaymentList';
import { RecentPaymentCard } from '../parts/RecentPaymentCard';
import {
  getPaymentsRangeLabel,
  hasLedger,
  matchesStatus,
  STATUS_FILTERS,
  type StatusFilter,
  toExportList,
  yearOf,
} from '../rules';
import { FRESH, usePaymentsQuery } from '../use-payments-query';

const ALL_YEARS = 'All years';

function historyDocument(payments: PaymentHistoryItem[], payer: string) {
  const list = toExportList(payments);
  return {
    html: generatePaymentHistoryHTML(list, getPaymentsRangeLabel(list), payer),
    fileName: documentFileName('payment_history'),
    title: 'Payment history',
  };
}

function NoPayments({ home, status }: Pick<ReturnType<typeof useLoadedHome>, 'home' | 'status'>) {
  const { navigateTo } = useZelkNavigation();
  if (status === 'loading') return <LoadingRows count={6} />;
  if (status === 'loaded' && !home) {
    return (
      <EmptyState
        icon="house-regular"
        title="Choose your home first"
        text="Your payments are listed with the home they’re for."
        action={{ label: 'Choose or add a home', onPress: () => navigateTo('UnitSelectorModal') }}
      />
    );
  }
  if (home?.isMortgage) return <EmptyState icon="receipt-regular" title="No other payments" />;
  return (
    <EmptyState
      icon="receipt-regular"
      title="No payments yet"
      text="Once you pay for your current home with Zelk, your payments will show up here."
    />
  );
}

/** Each home has a history of its own. This stands below the payments, where it moves nothing as the homes come in. */
function OtherHomesPayments({ homeUuid }: { homeUuid: string }) {
  const { navigateTo } = useZelkNavigation();
  const hasOthers = useUserUnits().currentData?.some((unit) => isConnectedUnit(unit) && unit.uuid !== homeUuid);
  if (!hasOthers) return null;
  return (
    <Box pt="padding-xl">
      <RowGroup>
        <LinkRow
          icon="house-regular"
          title="Payments for another home"
          note="Switch to that home to see them"
          onPress={() => navigateTo('UnitSelectorModal')}
        />
      </RowGroup>
    </Box>
  );
}

/** Every payment that the member has made for their home. The download holds the payments that the filters leave. */
export default function PaymentHistoryScreen() {
  const { navigateTo } = useZelkNavigation();
  const { fullName } = useUser();
  const { home, status: homeStatus } = useLoadedHome();
  const { loadAttempted } = useSelector(selectPropertyUnit);
  const query = usePaymentsQuery(FRESH);
  const [year, setYear] = useState(ALL_YEARS);
  const [status, setStatus] = useState<StatusFilter>();
  const all = query.currentData ?? [];
  const years = [ALL_YEARS, ...new Set(all.map(yearOf))];
  const shown = all.filter(
    (payment) => (year === ALL_YEARS || yearOf(payment) === year) && (!status || matchesStatus(payment, status)),
  );

  function clearFilters() {
    setYear(ALL_YEARS);
    setStatus(undefined);
  }

  const header = (
    <Box gap="between-md" pt="padding-md" pb="padding-md">
      {(all.length > 0 || !(query.currentData || query.isError)) && <RecentPaymentCard payment={all[0]} />}
      {hasLedger(home, loadAttempted ? undefined : all[0]) && (
        <LinkRow
          icon="list-bullets-regular"
          title="Resident ledger"
          note="Charges and payments on your lease"
          onPress={() => navigateTo('LedgerHistory')}
        />
      )}
      {home?.isMortgage && (
        <LinkRow
          icon="house-line-regular"
          title="Mortgage payments"
          note="What you’ve paid toward your loan"
          onPress={() => navigateTo('MortgagePaymentHistory')}
        />
      )}
      {all.length > 0 && (
        <ChipGroup layout="row">
          <ChipMenu
            content={year}
            isSelected={year !== ALL_YEARS}
            menuData={years.map((label) => ({ id: label, label, variant: 'select-check' }))}
            selectedIds={[year]}
            onMenuSelect={(id) => setYear(String(id))}
          />
          {(Object.keys(STATUS_FILTERS) as StatusFilter[]).map((filter) => (
            <ChipFilter
              key={filter}
              content={filter}
              isSelected={filter === status}
              onPress={() => setStatus(filter === status ? undefined : filter)}
            />
          ))}
        </ChipGroup>
      )}
      <SearchCount search={`${year} ${status}`} count={query.currentData && shown.length} />
    </Box>
  );

  const placeholder = (
    <QueryView
      query={query}
      errorTitle="We couldn’t load your payments"
      loading={<LoadingRows count={6} />}
      empty={<NoPayments home={home} status={homeStatus} />}
    >
      {() => (
        <EmptyState
          icon="funnel-regular"
          title="No payments match"
          action={{ label: 'Clear filters', onPress: clearFilters }}
        />
      )}
    </QueryView>
  );

  return (
    <PageFrame
      testID="payment-history"
      title="Payment history"
      action={
        shown.length > 0 && <DownloadButton label="Download PDF" build={() => historyDocument(shown, fullName)} />
      }
    >
      <PaymentList
        payments={shown}
        header={header}
        placeholder={placeholder}
        footer={query.currentData && home?.uuid ? <OtherHomesPayments homeUuid={home.uuid} /> : undefined}
        onRefresh={query.refetch}
      />
    </PageFrame>
  );
}
