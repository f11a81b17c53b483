import {
  selectAdjustedBalanceDue,
  selectBlockPaymentsMessage,
  selectIsPaymentBlocked,
  selectLedger,
  selectOverPaymentAllowed,
  selectPendingPayments,
  selectProcessingTotal,
} from '@core/features/pay-rent/selectors';
import { useGetPaymentHistoryQuery } from '@core/features/payment-history/requests';
import type { ProcessingPaymentRequest } from '@core/features/payment-history/types';
import { selectPropertyStatus } from '@core/features/residence/selectors';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { useSelector } from 'react-redux';
import { type PaymentButtonColor, type PaymentButtonState, paymentButtonState } from './payment-button-state';
import { usePaymentOutage } from './use-payment-outage';

const NO_REQUESTS: ProcessingPaymentRequest[] = [];

/** What is left to pay rests on the ledger and on the payments that it doesn't know of yet: both have to be read. */
export function useIsBalanceLoading(): boolean {
  const { isLoading } = useSelector(selectLedger);
  const { isFetching } = useGetPaymentHistoryQuery({});
  return isLoading || isFetching;
}

/** Payments that the payment service has taken and the ledger does not know of yet; the total in dollars. */
export function useProcessingPaymentsTotal() {
  const { data } = useGetPaymentHistoryQuery({});
  const processingPaymentRequests = data?.processingPaymentRequests ?? NO_REQUESTS;
  return {
    processingTotal: useSelector(selectProcessingTotal),
    processingCount: processingPaymentRequests.length,
    processingPaymentRequests,
  };
}

export function useGetPaymentBlockedInfo() {
  const hasMessage = Boolean(useSelector(selectBlockPaymentsMessage));
  const isInMaintenance = useSelector(selectIsPaymentBlocked);
  const { isOutage } = usePaymentOutage();
  return { shouldBlockPayment: hasMessage || isInMaintenance || isOutage };
}

function useButtonState(emphasis: PaymentButtonColor, isQuiet: boolean): PaymentButtonState {
  const { balanceDue } = useSelector(selectLedger);
  const { processingTotal, processingCount } = useProcessingPaymentsTotal();
  const { shouldBlockPayment } = useGetPaymentBlockedInfo();
  const hasPending = useSelector(selectPendingPayments).length > 0;
  const situation = {
    balanceDue,
    adjustedBalanceDue: useSelector(selectAdjustedBalanceDue),
    processingTotal,
    isInFlight: hasPending || processingCount > 0,
    isBlocked: shouldBlockPayment,
    propertyStatus: useSelector(selectPropertyStatus),
    takesMore: useSelector(selectOverPaymentAllowed),
  };
  return paymentButtonState(situation, emphasis, isQuiet);
}

/** Whether the member may pay, what is left, and how strongly to say so. `isQuiet`: never strongly. */
export const usePaymentButtons = (isQuiet = false) => useButtonState('primary', isQuiet);
/** The same for blocks whose strong color is the contrast one. */
export const usePaymentButtonsV3 = (isQuiet = false) => useButtonState('contrast', isQuiet);

const NOT_POSSIBLE =
  'Your property isn’t accepting payments in the app right now. Please contact your property manager.';

/** Why the member can't pay now; nothing when they can. */
export function usePaymentsPausedReason(): string | undefined {
  const { paymentDisabled } = usePaymentButtons();
  const blockedMessage = useSelector(selectBlockPaymentsMessage);
  const outage = usePaymentOutage();
  if (outage.isOutage) return outage.description;
  return paymentDisabled ? blockedMessage || NOT_POSSIBLE : undefined;
}

/** The sheet that says why paying isn't possible. */
export function usePaymentDisabledSheet() {
  const { ref: sheetRef, open: openSheet, close: closeSheet } = useZelkSheet();
  return { sheetRef, openSheet, closeSheet };
}
