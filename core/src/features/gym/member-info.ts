import { hasOffset } from '@core/services/time/date-time';
import { parseISO } from 'date-fns/parseISO';

type Address = Partial<Record<'lineOne' | 'lineTwo' | 'city' | 'state' | 'zip', string | null>>;

export const hasValidAddress = (address?: Address | null): boolean =>
  [address?.lineOne, address?.city, address?.state, address?.zip].every((field) => Boolean(field?.trim()));

/** Digits only, without the country code of a US number. */
export const normalizePhoneNumber = (text?: string | null): string =>
  (text ?? '').replace(/\D/g, '').replace(/^1(?=\d{10}$)/, '');

const EARLIEST_BIRTH_YEAR = 1920;
/** A larger timestamp counts as milliseconds. */
const MAX_EPOCH_SECONDS = 10_000_000_000;

/** ISO 8601 or "01/15/1990", in UTC unless it has an offset. A lenient parser would make a birthday of "12/25". */
function readDateText(text: string): number {
  const iso = text.trim().replace(/^(\d{2})\/(\d{2})\/(\d{4})$/, '$3-$1-$2');
  if (!/^\d{4}-\d{2}-\d{2}/.test(iso)) return Number.NaN;
  return parseISO(hasOffset(iso) ? iso : `${iso}Z`).getTime();
}

function readInstant(value: string | number): number {
  const timestamp = Number(value);
  if (timestamp > 0) return timestamp > MAX_EPOCH_SECONDS ? timestamp : timestamp * 1000;
  return readDateText(String(value));
}

/** "YYYY-MM-DD" in UTC, from a date, a date-time or a timestamp in seconds or milliseconds. */
export function normalizeDateOfBirth(value?: string | number | null): string | undefined {
  if (!value) return undefined;
  if (typeof value === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(value)) {
    return Number(value.slice(0, 4)) >= EARLIEST_BIRTH_YEAR ? value : undefined;
  }
  const date = new Date(readInstant(value));
  const year = date.getUTCFullYear();
  return year >= EARLIEST_BIRTH_YEAR && year <= 9999 ? date.toISOString().slice(0, 10) : undefined;
}
