import { checkIsSameErrorCode } from '@core/services/errors/error-checks';

/** Codes with which the payment service refuses. */
export const PaymentErrors = {
  PENDING_PAYMENT_EXISTS: 'PENDING_PAYMENT_EXISTS',
  INSUFFICIENT_FUNDS: 'INSUFFICIENT_FUNDS',
} as const;

/** A payment like this one is on its way; the member may want it all the same. */
export class PendingPaymentExistsError extends Error {
  override readonly name = 'PendingPaymentExistsError';

  constructor(
    /** The service's words for the member; may be empty. */
    readonly backendMessage = '',
  ) {
    super(backendMessage || 'A like payment is pending');
  }
}

/** The answer was lost: the payment may have been made. Never call it failed, and never send another. */
export class PaymentMayBeProcessingError extends Error {
  override readonly name = 'PaymentMayBeProcessingError';

  constructor(override readonly cause?: unknown) {
    super('The outcome of the payment is not known');
  }
}

/** The press came while a payment was under way. Nothing was sent, and there is nothing to say. */
export class PaymentUnderWayError extends Error {
  override readonly name = 'PaymentUnderWayError';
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
