import { getErrorMessage as getMessageForMembers } from '@core/services/errors/error-checks';
import { isObject } from '@core/services/utilities/value-by-path';

// These three read a failure's raw text, for logs. Their namesakes in `services/errors` decode service errors instead.

export { isObject as isRecord };

export const getErrorMessage = (error: unknown): string | undefined =>
  isObject(error) && typeof error.message === 'string' ? error.message : undefined;

export function stringifyError(error: unknown): string {
  if (!isObject(error)) return String(error);
  try {
    return getErrorMessage(error) ?? JSON.stringify(error);
  } catch {
    return '[Unserializable error]';
  }
}

/** Messages of the errors thrown when a sign-up request can't be built. */
export const SignupPayloadError = {
  PAYMENT_METHOD: 'Missing payment method for Equinox sign up payload.',
  ADDRESS: 'Missing address for Equinox sign up payload.',
  BENEFIT: 'Missing benefit selection for Equinox sign up payload.',
} as const;

const PAYLOAD_MESSAGES = new Map<string | undefined, string>([
  [SignupPayloadError.PAYMENT_METHOD, 'Please select a payment method.'],
  [SignupPayloadError.ADDRESS, 'Please add your mailing address.'],
  [SignupPayloadError.BENEFIT, 'Please choose your sign-up bonus.'],
]);

/** For a refused sign-up. An unknown outcome is not a refusal: leave that to `useSubmission`. */
export const getEquinoxEnrollmentErrorMessage = (error: unknown): string =>
  PAYLOAD_MESSAGES.get(getErrorMessage(error)) ?? getMessageForMembers(error, 'We couldn’t create your membership.');

export const getEquinoxSpaErrorMessage = (error: unknown): string =>
  getMessageForMembers(error, 'We couldn’t book your appointment.');

/** Never empty. */
export const formatEquinoxErrorMessage = (message?: string | null): string =>
  message?.trim() || 'Something went wrong. Please try again.';
