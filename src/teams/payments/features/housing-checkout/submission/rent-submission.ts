import { tenantLedgerGet } from '@core/features/pay-rent/requests';
import { paymentHistoryApi } from '@core/features/payment-history/requests';
import { displayStatusOf } from '@core/features/payment-history/status';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { recheckHome } from '@core/features/residence/recheck-home';
import { inNetworkSelector, selectMortgageLoanUuid, selectUnitUuid } from '@core/features/residence/selectors';
import { getStore } from '@core/features/store/current-store';
import { memberIdSelector } from '@core/features/user/selectors';
import { identify } from '@core/services/analytics/session-analytics';
import { findByKey } from '@core/services/submission/find-by-key';
import { useOpenAttemptNames } from '@core/services/submission/open-attempts';
import type { LookUpOptions, Verdict } from '@core/services/submission/types';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { useSelector } from 'react-redux';
import { isUndone } from '../duplicate-payments';

function readPayment(payment: Partial<PaymentRecord>): Verdict {
  if (displayStatusOf(payment) === 'Canceled') return 'canceled';
  return isUndone(payment) ? 'refused' : 'accepted';
}

export const fetchPaymentHistory = () =>
  getStore().dispatch(
    paymentHistoryApi.endpoints.getPaymentHistory.initiate({}, { forceRefetch: true, subscribe: false }),
  );

/** Refetches everything that a payment changes. Each request reports its own failure. */
export function refreshBalances() {
  const { dispatch, getState } = getStore();
  dispatch(
    paymentHistoryApi.util.invalidateTags([
      'PaymentHistory',
      'Venmo' as never,
      ZelkApiSliceTags.ZELK_CASH as never,
      ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS as never,
    ]),
  );
  if (inNetworkSelector(getState())) void dispatch(tenantLedgerGet());
  void dispatch(getRentCreditTotal());
}

const NAME = 'rent-payment:';
/** Here, so that the Rent tab can tell of a mortgage payment without loading the mortgage. */
export const MORTGAGE_PAYMENT_NAME = 'mortgage-payment:';

/** Whether the outcome of a payment for any home is unknown. */
export const useIsPaymentAwaited = () => useOpenAttemptNames().some((name) => name.startsWith(NAME));

/** Whether the outcome of a payment for another home is unknown. The payment history says nothing about it. */
export function useIsOtherHomeAwaited(): boolean {
  const ofThisHome = [useRentSubmission().name, `${MORTGAGE_PAYMENT_NAME}${useSelector(selectMortgageLoanUuid)}`];
  const isForHome = (name: string) => name.startsWith(NAME) || name.startsWith(MORTGAGE_PAYMENT_NAME);
  return useOpenAttemptNames().some((name) => isForHome(name) && !ofThisHome.includes(name));
}

/**
 * How a housing payment's outcome is read and looked up; shared by the checkouts and the Rent tab. The payment history
 * is that of the current home, so a payment for another one would read as never made.
 */
const rentSubmissionFor = (unitUuid?: string): LookUpOptions<Partial<PaymentRecord>> => ({
  name: `${NAME}${unitUuid}`,
  readAnswer: readPayment,
  async lookUp(attempt) {
    const { dispatch, getState } = getStore();
    const { data: known } = paymentHistoryApi.endpoints.getPaymentHistory.select({})(getState());
    const history = await fetchPaymentHistory().unwrap();
    const found = findByKey(history.payments, attempt, ({ requestId, time }) => ({ key: requestId, madeAt: time }));
    if (found) return found;
    if (await recheckHome(unitUuid)) throw new Error('The payment history is that of another home');
    // Another payment has changed, or autopay has run: the balance would still ask for what it paid.
    if (history !== known && inNetworkSelector(getState())) void dispatch(tenantLedgerGet());
    return undefined;
  },
  async onAccepted() {
    refreshBalances();
    const memberId = memberIdSelector(getStore().getState());
    if (memberId) await identify(memberId);
  },
});

export const useRentSubmission = () => rentSubmissionFor(useSelector(selectUnitUuid));
export const getRentSubmission = () => rentSubmissionFor(selectUnitUuid(getStore().getState()));
