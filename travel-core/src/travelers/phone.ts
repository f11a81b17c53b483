import { formatPhoneNumber } from '@core/services/format/locale-formatters';
import { formatPhoneNumberDigits, formatPhoneNumberE164, formatPhoneNumberIntl } from '@core/services/format/phone';

/** A US number as far as it is typed: "+1 (415) 555-2671". Don't pass it an international number. */
export const formatPhoneNumberWithUSCode = (text?: string | null): string =>
  text ? `+1 ${formatPhoneNumber(text.replace('+1', ''))}` : '+1';

/** "+14155552671". A number without a country code counts as a US one; a country code alone gives "". */
export function formatPhoneNumberForSave(text?: string | null): string {
  const digits = formatPhoneNumberDigits(text ?? '');
  if (/^\+?1?$/.test(digits)) return '';
  return formatPhoneNumberE164(text, 'US') ?? (digits.startsWith('+') ? digits : `+1${digits}`);
}

/** A saved number as the form shows it. One from another country keeps its own code. */
export function getTravelerProfilePhoneNumber(phoneNumber?: string | null): string {
  const saved = formatPhoneNumberForSave(phoneNumber);
  if (!saved) return '';
  return saved.startsWith('+1') ? formatPhoneNumberWithUSCode(saved) : formatPhoneNumberIntl(saved, true);
}
