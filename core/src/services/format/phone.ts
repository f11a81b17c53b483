import { type CountryCode, parsePhoneNumberFromString } from 'libphonenumber-js/min';

/** A number that is copied from an iPhone's contacts has invisible marks around it, with which it can't be read. */
const parse = (text: string, defaultRegion?: CountryCode) =>
  parsePhoneNumberFromString(text.replace(/\p{Cf}/gu, '').trim(), defaultRegion);

function groupDigits(digits: string): string {
  if (digits.length < 4) return digits;
  if (digits.length < 7) return `(${digits.slice(0, 3)}) ${digits.slice(3)}`;
  if (digits.length < 11) return `(${digits.slice(0, 3)}) ${digits.slice(3, 6)}-${digits.slice(6)}`;
  return `${digits.slice(0, -10)} ${groupDigits(digits.slice(-10))}`;
}

/** A US number as far as it is typed; digits before the last ten stand in front: 1 (555) 123-4567. */
export function formatPhoneNumber<Text extends string | null | undefined>(
  text: Text,
  replacement?: string,
  asTyped = false,
): Text | string {
  if (replacement) return replacement;
  if (!text) return text;
  return groupDigits(asTyped ? text : text.replace(/\D/g, ''));
}

/** US numbers in their national form, others in their international one; what can't be parsed is grouped as typed. */
export function formatPhoneNumberIntl<Text extends string | null | undefined>(
  text: Text,
  forceInternational = false,
): Text | string {
  if (!text) return text;
  const number = parse(text);
  if (!number) return groupDigits(text.replace(/\D/g, ''));
  return number.country !== 'US' || forceInternational ? number.formatInternational() : number.formatNational();
}

export const formatPhoneNumberDigits = (text: string): string => text.replace(/[^\d+]/g, '');

/** For a form with a field for each: "+44" and "7911123456". A number without a country's code counts as a US one. */
export function splitPhoneNumber(text: string): { countryCode: string; nationalNumber: string } | undefined {
  const number = parse(text, 'US');
  return number && { countryCode: `+${number.countryCallingCode}`, nationalNumber: number.nationalNumber };
}

/** The form in which numbers are sent, or null for anything that is no valid number. */
export function formatPhoneNumberE164(value: unknown, defaultRegion: string): string | null {
  if (typeof value !== 'string') return null;
  const number = parse(value, defaultRegion as CountryCode);
  return number?.isValid() ? number.number : null;
}
