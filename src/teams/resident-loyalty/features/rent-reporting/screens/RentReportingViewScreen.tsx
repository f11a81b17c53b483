import { needsVerification, selectIsHomeReported, setCurrentEnrollmentId } from '@core/features/rent-reporting/state';
import type { RentReportingRecord } from '@core/features/rent-reporting/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { CreditScoreBlock } from '../../credit-score/parts/CreditScoreBlock';
import { ScoreSimulation } from '../../credit-score/parts/ScoreSimulation';
import { RentReportingTrackingEvents } from '../events';
import { useLoadedProperty, usePeriodToVerify, useRentReporting } from '../hooks';
import { CreditScoreImg } from '../parts/pictures';
import { formatLeaseAddress } from '../rules';
import { DISCLAIMER } from '../texts';

function VerificationPrompt({ id }: { id: string }) {
  const period = usePeriodToVerify(id);
  const payment = period ? `your ${formatCalendarDate(period.dueOn, 'MMMM YYYY')} rent` : 'one of your rent payments';
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const color = 'validation/foreground/content/on-warning-container';
  function verify() {
    dispatch(setCurrentEnrollmentId(id));
    navigateTo('RentReportingPaymentVerificationFlow');
  }
  return (
    <Box
      gap="between-md"
      p="padding-3xl"
      radius="radius-lg"
      alignItems="flex-start"
      bg="validation/background/warning-container"
    >
      <Body.Sm color={color}>{`We couldn’t confirm ${payment}. Verify it so we can report it.`}</Body.Sm>
      <Button content="Verify payment" size="small" onPress={verify} />
    </Box>
  );
}

function describeLease(record: RentReportingRecord) {
  const { enrollmentStatus, monthlyRent } = record;
  if (enrollmentStatus === 'COMPLETED') return 'Lease ended';
  const rent = monthlyRent ? `${toCurrencyString(monthlyRent)} a month` : 'your rent';
  if (enrollmentStatus === 'ACTIVE' || needsVerification(record)) return `Reporting ${rent}`;
  // Reporting may not have begun, or may be on hold.
  return monthlyRent ? rent : undefined;
}

function Enrollments({ records }: { records: RentReportingRecord[] }) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  function openDetails(id: string) {
    dispatch(setCurrentEnrollmentId(id));
    navigateTo('RentReportingDetails');
  }
  return (
    <>
      {records.filter(needsVerification).map(({ id }) => (
        <VerificationPrompt key={id} id={id} />
      ))}
      <CreditScoreBlock />
      <RowGroup title={records.length > 1 ? 'Your leases' : 'Your lease'}>
        {records.map((record) => (
          <LinkRow
            mask
            key={record.id}
            icon="house-line-regular"
            title={formatLeaseAddress(record)}
            note={describeLease(record)}
            onPress={() => openDetails(record.id)}
          />
        ))}
      </RowGroup>
    </>
  );
}

const Introduction = () => (
  <>
    <CreditScoreImg>
      <Heading.Lg maxFontSizeMultiplier={1.75}>Build credit by paying rent</Heading.Lg>
      <Secondary.Md>Make your biggest monthly bill count toward your credit history.</Secondary.Md>
    </CreditScoreImg>
    <ScoreSimulation />
    <RowGroup>
      <ItemRow icon="trend-up-regular" title="All three bureaus" note="We report your rent every month" />
      <ItemRow icon="shield-check-regular" title="On-time payments only" note="Late payments are never reported" />
      <ItemRow icon="check-circle-regular" title="Free for members" note="No fees and no hard credit check" />
    </RowGroup>
  </>
);

export default function RentReportingViewScreen() {
  const { navigateTo, navigateToModal } = useZelkNavigation();
  const { records, query } = useRentReporting();
  const { unitUuid, isRental, inNetwork, isLoading: isLoadingHome, hasFailed } = useLoadedProperty();
  const isHomeEnrolled = useSelector(selectIsHomeReported);
  const hasRentedHome = Boolean(unitUuid) && isRental;
  const hasRecords = records.length > 0;
  // The next screen offers to load the home again.
  const canEnroll = query.currentData && (hasRentedHome ? !isHomeEnrolled : hasFailed && !hasRecords);

  useEffect(() => {
    void trackButtonClick(RentReportingTrackingEvents.CLICK_RENT_REPORTING);
  }, []);

  function enroll() {
    void trackButtonClick(RentReportingTrackingEvents.CLICK_ENROLL_NOW, { type: inNetwork ? 'INN' : 'OON' });
    navigateTo('RentReportingEnroll');
  }

  return (
    <Page
      title="Rent reporting"
      onRefresh={query.refetch}
      footer={
        canEnroll && (
          <Button
            content={hasRecords ? 'Enroll your current lease' : 'Enroll now'}
            size="large"
            behavior="fill"
            onPress={enroll}
          />
        )
      }
    >
      <QueryView query={query} errorTitle="We couldn’t load your rent reporting" empty={<Introduction />}>
        {() => <Enrollments records={records} />}
      </QueryView>
      {query.currentData && (
        <>
          {!isLoadingHome && !hasFailed && !hasRentedHome && !hasRecords && (
            <RowGroup>
              <LinkRow
                icon="house-line-regular"
                title="Choose or add the home you rent"
                note="Then you can enroll its lease"
                onPress={() => navigateTo('UnitSelectorModal')}
              />
            </RowGroup>
          )}
          <RowGroup>
            {hasRecords && (
              <LinkRow
                icon="clock-counter-clockwise-regular"
                title="Reporting history"
                onPress={() => navigateTo('RentReportingHistory')}
              />
            )}
            {hasRecords && (
              <LinkRow
                icon="chart-line-up-regular"
                title="Your Credit Boost"
                onPress={() => navigateToModal('CreditBoostModal')}
              />
            )}
            <LinkRow icon="question-regular" title="Common questions" onPress={() => navigateTo('RentReportingFaq')} />
          </RowGroup>
          <Secondary.Xs>{DISCLAIMER}</Secondary.Xs>
        </>
      )}
    </Page>
  );
}
