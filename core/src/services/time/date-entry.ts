import { isCalendarDate } from './calendar-date';

/** Puts the slashes into a date while it is typed. A slash that the member types ends a month or day of one digit. */
export function maskDateEntry(text: string) {
  const padded = text.replace(/^(\d\d\D)?(\d)\D$/, (_, month = '', digit) => `${month}0${digit}`);
  const digits = padded.replace(/\D/g, '');
  return [digits.slice(0, 2), digits.slice(2, 4), digits.slice(4, 8)].filter(Boolean).join('/');
}

/** Undefined until the text is a whole date that exists. */
export function parseDateEntry(text: string): string | undefined {
  const [month, day, year] = text.split('/');
  const date = `${year}-${month}-${day}`;
  return year?.length === 4 && isCalendarDate(date) ? date : undefined;
}
