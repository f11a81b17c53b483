import { formatDigits } from '@app/shared/forms/digits';
import { formatPhoneNumber } from '@core/services/format/phone';
import { STATES } from '@core/services/format/us-states';
import { email as emailPattern } from '@core/services/text/patterns';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { maskDateEntry, parseDateEntry } from '@core/services/time/date-entry';
import { ownValue } from '@core/services/utilities/own-value';

/** What is wrong with a value, if anything. */
export type Validator = (value: string) => string | undefined;

export type FieldComponent =
  'ssn' | 'ssn-last4' | 'date' | 'phone' | 'email' | 'text' | 'select-state' | 'select-relationship' | 'select-gender';

export type FieldInputMode = 'text' | 'numeric' | 'tel' | 'email-address';

export interface FieldRule {
  component?: FieldComponent;
  validator?: Validator;
  inputMode?: FieldInputMode;
  maxLength?: number;
  /** Masked while it is typed. */
  isPii?: boolean;
  placeholder?: string;
}

const matching =
  (pattern: RegExp, message: string): Validator =>
  (value) =>
    pattern.test(value) ? undefined : message;

/** No number begins with 000, 666 or 9, and no group is all zeros. */
export const validateSsn = matching(
  /^(?!000|666|9)\d{3}(?!00)\d{2}(?!0000)\d{4}$/,
  'Enter your 9-digit Social Security number',
);
export const validateSsnLast4 = matching(/^\d{4}$/, 'Enter the last 4 digits');
export const validatePhone = matching(/^[2-9]\d{9}$/, 'Enter a 10-digit phone number');
export const validateEmail: Validator = (value) =>
  emailPattern.test(value.trim()) ? undefined : 'Enter a valid email address';
export const validateZip = matching(/^\d{5}$/, 'Enter a 5-digit ZIP code');
export const validateState: Validator = (value) =>
  STATES.some(({ id }) => id === value) ? undefined : 'Choose a state';

export const validateDateOfBirthDisplay: Validator = (value) => {
  const date = parseDateEntry(value);
  const isPast = date !== undefined && date >= '1900-01-01' && date < toCalendarDate(new Date());
  return isPast ? undefined : 'Enter a date of birth as MM/DD/YYYY';
};

const zip: FieldRule = {
  component: 'text',
  validator: validateZip,
  inputMode: 'numeric',
  maxLength: 5,
  placeholder: '12345',
};

export const FIELD_RULES: Readonly<Record<string, FieldRule>> = {
  socialSecurityNumber: {
    component: 'ssn',
    validator: validateSsn,
    inputMode: 'numeric',
    maxLength: 9,
    isPii: true,
  },
  last4DigitsOfSSN: {
    component: 'ssn-last4',
    validator: validateSsnLast4,
    inputMode: 'numeric',
    maxLength: 4,
    isPii: true,
  },
  dateOfBirth: { component: 'date', validator: validateDateOfBirthDisplay, inputMode: 'numeric' },
  phoneNumber: { component: 'phone', validator: validatePhone, inputMode: 'tel' },
  email: { component: 'email', validator: validateEmail, inputMode: 'email-address' },
  state: { component: 'select-state', validator: validateState },
  relationship: { component: 'select-relationship' },
  gender: { component: 'select-gender' },
  zipCode: zip,
  zip,
};

/** Any other key is a plain text entry without a check. */
export const resolveFieldRule = (key: string): FieldRule =>
  Object.hasOwn(FIELD_RULES, key) ? (FIELD_RULES[key] as FieldRule) : {};

/** Only the plan's primary holder has these. */
export const PRIMARY_HOLDER_ONLY_KEYS: ReadonlySet<string> = new Set(['memberId', 'employerOrCompanyName']);

export const DEFAULT_FIELDS = ['last4DigitsOfSSN', 'dateOfBirth', 'email', 'zipCode'];

export const FIELD_LABELS: Readonly<Record<string, string>> = {
  socialSecurityNumber: 'Social Security number',
  last4DigitsOfSSN: 'Last 4 digits of your SSN',
  dateOfBirth: 'Date of birth',
  phoneNumber: 'Phone number',
  email: 'Email',
  state: 'State',
  relationship: 'Your relationship to the primary holder',
  gender: 'Gender on file',
  zipCode: 'ZIP code',
  zip: 'ZIP code',
  memberId: 'Member ID',
  employerOrCompanyName: 'Employer',
};

/** An administrator may ask for more than is known here: "taxIdNumber" reads "Tax id number". */
export function labelOfField(key: string): string {
  const words = key
    .replaceAll(/([a-z\d])([A-Z])/g, '$1 $2')
    .replaceAll('_', ' ')
    .toLowerCase();
  return ownValue(FIELD_LABELS, key) ?? words.charAt(0).toUpperCase() + words.slice(1);
}

type Profile = Record<string, string>;

/** Dates as the service reads them: 1990-12-25. */
export const convertSectionDisplayDates = (section: Profile): Profile =>
  Object.fromEntries(
    Object.entries(section).map(([key, value]) => [
      key,
      resolveFieldRule(key).component === 'date' ? (parseDateEntry(value) ?? value) : value,
    ]),
  );

export function cleanBeneficiaryProfile(section: Profile, isPrimaryHolder: boolean): Profile {
  const profile = convertSectionDisplayDates(section);
  if (isPrimaryHolder) return profile;
  return Object.fromEntries(Object.entries(profile).filter(([key]) => !PRIMARY_HOLDER_ONLY_KEYS.has(key)));
}

/** What the member has told about themselves. */
export interface Details {
  isPrimaryHolder: boolean;
  fields: Profile;
}

/** To be kept while the member looks at other administrators: what they have entered, but no Social Security number. */
export const getEntered = ({ isPrimaryHolder, fields }: Details, offered: Details) => ({
  isPrimaryHolder,
  fields: Object.fromEntries(
    Object.entries(fields).filter(
      ([key, value]) => value !== (offered.fields[key] ?? '') && !resolveFieldRule(key).isPii,
    ),
  ),
});

/** What is sent. The plan's holder isn't asked for their relationship to themselves. */
export function toBeneficiaryProfile({ fields, isPrimaryHolder }: Details): Profile {
  const profile = cleanBeneficiaryProfile(fields, isPrimaryHolder);
  return isPrimaryHolder && 'relationship' in profile ? { ...profile, relationship: 'self' } : profile;
}

/** How an entry keeps what is typed, and how it shows what it keeps. */
export interface EntryFormat {
  store: (typed: string, former?: string) => string;
  show: (stored: string) => string;
}

const asStored = (stored: string) => stored;

export const DATE_ENTRY: EntryFormat = { store: maskDateEntry, show: asStored };

export const PHONE_ENTRY: EntryFormat = {
  // Phones fill in the country code too, and no area code begins with its 1.
  store: (typed) =>
    typed
      .replace(/\D/g, '')
      .replace(/^1(?=\d{10})/, '')
      .slice(0, 10),
  show: (stored) => formatPhoneNumber(stored),
};

export const SSN_ENTRY: EntryFormat = {
  store: formatDigits(9),
  show: (stored) => [stored.slice(0, 3), stored.slice(3, 5), stored.slice(5)].filter(Boolean).join('-'),
};

export const LAST_FOUR_ENTRY: EntryFormat = { store: formatDigits(4), show: asStored };
