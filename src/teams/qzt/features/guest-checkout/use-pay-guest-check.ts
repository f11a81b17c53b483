import { diningApi } from '@core/features/dining/requests';
import { CheckStatus, type DiningCheckSummary, DiningPaymentStatus } from '@core/features/dining/types';
import { setGuestPaymentResponse } from '@core/features/restaurants/guest-checkout-state';
import {
  type GuestPaymentRequest,
  type GuestPaymentResult,
  guestPaymentApi,
} from '@core/features/restaurants/guest-payment';
import { readCheckRide, storeCheckRide } from '@core/features/rides/check-ride';
import { useAppDispatch } from '@core/features/store/hooks';
import { formatCents } from '@core/services/format/money';
import type { SubmissionOptions } from '@core/services/submission/types';

export type GuestPayment = Omit<GuestPaymentRequest, 'requestId'>;

/** For `useSubmission`. */
export const nameGuestPayment = (checkId: string) => `guest-payment:${checkId}`;

const CHECK_CHANGED = 'Your check just changed. Please review it before you pay.';

/** How a guest's payment of a check is sent, recognized and looked up. */
export function useGuestPaymentOptions({
  id: checkId,
  orderId,
  merchantName,
}: DiningCheckSummary): SubmissionOptions<GuestPayment, GuestPaymentResult> {
  const dispatch = useAppDispatch();
  const ids = { orderId, checkId };
  return {
    name: nameGuestPayment(checkId),
    resends: 2,
    send: (payment, { idempotencyKey, headers }) =>
      dispatch(
        guestPaymentApi.endpoints.payGuestCheck.initiate(
          { ...ids, payment: { ...payment, requestId: idempotencyKey }, headers },
          { track: false },
        ),
      ).unwrap(),
    readAnswer({ status }) {
      if (status === DiningPaymentStatus.CHARGE_FAILED) return 'refused';
      return status === 'success' ? 'accepted' : 'unknown';
    },
    describe: ({ requiredAmountCents, electiveTipAmountCents, ride }) =>
      `${formatCents(requiredAmountCents + electiveTipAmountCents + (ride?.priceCents ?? 0))} at ${merchantName}`,
    onAccepted(answer, found) {
      if (!answer) return;
      const ride = readCheckRide(orderId);
      if (ride && answer.ridePriceCents) storeCheckRide(orderId, { ...ride, isPaid: true });
      // A payment whose answer was lost still gets its receipt.
      if (found) dispatch(setGuestPaymentResponse(answer));
    },
    async recheck({ dueAmountCents }) {
      const { getCheckDetails, getSplitPayment } = diningApi.endpoints;
      const fresh = { forceRefetch: true, subscribe: false } as const;
      // The screen shows what these read. A payment for a share that has changed is refused by the service.
      const [{ check }] = await Promise.all([
        dispatch(getCheckDetails.initiate(ids, fresh)).unwrap(),
        dispatch(getSplitPayment.initiate(ids, fresh)),
      ]);
      // A closed check is refused by the service, which says so.
      const isSame = check.checkState !== CheckStatus.OPEN || check.dueAmountCents === dueAmountCents;
      return isSame ? undefined : CHECK_CHANGED;
    },
    async lookUp({ idempotencyKey: requestId }) {
      const query = guestPaymentApi.endpoints.getGuestPayment.initiate(
        { ...ids, requestId },
        { forceRefetch: true, subscribe: false },
      );
      const { data, error } = await dispatch(query);
      if (error && (error as { status?: number }).status !== 404) throw error;
      return error ? undefined : data;
    },
  };
}
