import useAutopay, { useLoadAutopay } from '@app/shared/home/use-autopay';
import { useAutopayObstacle } from '@app/shared/home/use-method-obstacle';
import { useAutopayDate, useMayRunToday } from '@app/shared/home/use-next-run';
import { useLeaseManagementData } from '@core/features/lease-management/hooks';
import { useGetHouseholdInformationByLeaseIdQuery } from '@core/features/lease-management/requests';
import type { LeaseEntry } from '@core/features/lease-management/types';
import { formatLeaseAddress, getLeaseExpiration } from '@core/features/leases/rules';
import { describeLeaseDates, getAutopayStatusText } from '@core/features/leases/texts';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import { displayStatusOf } from '@core/features/payment-history/status';
import { useCurrentUnit } from '@core/features/residence/use-current-unit';
import { toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { TitledSheet } from '@kit/sheets/TitledSheet';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { AwardsRow } from '../../awards/parts/AwardsRow';
import { LeaseCalloutCard } from '../../lease-callout/LeaseCalloutCard';
import { documentToRead } from '../../lease-callout/offer';
import { LeaseFaqs } from '../parts/LeaseFaqs';
import { LeasePickerList } from '../parts/LeasePickerList';
import { formatRent, Info, InnerContainer, SelectedLease } from '../parts/layout';
import { UnitOverviewCard, UnitOverviewCardContent } from '../parts/UnitOverviewCard';
import { useOpenLeaseDocument } from '../use-lease-document';

const TITLE = 'My lease';

export default function MyLease() {
  const { unit } = useCurrentUnit();
  const notice = unit?.inNetwork === false && <UnitOverviewCard isCurrentLeaseInfoCard />;
  return (
    <SelectedLease title={TITLE} emptyTitle="No lease on file" emptyNotice={notice}>
      {(entry) => <Lease entry={entry} />}
    </SelectedLease>
  );
}

function AutopayStatus() {
  const { autopayConfig, navigateToAutopay } = useAutopay();
  useLoadAutopay(true);
  const obstacle = useAutopayObstacle(autopayConfig);
  const payments = useGetPaymentHistoryQuery({}).currentData?.payments ?? [];
  const nextRun = useAutopayDate();
  // Its page tells the two days apart.
  const nextProcessingDate = useMayRunToday() ? undefined : nextRun;
  const { title, description } = getAutopayStatusText(
    autopayConfig && { ...autopayConfig, nextProcessingDate },
    payments.map((payment) => ({
      isAutopayment: payment.isAutoPay,
      time: payment.time,
      status: displayStatusOf(payment),
    })),
    toLocalDay(useToday()),
    obstacle,
  );
  if (!title) return null;
  return (
    <RowGroup>
      <LinkRow icon="credit-card-regular" title={title} note={description} onPress={() => navigateToAutopay()} />
    </RowGroup>
  );
}

/** The overview card judges the network by the current home, which may be another one or have failed to load. */
function UnitFacts({ lease }: Pick<LeaseEntry, 'lease'>) {
  const { unit, loading } = useCurrentUnit();
  const { currentData } = useGetHouseholdInformationByLeaseIdQuery({ leaseId: lease.leaseId });
  if (!loading && !unit?.inNetwork) {
    return currentData && <UnitOverviewCardContent isCurrentLeaseInfoCard={false} data={currentData} />;
  }
  return <UnitOverviewCard isCurrentLeaseInfoCard={lease.isCurrentLease} leaseId={lease.leaseId} />;
}

function Lease({ entry }: { entry: LeaseEntry }) {
  const { lease, type } = entry;
  const { leases } = useLeaseManagementData();
  const { ref, open: openPicker, close: closePicker } = useZelkSheet();
  const documentKey = documentToRead(entry);
  const { open, isOpening } = useOpenLeaseDocument(documentKey ?? { leaseId: lease.leaseId });
  const dates = describeLeaseDates(lease);
  const daysLeft = getLeaseExpiration(lease.endDate, toLocalDay(useToday())).leaseExpirationDaysLeft;
  return (
    <Page
      title={TITLE}
      heading={formatLeaseAddress(lease).join(', ')}
      description={lease.address}
      mask
      action={<LeaseFaqs faqType={type} leasingContactEmail={lease.leasingContactEmail} />}
    >
      {(dates || lease.monthlyRentCents !== undefined) && (
        <InnerContainer>
          <Box flexDirection="row" columnGap="between-3xl" flexWrap="wrap">
            {lease.monthlyRentCents !== undefined && <Info label="Rent" value={formatRent(lease.monthlyRentCents)} />}
            {type !== 'new-lease' && daysLeft !== null && daysLeft >= 0 && (
              <Info label="Days left" value={String(daysLeft)} />
            )}
          </Box>
          {dates && <Secondary.Sm>{dates}</Secondary.Sm>}
        </InnerContainer>
      )}
      <LeaseCalloutCard />
      <UnitFacts lease={lease} />
      <RowGroup>
        {documentKey && (
          <LinkRow
            icon="document-lines-regular"
            title="Read your lease"
            note={isOpening ? 'Opening…' : 'PDF'}
            onPress={open}
          />
        )}
        <AwardsRow />
        {leases.length > 1 && (
          <LinkRow
            icon="buildings-regular"
            title="Switch lease"
            note={`You have ${leases.length} leases`}
            onPress={openPicker}
          />
        )}
      </RowGroup>
      {/* Last: it takes several answers, and would push away the rows below it. */}
      {lease.isCurrentLease && <AutopayStatus />}
      <TitledSheet ref={ref} title="Your leases">
        <LeasePickerList onClose={closePicker} />
      </TitledSheet>
    </Page>
  );
}
