import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { judgePayment } from '@core/features/dining/payment';
import { checkTag, diningApi } from '@core/features/dining/requests';
import { CheckStatus, type DiningCheckSummary, SplitType } from '@core/features/dining/types';
import {
  selectedCheckSelector,
  selectGuestCheckout,
  setGuestPaymentResponse,
} from '@core/features/restaurants/guest-checkout-state';
import {
  type GuestPaymentRequest,
  type GuestPaymentResult,
  guestPaymentApi,
} from '@core/features/restaurants/guest-payment';
import { readCheckRide, storeCheckRide } from '@core/features/rides/check-ride';
import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { format } from '@core/services/errors/zelk-error';
import { asCents, formatCents, ZERO_CENTS } from '@core/services/format/money';
import { withdrawUnknown } from '@core/services/submission/prompts';
import type { SubmissionOptions } from '@core/services/submission/types';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { useStore } from 'react-redux';
import { keepPaidByNumber } from '../dining-checkout/paid-by-number';
import { getGuestSplitType } from './parts/PartChoice';

export type GuestPayment = Omit<GuestPaymentRequest, 'requestId'>;

/** For `useSubmission`. */
export const nameGuestPayment = (checkId: string) => `guest-payment:${checkId}`;

const CHECK_CHANGED = 'Your check just changed. Please review it before you pay.';

/** With the ride home. Nothing where the answer doesn't say how much was charged. */
export const formatPaid = ({ paidAmountCents, ridePriceCents = ZERO_CENTS }: GuestPaymentResult) =>
  paidAmountCents === undefined ? undefined : formatCents(paidAmountCents + ridePriceCents);

/**
 * Tells a guest what became of their payment. The check shows it in itself, but they may have gone back to look for
 * another one, or left the screen.
 */
export function useGuestPaymentNews({ id: checkId, merchantName }: DiningCheckSummary) {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const isOpen = () => selectedCheckSelector(store.getState())?.id === checkId;

  return {
    tellPaid(answer: GuestPaymentResult) {
      const paid = formatPaid(answer);
      const notice = `You’ve paid ${paid ? `${paid} ` : ''}at ${merchantName}`;
      if (!isOpen()) return showToast({ title: notice, type: 'positive' });
      withdrawUnknown(nameGuestPayment(checkId));
      dispatch(setGuestPaymentResponse(answer));
      showReceipt(notice);
    },
    tellRefused(reason: string) {
      const title = `Your check at ${merchantName} isn’t paid`;
      if (isOpen()) showRefusal(title, reason);
      else showErrorBanner(title, reason);
    },
  };
}

/** How a guest's payment of a check is sent, recognized and looked up. */
export function useGuestPaymentOptions(
  summary: DiningCheckSummary,
): SubmissionOptions<GuestPayment, GuestPaymentResult> {
  const { id: checkId, orderId, merchantName } = summary;
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const { tellPaid } = useGuestPaymentNews(summary);
  const ids = { orderId, checkId };
  return {
    name: nameGuestPayment(checkId),
    resends: 2,
    async send(payment, { idempotencyKey, headers }) {
      const answer = await dispatch(
        guestPaymentApi.endpoints.payGuestCheck.initiate(
          { ...ids, payment: { ...payment, requestId: idempotencyKey }, headers },
          { track: false },
        ),
      ).unwrap();
      const { requiredAmountCents, electiveTipAmountCents, ride } = payment;
      const { paidAmountCents = asCents(requiredAmountCents + electiveTipAmountCents) } = answer;
      // Taken for unpaid, the ride would be added to the next part of the check.
      return { ...answer, paidAmountCents, ridePriceCents: answer.ridePriceCents ?? ride?.priceCents };
    },
    readAnswer: judgePayment,
    describe: ({ requiredAmountCents, electiveTipAmountCents, ride }) =>
      `${formatCents(requiredAmountCents + electiveTipAmountCents + (ride?.priceCents ?? 0))} at ${merchantName}`,
    onAccepted(answer) {
      // Whoever comes back for another share would find this one unpaid at first.
      dispatch(diningApi.util.invalidateTags([checkTag(ids)]));
      if (!answer) return;
      keepPaidByNumber(checkId);
      const ride = readCheckRide(orderId);
      // A complimentary one comes with any payment.
      const isPaid = Boolean(answer.ridePriceCents) || ride?.rideDetails.cost?.priceCents === 0;
      if (ride && isPaid) storeCheckRide(orderId, { ...ride, isPaid, paidAtMs: Date.now() });
      tellPaid(answer);
    },
    async recheck({ dueAmountCents, intent }) {
      const { getCheckDetails, getSplitPayment } = diningApi.endpoints;
      const fresh = { forceRefetch: true, subscribe: false } as const;
      // The screen shows what these read. A payment for a share that has changed is refused by the service.
      const [{ check }, { data: split }] = await Promise.all([
        dispatch(getCheckDetails.initiate(ids, fresh)).unwrap(),
        dispatch(getSplitPayment.initiate(ids, fresh)),
      ]);
      // A closed check is refused by the service, which says so.
      if (check.checkState !== CheckStatus.OPEN) return undefined;
      // The service lets anyone pay for the whole table, also whoever hasn't heard yet that it splits the check.
      const { splitType } = selectGuestCheckout(store.getState());
      const isPart = getGuestSplitType(splitType, split) !== SplitType.REMAINING_BALANCE;
      const isSame = check.dueAmountCents === dueAmountCents && !(intent === 'WHOLE_CHECK' && isPart);
      return isSame ? undefined : CHECK_CHANGED;
    },
    async lookUp({ idempotencyKey: requestId }) {
      const query = guestPaymentApi.endpoints.getGuestPayment.initiate(
        { ...ids, requestId },
        { forceRefetch: true, subscribe: false },
      );
      const { data, error } = await dispatch(query);
      // Only 404 says that no payment was made. One that is gone (410) may have been.
      if (error && format(error).status !== 404) throw error;
      return error ? undefined : data;
    },
  };
}
