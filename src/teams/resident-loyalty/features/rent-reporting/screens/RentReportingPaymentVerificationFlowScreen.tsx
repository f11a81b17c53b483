import { needsVerification, setCurrentEnrollmentId } from '@core/features/rent-reporting/state';
import type { RentReportingRecord } from '@core/features/rent-reporting/types';
import { useAppDispatch } from '@core/features/store/hooks';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { trackModalView } from '@core/services/analytics/product-analytics';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect } from 'react';
import { PaymentVerificationTrackingEvents } from '../events';
import { useCurrentEnrollment, useRentReporting } from '../hooks';
import { useGetVerificationFlowQuery } from '../requests';
import { EarlyLeaseCompletion, LongTermConcession } from '../verification/amendments';
import { ChooseBankAccount } from '../verification/ChooseBankAccount';
import { ChooseTransactions } from '../verification/ChooseTransactions';
import { FALLBACK_ERROR_STEP, isOutcome, resolveStep } from '../verification/rules';
import {
  ConfirmationStep,
  ErrorStep,
  InfoStep,
  NothingToVerify,
  SingleOptionSelectionStep,
} from '../verification/steps';

interface ClientOnlyProps {
  component: string;
  record: RentReportingRecord;
  account?: WalletBankAccount;
}

function ClientOnlyStep({ component, record, account }: ClientOnlyProps) {
  switch (component) {
    case 'ChooseBankAccount':
      return <ChooseBankAccount />;
    case 'ChooseTransactions':
      // A link brings no account.
      return account ? <ChooseTransactions account={account} enrollmentId={record.id} /> : <ChooseBankAccount />;
    case 'LongTermConcession':
      return <LongTermConcession record={record} />;
    case 'EarlyLeaseCompletion':
      return <EarlyLeaseCompletion record={record} />;
    default:
      return <ErrorStep step={FALLBACK_ERROR_STEP} />;
  }
}

/**
 * The current lease, or for a link the one that has a payment to verify: the member may have looked at another one since.
 * A notification may know of that payment before the app does. Whoever comes back from one lease gets the next, but never
 * in the middle of the steps.
 */
function useLeaseToVerify(isLinked: boolean) {
  const dispatch = useAppDispatch();
  const { records, isRefreshed, query } = useRentReporting();
  const currentRecord = useCurrentEnrollment();
  const hasTask = currentRecord !== undefined && needsVerification(currentRecord);
  const isFocused = useIsFocused();
  const canChoose = isLinked && isRefreshed && isFocused && !hasTask;
  const choose = useEffectEvent(() => {
    const lease = records.find(needsVerification);
    if (lease) dispatch(setCurrentEnrollmentId(lease.id));
  });
  useLayoutEffect(() => {
    if (canChoose) choose();
  }, [canChoose]);
  const isKnown = !isLinked || hasTask || isRefreshed;
  return { currentRecord, hasTask, query: isKnown ? query : { ...query, currentData: undefined } };
}

export default function RentReportingPaymentVerificationFlowScreen({
  route,
}: ScreenProps<'RentReportingPaymentVerificationFlow'>) {
  const { stepId, stepData, selectedBankAccount } = route.params ?? {};
  const { currentRecord, hasTask, query: recordsQuery } = useLeaseToVerify(stepData === undefined);
  const flowQuery = useGetVerificationFlowQuery();
  const step = stepData ?? (flowQuery.currentData && resolveStep(flowQuery.currentData, stepId));

  useEffect(() => {
    if (!stepId) void trackModalView(PaymentVerificationTrackingEvents.SHEET_OPENED);
  }, [stepId]);

  if (!step || !recordsQuery.currentData) {
    return (
      <Page>
        {step ? (
          <QueryView query={recordsQuery} errorTitle="We couldn’t load your rent reporting" />
        ) : (
          <QueryView query={flowQuery} errorTitle="We couldn’t load payment verification" />
        )}
      </Page>
    );
  }
  // Also when a step is shown again after a submission whose response was lost.
  if (!currentRecord || !(hasTask || isOutcome(step))) return <NothingToVerify />;
  switch (step.type) {
    case 'client_only':
      return <ClientOnlyStep component={step.component} record={currentRecord} account={selectedBankAccount} />;
    case 'info':
      return <InfoStep step={step} />;
    case 'confirmation':
      return <ConfirmationStep step={step} />;
    case 'single_option_selection':
      return <SingleOptionSelectionStep step={step} />;
    case 'error':
      return <ErrorStep step={step} />;
    default:
      return <ErrorStep step={FALLBACK_ERROR_STEP} />;
  }
}
