import { useCheckoutError } from '@app/shared/forms/use-checkout-error';
import { useTask } from '@app/shared/tasks/use-task';
import { useHomeReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useCheckoutSettings } from '@core/features/bill-pay/use-checkout-settings';
import { getRentReportingRecords, submitRentReportingForm } from '@core/features/rent-reporting/requests';
import {
  selectCurrentEnrollmentId,
  selectRentReporting,
  selectRentReportingRecords,
  setCurrentEnrollmentId,
  setRentReportingForm,
} from '@core/features/rent-reporting/state';
import type { RentReportingForm } from '@core/features/rent-reporting/types';
import { useLoadedHome } from '@core/features/residence/use-loaded-home';
import { useProperty } from '@core/features/residence/use-property';
import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { useLoad } from '@core/features/store/use-load';
import { useOwnForm } from '@core/features/store/use-own-form';
import { getAllUnits } from '@core/features/unit-connection/actions';
import { trackButtonClick, trackSuccess } from '@core/services/analytics/product-analytics';
import { zelkErrorMessage } from '@core/services/errors/readers';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { useRefetchOnAnyReturn } from '@core/services/navigation/use-refetch-on-return';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { showToast } from '@kit/toasts/show-toast';
import { useState } from 'react';
import { RentReportingTrackingEvents, trackFailure } from './events';
import { useFetchRentReportingHistoryQuery } from './requests';

/** The member's enrollments, read again when the calling screen opens. `query` is for a `QueryView`. */
export function useRentReporting() {
  const dispatch = useAppDispatch();
  const records = useShallowEqualSelector(selectRentReportingRecords);
  const { status, error } = useShallowEqualSelector(selectRentReporting);
  const [isRefreshed, setIsRefreshed] = useState(false);
  const refetch = () => dispatch(getRentReportingRecords());
  const reload = useLoad(true, async () => {
    const loaded = await refetch();
    setIsRefreshed(true);
    return loaded;
  });
  // The wallet's page stays mounted for days, while a bureau may ask for the proof of a payment.
  useRefetchOnAnyReturn(reload);
  const query = {
    currentData: status === 'loaded' ? records : undefined,
    isError: status === 'failed',
    error,
    refetch,
  };
  return { records, isRefreshed, query };
}

/** The enrollment that the calling screen is about. A link to another lease's verification doesn't change it. */
export function useCurrentEnrollment() {
  const records = useShallowEqualSelector(selectRentReportingRecords);
  const currentId = useOwnForm(selectCurrentEnrollmentId, setCurrentEnrollmentId);
  return records.find(({ id }) => id === currentId);
}

/** The current home, and whether it is rented. A screen opened by a link has to load it first. */
export function useLoadedProperty() {
  const { status, error, retry } = useLoadedHome();
  const { isRental } = useCheckoutSettings();
  return { ...useProperty(), isRental, isLoading: status === 'loading', hasFailed: status === 'failed', error, retry };
}

/** The month that the service couldn't confirm, once the history is there to name it. */
export function usePeriodToVerify(enrollmentId: string) {
  const { currentData, refetch } = useFetchRentReportingHistoryQuery(enrollmentId);
  // The member may come back from verifying that month, and another one may be next.
  useRefetchOnAnyReturn(refetch);
  return currentData?.history?.find(({ status }) => status === 'PAYMENT_VERIFICATION_REQUIRED');
}

/** The steps taken up to and including the calling screen's. */
export function usePaymentVerificationStepIds() {
  const { navigation } = useZelkNavigation();
  const [paymentVerificationStepIds] = useState(() => {
    const steps = navigation.getState().routes.filter(({ name }) => name === 'RentReportingPaymentVerificationFlow');
    const ids = steps.flatMap(({ params }) => (params as { stepId?: string } | undefined)?.stepId || []);
    return ['paymentVerification', ...ids];
  });
  return { paymentVerificationStepIds };
}

/** `forget` drops what the member has `entered`, once it is enrolled. */
export function useEnroll(type: 'INN' | 'OON', forget: () => void, entered?: RentReportingForm) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const showReceipt = useHomeReceipt();
  const { error: refusal, setError } = useCheckoutError(undefined, { details: entered });
  const { isRunning: isEnrolling, run } = useTask('We couldn’t set up rent reporting. Please try again.');

  /** What a request that failed has set up all the same, if only its response was lost. */
  async function findEnrollment({ streetAddress, leaseStartDate }: RentReportingForm, failure?: ZelkErrorDetails) {
    // After a refusal too: the lease may have been enrolled on another device.
    const loaded = await dispatch(getRentReportingRecords());
    if (isPlainRefusal(failure?.status, failure?.code) || !getRentReportingRecords.fulfilled.match(loaded)) return;
    const found = loaded.payload.records.find(
      (record) =>
        record.enrollmentStatus !== 'COMPLETED' &&
        record.streetAddress === streetAddress &&
        record.leaseStartDate === leaseStartDate,
    );
    if (found) dispatch(setCurrentEnrollmentId(found.id));
    return found;
  }

  async function enroll(form: RentReportingForm) {
    void trackButtonClick(RentReportingTrackingEvents.CLICK_CONFIRM_LEASE, { type });
    setError(undefined);
    dispatch(setRentReportingForm(form));
    const result = await dispatch(submitRentReportingForm(form));
    const enrollment = submitRentReportingForm.fulfilled.match(result)
      ? result.payload
      : await findEnrollment(form, result.payload);
    if (enrollment) {
      void dispatch(getAllUnits());
      const { id: enrollmentId } = enrollment;
      if (!enrollmentId) await dispatch(getRentReportingRecords());
      // Replaces the form, so that going back can't offer to enroll again.
      showReceipt('You’re enrolled in rent reporting', () =>
        navigation.replace('RentReportingSuccess', enrollmentId ? { enrollmentId } : undefined),
      );
      forget();
      void trackSuccess(RentReportingTrackingEvents.SUCCESS_ENROLLING, { type });
      return;
    }
    const error = zelkErrorMessage(result.payload, 'We couldn’t set up rent reporting. Please try again.');
    setError(error);
    showToast({ title: error, type: 'negative', duration: 6000 });
    trackFailure(RentReportingTrackingEvents.ERROR_ENROLLING, { type, error });
  }

  return { enroll: (form: RentReportingForm) => run(() => enroll(form)), isEnrolling, error: refusal };
}
