import { getRentReportingRecords } from '@core/features/rent-reporting/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRowGroup } from '@kit/screen/loading';
import { ClosureStep } from '../parts/ClosureStep';
import { LeaseCard } from '../parts/LeaseCard';
import { NotChecked } from '../parts/NotChecked';
import { useFirstRead } from '../use-first-read';

const NEXT = 'DisableAutoPay';

export default function UnenrollRentReporting() {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  // In its place, so that the way back skips a step that had nothing to show.
  const skip = () => navigation.replace(NEXT);
  const read = useFirstRead(
    () => dispatch(getRentReportingRecords()).unwrap(),
    ({ isEnrolled }) => {
      if (!isEnrolled) skip();
    },
  );
  const isShown = read.state === 'read' && read.data.isEnrolled;
  const isLooking = !isShown && read.state !== 'failed';

  function describe() {
    if (isLooking) return { title: 'Checking your rent reporting' };
    if (!isShown) return { title: 'Your rent reporting' };
    const text = 'Your rent payments will no longer build your credit. Past payments will stay on your credit report.';
    return { title: 'Rent reporting will stop', text };
  }

  return (
    <ClosureStep
      testID="unenroll-rent-reporting"
      {...describe()}
      next={NEXT}
      isLoading={isLooking}
      offReason={read.state === 'failed' && 'Check your rent reporting first'}
    >
      {read.state === 'failed' && <NotChecked what="your rent reporting" onRetry={read.retry} onGoOn={skip} />}
      {isShown &&
        read.data.records
          .filter(({ enrollmentStatus }) => enrollmentStatus !== 'COMPLETED')
          .map((lease) => <LeaseCard key={lease.id} lease={lease} />)}
      {isLooking && <LoadingRowGroup />}
    </ClosureStep>
  );
}
