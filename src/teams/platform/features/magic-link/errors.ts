import { failureBody } from '@core/services/errors/http-failure';
import { isRecord } from '@core/services/utilities/is-record';

export const MAGIC_LINK_ERROR_CODES = {
  EXPIRED: 'MAGIC_LINK_EXPIRED',
  SEND_FAILED: 'MAGIC_LINK_SEND_FAILED',
  INVALID_EMAIL: 'MAGIC_LINK_INVALID_EMAIL',
  ACCOUNT_DISABLED: 'MAGIC_LINK_ACCOUNT_DISABLED',
  SESSION_NOT_FOUND: 'MAGIC_LINK_SESSION_NOT_FOUND',
  TOO_EARLY: 'MAGIC_LINK_TOO_EARLY',
  COMPLETION_FAILED: 'MAGIC_LINK_COMPLETION_FAILED',
  CANCELLED: 'MAGIC_LINK_CANCELLED',
  UNKNOWN: 'MAGIC_LINK_UNKNOWN_ERROR',
} as const;

export type MagicLinkErrorCode = (typeof MAGIC_LINK_ERROR_CODES)[keyof typeof MAGIC_LINK_ERROR_CODES];

export interface MagicLinkError {
  code: MagicLinkErrorCode;
  message: string;
}

const CODES_OF_SERVER: Readonly<Record<string, MagicLinkErrorCode>> = {
  missing_username: MAGIC_LINK_ERROR_CODES.INVALID_EMAIL,
  invalid_email: MAGIC_LINK_ERROR_CODES.INVALID_EMAIL,
  account_disabled: MAGIC_LINK_ERROR_CODES.ACCOUNT_DISABLED,
  email_send_failed: MAGIC_LINK_ERROR_CODES.SEND_FAILED,
  session_expired: MAGIC_LINK_ERROR_CODES.EXPIRED,
  too_early: MAGIC_LINK_ERROR_CODES.TOO_EARLY,
  invalid_user: MAGIC_LINK_ERROR_CODES.COMPLETION_FAILED,
};

const UNEXPECTED = 'An unexpected error occurred';

/** The identity server's own form of a refusal: a name and perhaps a description. */
export const isMagicLinkErrorResponse = (body: unknown): body is { error: string; error_description?: string } =>
  isRecord(body) && typeof body.error === 'string';

export function formatMagicLinkError(error: unknown, fallback: MagicLinkErrorCode): MagicLinkError {
  const body = failureBody(error);
  if (isMagicLinkErrorResponse(body)) {
    const known = Object.hasOwn(CODES_OF_SERVER, body.error) ? CODES_OF_SERVER[body.error] : undefined;
    return { code: known ?? fallback, message: body.error_description || body.error || UNEXPECTED };
  }
  return { code: fallback, message: error instanceof Error ? error.message : UNEXPECTED };
}
