import { checkIsSameErrorCode } from '@core/services/errors/error-checks';

/** Codes with which the payment service refuses. */
export const PaymentErrors = {
  PENDING_PAYMENT_EXISTS: 'PENDING_PAYMENT_EXISTS',
  INSUFFICIENT_FUNDS: 'INSUFFICIENT_FUNDS',
} as const;

/** The service has a similar payment pending; the member may confirm and pay anyway. */
export class PendingPaymentExistsError extends Error {
  override readonly name = 'PendingPaymentExistsError';

  constructor(
    /** The service's message for the member; may be empty. */
    readonly backendMessage = '',
  ) {
    super(backendMessage || 'A similar payment is pending');
  }
}

/** The outcome is unknown: the payment may have been made, so it must not be reported as failed. */
export class PaymentMayBeProcessingError extends Error {
  override readonly name = 'PaymentMayBeProcessingError';

  constructor(override readonly cause?: unknown) {
    super('We couldn’t confirm your payment');
  }
}

/** Nothing was sent and there is nothing left to say: a second press, or the submission has shown its own sheet. */
export class PaymentNotSentError extends Error {
  override readonly name = 'PaymentNotSentError';
}

export const isV2PaymentMayBeProcessingError = (error: unknown): error is PaymentMayBeProcessingError =>
  error instanceof PaymentMayBeProcessingError;

export const isInsufficientFunds = (error: unknown): boolean =>
  checkIsSameErrorCode(error, PaymentErrors.INSUFFICIENT_FUNDS);

export class CustomError extends Error {
  readonly code?: string;
  readonly status: number;

  constructor({ message, code, status = 400 }: { message?: string; code?: string; status?: number }) {
    super(message);
    this.code = code;
    this.status = status;
  }
}
