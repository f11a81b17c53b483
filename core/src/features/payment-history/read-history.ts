import { convertCentsToDollarTyped } from '@core/services/format/money';
import type { PaymentHistoryAnswer, PaymentHistoryResponse } from './types';

/** The one place where the history's cents become dollars too. The service's order stands. */
export const readHistory = (answer?: PaymentHistoryAnswer): PaymentHistoryResponse => ({
  payments: (answer?.payments ?? []).map((payment) =>
    payment.amountCents === undefined
      ? payment
      : { ...payment, amount: convertCentsToDollarTyped(payment.amountCents) },
  ),
  processingPaymentRequests: answer?.processingPaymentRequests ?? [],
});
