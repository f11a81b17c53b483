import { isCalendarDate } from './calendar-date';

/** Puts the slashes into a date that is typed or pasted. A slash that comes with it ends a month or day of one digit. */
export function maskDateEntry(text: string) {
  const digits = text.replace(/\b[1-9](?=\D)/g, '0$&').replace(/\D/g, '');
  return [digits.slice(0, 2), digits.slice(2, 4), digits.slice(4, 8)].filter(Boolean).join('/');
}

/** Undefined until the text is a whole date that exists. */
export function parseDateEntry(text: string): string | undefined {
  const [month, day, year] = text.split('/');
  const date = `${year}-${month}-${day}`;
  return year?.length === 4 && isCalendarDate(date) ? date : undefined;
}
