import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import { formatPhoneNumberE164 } from '@core/services/format/phone';
import { formatEmail } from '@kit/controls/text-entries/entry-formats';

export const AFTERPAY_GRANT_OTP_LENGTH = 6;

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
const NO_NUMBER = '+1 ••• •••••';

const digitsOf = (text: string) => text.replace(/\D/g, '');

export const isValidAfterpayAliasInput = (text: string) =>
  text.includes('@') ? EMAIL.test(text.trim()) : digitsOf(text).length >= 10;

/** The form in which an alias is sent: a lowercase email address or an E.164 number. */
export function formatAfterpayGrantAlias(text?: string): string | null {
  const alias = formatEmail(text ?? '');
  if (!alias.includes('@')) return formatPhoneNumberE164(alias, 'US');
  return EMAIL.test(alias) ? alias.toLowerCase() : null;
}

export function maskPhoneNumber(phone = ''): string {
  const digits = digitsOf(phone);
  return digits.length < 2 ? NO_NUMBER : `+1 ••• •••${digits.slice(-2)}`;
}

export const formatAfterpayMaskedPhone = maskPhoneNumber;

export function formatAfterpayMaskedAlias(alias = ''): string {
  if (!alias.includes('@')) return formatAfterpayMaskedPhone(alias);
  const [name, domain] = alias.split('@');
  if (!name || !domain) return alias;
  return `${name.length === 1 ? name : `${name[0]}***`}@${domain}`;
}

interface ErrorBody {
  message?: unknown;
  error?: { message?: unknown };
}

/** Afterpay's own refusals arrive with status 500 and aren't marked as readable. */
export function getAfterpayStartLinkErrorMessage(error: unknown, fallback: string): string {
  const { status, response } = (error ?? {}) as Partial<ZelkErrorDetails>;
  const body = (status === 500 ? response?.data : undefined) as ErrorBody | undefined;
  const fromBody = [body?.error?.message, body?.message].find(
    (text): text is string => typeof text === 'string' && text !== '',
  );
  return getErrorMessage(error, fromBody ?? fallback);
}
