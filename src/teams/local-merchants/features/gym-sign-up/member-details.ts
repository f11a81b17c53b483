import { normalizeDateOfBirth, normalizePhoneNumber } from '@core/features/gym/member-info';
import { isCalendarDate, toCalendarDate } from '@core/services/time/calendar-date';

export interface SignUpMemberInfo {
  firstName: string;
  lastName: string;
  middleName: string;
  phone: string;
  /** YYYY-MM-DD. Undefined until the member has saved the row; the date that we have on file counts then. */
  dateOfBirth?: string;
}

/** "1990-01-15" while the digits are typed. */
export function formatDateOfBirthEntry(text: string): string {
  const digits = text.replace(/\D/g, '');
  return [digits.slice(0, 4), digits.slice(4, 6), digits.slice(6, 8)].filter(Boolean).join('-');
}

const isBirthDate = (text: string) =>
  isCalendarDate(text) && normalizeDateOfBirth(text) !== undefined && text < toCalendarDate(new Date());

export function findMemberInfoErrors({ firstName, lastName, phone, dateOfBirth }: SignUpMemberInfo) {
  return {
    firstName: firstName.trim() ? undefined : 'Enter your first name',
    lastName: lastName.trim() ? undefined : 'Enter your last name',
    phone: normalizePhoneNumber(phone).length === 10 ? undefined : 'Enter a 10-digit phone number',
    dateOfBirth: !dateOfBirth || isBirthDate(dateOfBirth) ? undefined : 'Enter a date like 1990-01-15',
  };
}
