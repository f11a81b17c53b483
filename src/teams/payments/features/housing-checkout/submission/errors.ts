import { checkIsSameErrorCode } from '@core/services/errors/error-checks';
import { showToast } from '@kit/toasts/show-toast';

/** Codes with which the payment service refuses. */
export const PaymentErrors = {
  PENDING_PAYMENT_EXISTS: 'PENDING_PAYMENT_EXISTS',
  INSUFFICIENT_FUNDS: 'INSUFFICIENT_FUNDS',
  LEASE_VERIFICATION_NEEDED: 'LEASE_VERIFICATION_NEEDED',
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

/** Nothing was sent, and the member has been told why. */
export class PaymentNotSentError extends Error {
  override readonly name = 'PaymentNotSentError';
}

/** The submission tells by itself why it has stopped, but not that the payment of a checkout that was left still runs. */
export function notSent({ kind }: { kind: 'stopped' | 'busy' }) {
  if (kind === 'busy') showToast({ title: 'Your last payment is still on its way. Please wait a moment.' });
  return new PaymentNotSentError();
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
