import { isUndone } from '@app/teams/payments/features/pay-rent/duplicate-payments';
import { initiateRentPayment, tenantLedgerGet } from '@core/features/pay-rent/requests';
import type { RentPaymentArguments } from '@core/features/pay-rent/types';
import type { PaymentRecord } from '@core/features/payment-history/types';
import { getRentCreditTotal } from '@core/features/rent-credits/requests';
import { inNetworkSelector } from '@core/features/residence/selectors';
import { getStore } from '@core/features/store/current-store';
import { memberIdSelector } from '@core/features/user/selectors';
import type { WalletAccount } from '@core/features/wallet/types';
import { identify } from '@core/services/analytics/session-analytics';
import { checkIsSameErrorCode, getErrorMessage } from '@core/services/errors/error-checks';
import { hasSameContent } from '@core/services/submission/open-attempts';
import { type SubmissionDescription, submit } from '@core/services/submission/submission';
import { paymentHistoryApi } from '@core/services-query/payment-history';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { PaymentErrors, PaymentMayBeProcessingError, PaymentUnderWayError, PendingPaymentExistsError } from './errors';
import { rememberAttempt } from './sent-attempts';

/** What is paid, in dollars, as it stood when the member pressed pay. */
export interface ExecutePaymentArguments {
  amount: number;
  payWithPoints: boolean;
  usedPoints: number;
  seonFingerprint?: string;
  paymentMethodType: RentPaymentArguments['paymentMethodType'];
  accountId?: number | string;
  creditCardId?: number | string;
  selectedPaymentMethod?: WalletAccount;
  zelkCashEnabled: boolean;
  desiredUnitUuid?: string;
  isZelkCardV2Selected?: boolean;
  venmoFundingSource?: string;
  /** The member has confirmed a payment like one that is on its way. */
  forcePaymentInitiation?: boolean;
  /** The credit could not be read, so the member pays without it. */
  isRentCreditLeftOut?: boolean;
}

/** What makes two presses the same payment. What the device says of itself is no part of it. */
type Payment = Omit<RentPaymentArguments, 'requestId' | 'seonFingerprint'>;

const paymentOf = (given: ExecutePaymentArguments): Payment => ({
  amount: given.amount,
  desiredUnitUuid: given.desiredUnitUuid,
  payWithPoints: given.payWithPoints,
  payWithPointsAmount: given.usedPoints,
  paymentMethodType: given.paymentMethodType,
  accountId: given.accountId,
  // A bank account that stands behind a card is named beside the card.
  isDirectAch: given.paymentMethodType === 'BANK_ACCOUNT' ? true : undefined,
  creditCardId: given.creditCardId,
  zelkCashEnabled: given.zelkCashEnabled,
  venmoFundingSource: given.venmoFundingSource,
  forcePaymentInitiation: given.forcePaymentInitiation || undefined,
  isRentCreditLeftOut: given.isRentCreditLeftOut || undefined,
});

/** Everything that shows money is read again. Each read stands alone and reports its own failure. */
function readAgain() {
  const { dispatch, getState } = getStore();
  dispatch(
    paymentHistoryApi.util.invalidateTags([
      'PaymentHistory',
      ZelkApiSliceTags.ZELK_CASH as never,
      ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS as never,
    ]),
  );
  if (inNetworkSelector(getState())) void dispatch(tenantLedgerGet());
  void dispatch(getRentCreditTotal());
}

const NAME = 'rent-payment';

/** The answer to an earlier press was lost, but the history has told since what became of it. */
const EARLIER_IS_KNOWN = { code: 'EARLIER_PAYMENT_KNOWN', status: 409, message: 'Made by an earlier press' };

/** The member sees the earlier payment, so another one, or the same after it was undone, is a payment of its own. */
function isOver(requestId: string, earlier: Payment, wanted: Payment): boolean {
  const { data } = paymentHistoryApi.endpoints.getPaymentHistory.select({})(getStore().getState());
  const made = data?.payments.find((payment) => payment.requestId === requestId);
  return made !== undefined && (isUndone(made.status) || !hasSameContent(earlier, wanted));
}

const rentPayment = (wanted: Payment, seonFingerprint?: string): SubmissionDescription<Payment, PaymentRecord> => ({
  name: NAME,
  async send(payment, { idempotencyKey }) {
    const { isRepeated, ...attempt } = rememberAttempt(NAME, { requestId: idempotencyKey, seonFingerprint });
    if (isRepeated && isOver(idempotencyKey, payment, wanted)) throw EARLIER_IS_KNOWN;
    return getStore()
      .dispatch(initiateRentPayment({ ...payment, ...attempt }))
      .unwrap();
  },
  afterwards: async () => {
    readAgain();
    const memberId = memberIdSelector(getStore().getState());
    if (memberId) await identify(memberId);
  },
});

export interface ExecutedPayment {
  payment: PaymentRecord;
  /** Dollars that were really paid: an earlier attempt that had been made after all may have had another amount. */
  amount: number;
  /** The service had already taken it at an earlier press, whose answer was lost. */
  isEarlier: boolean;
}

/**
 * Pays rent. Resolves once the service has taken the payment, whatever becomes of the reads that follow. Rejects with
 * `PendingPaymentExistsError`, with `PaymentMayBeProcessingError` when the answer was lost, or with the error record.
 */
export async function executeV2Payment(given: ExecutePaymentArguments): Promise<ExecutedPayment> {
  const wanted = paymentOf(given);
  const pay = () => submit(rentPayment(wanted, given.seonFingerprint), wanted);
  const first = await pay();
  const isEarlierOver = first.kind === 'refused' && first.error.code === EARLIER_IS_KNOWN.code;
  const outcome = isEarlierOver ? await pay() : first;
  switch (outcome.kind) {
    case 'accepted':
      return { payment: outcome.result, amount: outcome.submitted.amount, isEarlier: outcome.isEarlier };
    case 'busy':
      throw new PaymentUnderWayError();
    case 'unknown':
      // It may stand in the history already.
      readAgain();
      throw new PaymentMayBeProcessingError(outcome.error);
    case 'refused':
      if (checkIsSameErrorCode(outcome.error, PaymentErrors.PENDING_PAYMENT_EXISTS)) {
        throw new PendingPaymentExistsError(getErrorMessage(outcome.error));
      }
      throw outcome.error;
  }
}

export const useRentPaymentV2 = () => ({ executeV2Payment });
