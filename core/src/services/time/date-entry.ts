import { isCalendarDate } from './calendar-date';

/** Whether one digit was deleted or typed, with some of the former text still behind it. */
function isCorrection(text: string, former: string) {
  const start = [...text].findIndex((character, at) => character !== former[at]);
  return [text.slice(start), text.slice(start + 1)].some((rest) => rest !== '' && former.endsWith(rest));
}

const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];

/** Reads "April 17, 1991", "17 APR 1991", as passports have it, and "1991-04-17" as "4/17/1991". */
function readWrittenDate(text: string): string | undefined {
  const [, isoYear, isoMonth, isoDay] = /\b(\d{4})[-/.](\d{1,2})[-/.](\d{1,2})(?!\d)/.exec(text) ?? [];
  if (isoYear) return `${isoMonth}/${isoDay}/${isoYear}`;
  const month = MONTHS.findIndex((name) => new RegExp(`(^|[^a-z])${name}`, 'i').test(text)) + 1;
  const [, day, year] = /\b(\d{1,2})\D+(\d{4})\b/.exec(text) ?? [];
  return month > 0 && day ? `${month}/${day}/${year}` : undefined;
}

/**
 * Puts the slashes into a date that is typed or pasted. A slash that comes with it ends a month or day of one digit. In
 * the middle of the `former` text such a month or day is one whose other digit is about to be typed.
 */
export function maskDateEntry(text: string, former = '') {
  const written = readWrittenDate(text);
  const isWhole = written !== undefined || !isCorrection(text, former);
  const padded = isWhole ? (written ?? text).replace(/\b[1-9](?=\D)/g, '0$&') : text;
  const digits = padded.replace(/\D/g, '');
  return [digits.slice(0, 2), digits.slice(2, 4), digits.slice(4, 8)].filter(Boolean).join('/');
}

/** Undefined until the text is a whole date that exists. */
export function parseDateEntry(text: string): string | undefined {
  const [month, day, year] = text.split('/');
  const date = `${year}-${month}-${day}`;
  return year?.length === 4 && isCalendarDate(date) ? date : undefined;
}
