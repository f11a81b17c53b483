import { PlatformPasskeyError } from '@platform/passkeys/platform-passkey-error';
import { isAxiosError } from 'axios';

export const PASSKEY_ERROR_CODES = {
  DISABLED: 'PASSKEY_DISABLED',
  NOT_SUPPORTED: 'WEBAUTHN_NOT_SUPPORTED',
  REGISTRATION_FAILED: 'REGISTRATION_FAILED',
  AUTHENTICATION_FAILED: 'AUTHENTICATION_FAILED',
  CANCELLED: 'PASSKEY_CANCELLED',
  EXCLUDED_CREDENTIAL: 'EXCLUDED_CREDENTIAL',
  OTHER_ACCOUNT: 'OTHER_ACCOUNT',
} as const;

export interface PasskeyError {
  code: (typeof PASSKEY_ERROR_CODES)[keyof typeof PASSKEY_ERROR_CODES];
  message: string;
}

/** The member has proved it with something that is another member's. */
export class OtherAccountError extends Error {
  override readonly name = 'OtherAccountError';

  constructor(proof: 'passkey' | 'card') {
    super(`This ${proof} belongs to another account.`);
  }
}

const isPlatformError = (error: unknown): error is PlatformPasskeyError => error instanceof PlatformPasskeyError;

export function formatPasskeyError(error: unknown, fallback: PasskeyError['code']): PasskeyError {
  const message = error instanceof Error ? error.message : 'An unknown error occurred';
  if (error instanceof OtherAccountError) return { code: PASSKEY_ERROR_CODES.OTHER_ACCOUNT, message };
  if (!isPlatformError(error)) return { code: fallback, message };
  if (error.error === 'user-cancelled') return { code: PASSKEY_ERROR_CODES.CANCELLED, message };
  if (error.error !== 'credential-already-exists') return { code: fallback, message };
  return {
    code: PASSKEY_ERROR_CODES.EXCLUDED_CREDENTIAL,
    message: 'A passkey already exists for this account on this device.',
  };
}

/** The device holds no passkey for the app. */
export const isNoCredentialsError = (error: unknown): boolean =>
  isPlatformError(error) && error.error === 'no-credentials';

/** What the server says of a passkey that it doesn't know any more. */
const REJECTIONS = new Set(['webauthn-error-user-not-found']);

export function isServerRejectedCredentialError(error: unknown): boolean {
  if (isPlatformError(error)) return false;
  const body = isAxiosError<{ error?: unknown }>(error) ? error.response?.data : undefined;
  return typeof body?.error === 'string' && REJECTIONS.has(body.error);
}
