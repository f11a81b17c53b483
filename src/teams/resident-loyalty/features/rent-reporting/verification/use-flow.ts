import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { getRentReportingRecords } from '@core/features/rent-reporting/requests';
import { selectCurrentRentReportingRecord } from '@core/features/rent-reporting/state';
import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { replaceScreens } from '@core/services/navigation/replace-screens';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useIsFocused } from '@react-navigation/native';
import { PaymentVerificationTrackingEvents } from '../events';
import { usePaymentVerificationStepIds } from '../hooks';
import {
  type Amendment,
  useAmendPaymentMutation,
  useGetVerificationFlowQuery,
  useVerifyTransactionsMutation,
} from '../requests';
import { FALLBACK_ERROR_STEP, isErrorStep } from './rules';

const ROUTE = 'RentReportingPaymentVerificationFlow';
const OVERVIEW = 'RentReportingView';

/** Moving through the flow and submitting to it, for one step. */
export function useFlow() {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const isFocused = useIsFocused();
  const record = useShallowEqualSelector(selectCurrentRentReportingRecord);
  const steps = useGetVerificationFlowQuery().currentData?.steps ?? {};
  const { paymentVerificationStepIds: remediationStepIds } = usePaymentVerificationStepIds();
  const [amendPayment, amending] = useAmendPaymentMutation();
  const [verifyTransactions, verifying] = useVerifyTransactionsMutation();

  function push(stepId: string) {
    if (navigation.isFocused()) navigation.push(ROUTE, { stepId, stepData: steps[stepId] });
  }

  /** The next step, or a notice for whoever has left the flow. */
  function conclude(stepId: string) {
    if (!isErrorStep(stepId)) showReceipt('We updated your rent reporting', () => push(stepId));
    else if (!showRefusal(FALLBACK_ERROR_STEP.title, 'Check your reporting history.')) push(stepId);
  }

  function back() {
    void trackButtonClick(PaymentVerificationTrackingEvents.BACK_BUTTON_CLICKED, { stepId: remediationStepIds.at(-1) });
    goBack();
  }

  function close() {
    void trackButtonClick(PaymentVerificationTrackingEvents.SHEET_CLOSED, { stepId: remediationStepIds.at(-1) });
    // A link opens the flow without the overview. Going back from there must not lead into the steps.
    const isOverviewOpen = navigation.getState().routes.some(({ name }) => name === OVERVIEW);
    replaceScreens((name) => name === ROUTE, isOverviewOpen ? undefined : { name: OVERVIEW });
  }

  /** `nextStep` names the step that follows an accepted amendment. */
  async function amend(amendment: Amendment, nextStep: (isPending: boolean) => string | undefined) {
    if (!record) return;
    const { data } = await amendPayment({ ...amendment, legacyRentCreditReportId: record.id, remediationStepIds });
    // After a failure too: only the response may have been lost.
    void dispatch(getRentReportingRecords());
    const stepId = data ? nextStep(data.periodStatus === 'PAYMENT_VERIFICATION_PENDING') : 'asyncRequestError';
    if (stepId) conclude(stepId);
  }

  async function verify(bankAccountId: number, transactionIds: string[]) {
    if (!record || transactionIds.length === 0) return;
    const submission = { legacyRentCreditReportId: record.id, bankAccountId, transactionIds, remediationStepIds };
    const { data } = await verifyTransactions(submission);
    void dispatch(getRentReportingRecords());
    if (data?.periodStatus === 'PAYMENT_VERIFICATION_PENDING') return conclude('paymentVerificationPendingError');
    conclude(data && steps.verifiedTransactionsSuccess ? 'verifiedTransactionsSuccess' : 'asyncRequestError');
  }

  const isSubmitted = amending.isSuccess || verifying.isSuccess;
  return {
    record,
    steps,
    push,
    back,
    close,
    amend,
    verify,
    /** For the buttons that submit. Whoever comes back to a step that was accepted reads why it can't be sent again. */
    submitting: {
      isLoading: amending.isLoading || verifying.isLoading || (isSubmitted && !isFocused),
      offReason: isSubmitted && 'You’ve already sent this',
    },
  };
}
