import { useTask } from '@app/shared/tasks/use-task';
import type { RentReportingForm } from '@core/features/rent-reporting/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { getZelkError } from '@core/services/errors/readers';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { pickDocuments } from '@platform/file-picker';
import { useState } from 'react';
import { useHomeForm } from '../../../parts/use-home-form';
import { RentReportingTrackingEvents, trackFailure } from '../events';
import { useEnroll } from '../hooks';
import { getLeaseUploadUrl, LEASE_UPLOAD_FAILED, retryExtractLease, uploadOONLease } from '../requests';
import { isLeaseReportable, mayStillRead } from '../rules';
import { LeaseSummary } from './LeaseSummary';
import { RentReportingImage } from './pictures';
import { LeaseFormSheet } from './RentReportingLeaseForm';
import { RentReportingPastPayments } from './RentReportingPastPayments';
import { TermsButton } from './TermsButton';

const MAX_LEASE_BYTES = 25 * 1024 * 1024;

const PROBLEMS = {
  wrongFile: 'Choose a PDF that’s 25 MB or smaller.',
  denied: 'Allow Zelk to access your files in Settings, then try again.',
  notUploaded: 'We couldn’t upload your lease. Please try again.',
  notRead: 'We couldn’t read your lease. Make sure it’s the complete PDF and try again.',
  notReady: 'We don’t have your lease details yet. Check again in a moment.',
};

function useLeaseUpload(onRead: (prefill: RentReportingForm) => void) {
  const dispatch = useAppDispatch();
  const { isRunning: isBusy, run } = useTask();
  const [problem, setProblem] = useState<keyof typeof PROBLEMS>();

  function keep(prefill: RentReportingForm) {
    // Or the member who goes back to upload another lease could only check for this one again.
    setProblem(undefined);
    onRead(prefill);
  }

  function explain(failure: unknown) {
    const error = getZelkError(failure);
    if (error.code === LEASE_UPLOAD_FAILED) return setProblem('notUploaded');
    const isReading = mayStillRead(error);
    const { ERROR_EXTRACTING_LEASE, ERROR_EXTRACTING_LEASE_TIMEOUT } = RentReportingTrackingEvents;
    const event = isReading ? ERROR_EXTRACTING_LEASE_TIMEOUT : ERROR_EXTRACTING_LEASE;
    trackFailure(event, { type: 'OON', error: error.code });
    setProblem(isReading ? 'notReady' : 'notRead');
  }

  async function upload() {
    void trackButtonClick(RentReportingTrackingEvents.CLICK_UPLOAD_LEASE, { type: 'OON' });
    const picked = await pickDocuments({ types: ['application/pdf'], maxBytes: MAX_LEASE_BYTES }).catch(
      () => undefined,
    );
    if (!picked) return setProblem('notUploaded');
    if (picked.status === 'cancelled') return;
    if (picked.status === 'denied') return setProblem('denied');
    const [file] = picked.files;
    if (!file) return setProblem('wrongFile');
    setProblem(undefined);
    await run(async () => {
      const address = await dispatch(getLeaseUploadUrl());
      if (!getLeaseUploadUrl.fulfilled.match(address)) return setProblem('notUploaded');
      await dispatch(uploadOONLease({ fileUri: file.uri, uploadUrl: address.payload.uploadUrl }))
        .unwrap()
        .then(keep, explain);
    });
  }

  const checkAgain = () => run(() => dispatch(retryExtractLease()).unwrap().then(keep, explain));

  return { upload, checkAgain, isBusy, problem };
}

export function OONEnrollScreen() {
  const [lease, setCurrentData] = useHomeForm<RentReportingForm | undefined>('uploaded_lease', undefined);
  /** They went back to the upload. Until another lease is read, this one stays for whoever only looks something up. */
  const [isReplacing, setIsReplacing] = useState(false);
  const currentData = isReplacing ? undefined : lease;
  const { upload, checkAgain, isBusy, problem } = useLeaseUpload((read) => {
    setCurrentData(read);
    setIsReplacing(false);
  });
  const { enroll, isEnrolling, error } = useEnroll('OON', () => setCurrentData(undefined), currentData);
  const sheet = useZelkSheet();
  const uploadAnother = () => setIsReplacing(true);
  // The system's back button and gesture do the same as the header's. An enrollment replaces this screen.
  useStepBack(currentData !== undefined && !isEnrolling, uploadAnother);

  if (currentData) {
    const confirm = () => (isLeaseReportable(currentData) ? enroll(currentData) : sheet.open());
    return (
      <Page
        key="lease"
        heading="Confirm your lease"
        description="Here’s what we found in your lease. Edit anything that doesn’t look right."
        onLeave={isEnrolling ? undefined : uploadAnother}
        footer={
          <>
            <ErrorText isTriedAgain={isEnrolling}>{error}</ErrorText>
            <Button
              content="Confirm and enroll"
              size="large"
              behavior="fill"
              isLoading={isEnrolling}
              onPress={confirm}
            />
          </>
        }
      >
        <LeaseSummary lease={currentData} onEdit={sheet.open} />
        <RentReportingPastPayments form={currentData} onChange={setCurrentData} />
        <TermsButton />
        <Secondary.Xs>
          By enrolling, you confirm these details are correct and agree to the rent reporting terms.
        </Secondary.Xs>
        <LeaseFormSheet sheet={sheet} currentData={currentData} setCurrentData={setCurrentData} />
      </Page>
    );
  }
  const canCheckAgain = problem === 'notReady';
  return (
    <Page
      heading="Upload your lease"
      description="We’ll read it and fill in the details for you to review."
      footer={
        <Box gap="between-sm">
          <ErrorText isTriedAgain={isBusy}>{problem && PROBLEMS[problem]}</ErrorText>
          <Button
            content={canCheckAgain ? 'Check again' : 'Upload lease'}
            size="large"
            behavior="fill"
            isLoading={isBusy}
            onPress={canCheckAgain ? checkAgain : upload}
          />
          {canCheckAgain && (
            <Button
              content="Upload another lease"
              size="large"
              behavior="fill"
              color="secondary"
              isWaiting={isBusy}
              onPress={upload}
            />
          )}
        </Box>
      }
    >
      <RentReportingImage />
      <RowGroup title="What we need">
        <ItemRow icon="upload-simple-regular" title="Your signed lease" note="One PDF, up to 25 MB" />
        <ItemRow icon="house-line-regular" title="Your name and address" note="They should match your account" />
        <ItemRow icon="calendar-blank-regular" title="Your rent and lease dates" note="You can correct these next" />
      </RowGroup>
    </Page>
  );
}
