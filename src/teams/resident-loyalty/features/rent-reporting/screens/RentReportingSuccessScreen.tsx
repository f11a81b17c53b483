import { Redirect } from '@app/navigation/Redirect';
import { SegmentEventType, SegmentScreen, SegmentSection } from '@core/services/analytics/event-types';
import { trackEvent } from '@core/services/analytics/session-analytics';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { ResultPage } from '@kit/screen/ResultPage';
import { RentReportingTrackingEvents } from '../events';
import { useRentReporting } from '../hooks';
import { LeaseSummary } from '../parts/LeaseSummary';
import { WithEnrollment } from '../parts/WithEnrollment';

export default function RentReportingSuccessScreen({ route }: ScreenProps<'RentReportingSuccess'>) {
  const { navigateTo, navigateToModal } = useZelkNavigation();
  const { records } = useRentReporting();
  const enrollment = records.find(({ id }) => id === route.params?.enrollmentId);

  // A link can name no enrollment, or one that doesn't exist.
  if (!enrollment) {
    return (
      <Page title="Rent reporting">
        <WithEnrollment>{() => <Redirect to="RentReportingView" />}</WithEnrollment>
      </Page>
    );
  }

  const track = (code: string) =>
    void trackEvent(SegmentEventType.CLICK, {
      code,
      section: SegmentSection.RENT_REPORTING,
      screen: SegmentScreen.RENT_REPORTING_CONFIRMATION,
      metadata: { type: enrollment.network ?? 'INN', status: enrollment.enrollmentStatus },
    });

  function done() {
    track(RentReportingTrackingEvents.CLICK_DONE);
    navigateTo('RentHome');
  }

  function openCreditBoost() {
    track(RentReportingTrackingEvents.CLICK_CREDIT_BOOST);
    navigateToModal('CreditBoostModal');
  }

  return (
    <ResultPage
      status="success"
      title="You’re enrolled in rent reporting"
      text="We’ll report your on-time payments to the credit bureaus each month."
      action={{ label: 'See your Credit Boost', onPress: openCreditBoost }}
      onDone={done}
    >
      <LeaseSummary lease={enrollment} />
    </ResultPage>
  );
}
