import { isCalendarDate } from './calendar-date';

/** Whether one digit was deleted or typed, with some of the former text still behind it. */
function isCorrection(text: string, former: string) {
  const start = [...text].findIndex((character, at) => character !== former[at]);
  return [text.slice(start), text.slice(start + 1)].some((rest) => rest !== '' && former.endsWith(rest));
}

/**
 * Puts the slashes into a date that is typed or pasted. A slash that comes with it ends a month or day of one digit. In
 * the middle of the `former` text such a month or day is one whose other digit is about to be typed.
 */
export function maskDateEntry(text: string, former = '') {
  const padded = isCorrection(text, former) ? text : text.replace(/\b[1-9](?=\D)/g, '0$&');
  const digits = padded.replace(/\D/g, '');
  return [digits.slice(0, 2), digits.slice(2, 4), digits.slice(4, 8)].filter(Boolean).join('/');
}

/** Undefined until the text is a whole date that exists. */
export function parseDateEntry(text: string): string | undefined {
  const [month, day, year] = text.split('/');
  const date = `${year}-${month}-${day}`;
  return year?.length === 4 && isCalendarDate(date) ? date : undefined;
}
