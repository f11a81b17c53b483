import { useTask } from '@app/shared/tasks/use-task';
import { useOpenConcierge } from '@concierge/open/use-open-concierge';
import { getRentReportingRecords, removeRentReportingRecord } from '@core/features/rent-reporting/requests';
import type { RentReportingRecord } from '@core/features/rent-reporting/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { getAllUnits } from '@core/features/unit-connection/actions';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { isZelkError } from '@core/services/errors/readers';
import { RentReportingErrors } from '@core/services/errors/zelk-error-codes';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { countLeftOut } from '@core/services/network/schema';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Body, Heading } from '@kit/typography/families';
import { LeaseSummary } from '../parts/LeaseSummary';
import { LeaseFormSheet } from '../parts/RentReportingLeaseForm';
import { WithEnrollment } from '../parts/WithEnrollment';
import { REMOVAL } from '../texts';

const ON_ERROR = 'validation/foreground/content/on-error-container';

const RemovalWarning = () => (
  <>
    <Box
      flexDirection="row"
      gap="between-sm"
      p="padding-2xl"
      radius="radius-lg"
      bg="validation/background/error-container"
    >
      <Icon token="info-regular" size="content-sm" color={ON_ERROR} />
      <Box flex={1}>
        <Body.Sm color={ON_ERROR}>{REMOVAL.warning}</Body.Sm>
      </Box>
    </Box>
    <Secondary.Sm>{REMOVAL.consequences}</Secondary.Sm>
  </>
);

function Enrollment({ record }: { record: RentReportingRecord }) {
  const dispatch = useAppDispatch();
  const { moveOnTo, navigateTo } = useZelkNavigation();
  const openConcierge = useOpenConcierge();
  const editSheet = useZelkSheet();
  const { ref: removalRef, open: openRemoval, close: closeRemoval } = useZelkSheet();
  const { isRunning: isRemoving, run } = useTask(REMOVAL.failed);
  const canEdit = record.enrollmentStatus !== 'COMPLETED';
  // Unless the service says that nothing was reported, the member gets the full warning.
  const isReported = record.hasReportedPayments !== false;

  /** Only the response to the removal may have been lost. */
  async function isGone() {
    const leftOut = countLeftOut();
    const loaded = await dispatch(getRentReportingRecords());
    // A record that can't be read may be this one.
    if (!getRentReportingRecords.fulfilled.match(loaded) || countLeftOut() !== leftOut) return false;
    return loaded.payload.records.every(({ id }) => id !== record.id);
  }

  async function handleDelete() {
    const result = await dispatch(removeRentReportingRecord(record.id));
    const isRemoved = removeRentReportingRecord.fulfilled.match(result) || (await isGone());
    closeRemoval();
    if (isRemoved) {
      void dispatch(getAllUnits());
      showToast({ title: 'Your enrollment was removed', type: 'positive', duration: 6000 });
      moveOnTo('RentHome');
      return;
    }
    const isTooLate = isZelkError(result.payload, RentReportingErrors.UPDATE_TIME_EXCEEDED);
    showToast({
      title: isTooLate ? REMOVAL.tooLate : getErrorMessage(result.payload, REMOVAL.failed),
      type: 'negative',
      duration: 6000,
    });
  }

  return (
    <>
      <LeaseSummary lease={record} onEdit={canEdit ? editSheet.open : undefined} />
      {canEdit && <Secondary.Xs>Changes apply to payments we haven’t reported yet.</Secondary.Xs>}
      <RowGroup>
        <LinkRow
          icon="clock-counter-clockwise-regular"
          title="Reporting history"
          onPress={() => navigateTo('RentReportingHistory')}
        />
        <LinkRow icon="headset-regular" title="Get help" onPress={() => openConcierge()} />
      </RowGroup>
      <Button content="Remove enrollment" size="large" behavior="fill" color="secondary" onPress={openRemoval} />
      <LeaseFormSheet sheet={editSheet} isEditMode currentData={record} />
      <SheetPartial ref={removalRef} accessibilityLabel="Remove this enrollment?">
        <Box gap="between-lg">
          <Heading.Md>Remove this enrollment?</Heading.Md>
          {isReported ? <RemovalWarning /> : <Secondary.Md>{REMOVAL.nothingReported}</Secondary.Md>}
          <Box gap="between-sm">
            <Button
              content={isReported ? 'Remove from credit report' : 'Cancel enrollment'}
              size="large"
              behavior="fill"
              isLoading={isRemoving}
              onPress={() => void run(handleDelete)}
            />
            <Button content="Keep enrollment" size="large" behavior="fill" color="secondary" onPress={closeRemoval} />
          </Box>
        </Box>
      </SheetPartial>
    </>
  );
}

export default function RentReportingDetailsScreen() {
  return (
    <Page heading="Your enrollment details">
      <WithEnrollment>{(record) => <Enrollment key={record.id} record={record} />}</WithEnrollment>
    </Page>
  );
}
