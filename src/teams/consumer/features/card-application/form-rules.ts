import { writeOutHalves } from '@core/features/residence/address';
import type {
  ApplicantAddress,
  ApplicantDetails,
  CardApplication,
  Finances,
} from '@core/features/zelk-card/application-types';
import { normalizeState, STATES } from '@core/services/format/us-states';
import { toLocalDay } from '@core/services/time/calendar-date';
import { maskDateEntry, parseDateEntry } from '@core/services/time/date-entry';
import * as z from '@platform/validation/zod.ahead';
import type { FinancialInfo } from './requests';

export const MAX_TOTAL_ANNUAL_INCOME = 99_999_999;
export const MAX_MONTHLY_HOUSING_PAYMENT = 19_999_999;
export const MAX_CITY_LENGTH = 28;
export const MAX_ZIP_CODE_LENGTH = 5;
export const MAX_ADDRESS_LINE_ONE_LENGTH = 40;
export const MAX_ADDRESS_LINE_TWO_LENGTH = 19;

export const ADDRESS_LINE_ALLOWED_CHARACTERS_REGEX = /^[A-Za-z0-9 #.,/-]+$/;
/** “12 Post Office Rd” is a street. */
export const PO_BOX_REGEX = /\b(po ?box|p o box|pob|p o b|post(al)?( office)? box|post(al)? office(?! [a-z]{2}))\b/i;
export const CITY_ALLOWED_CHARACTERS_REGEX = /^[A-Za-z.\s-]+$/;
export const ZIP_CODE_REGEX = /^\d{5}$/;

export const INCOME_SOURCE_OPTIONS = [
  { id: 'EMPLOYED', label: 'Employed' },
  { id: 'RETIRED', label: 'Retired' },
  { id: 'SELF_EMPLOYED', label: 'Self-employed' },
  { id: 'UNEMPLOYED', label: 'Unemployed' },
  { id: 'MILITARY', label: 'Military' },
  { id: 'OTHER', label: 'Other' },
];

/** "$1,250.50" as a currency field shows it; an empty field is 0. */
export const toCardMoney = (text = '') => ({ amount: Number(text.replace(/[^\d.]/g, '')) || 0, currencyCode: 'USD' });

const amountUpTo = (most: number) =>
  z.string().refine((text) => toCardMoney(text).amount <= most, `Enter $${most.toLocaleString('en-US')} or less`);

export const financesSchema = (asksForFullSsn: boolean) =>
  z.object({
    income: amountUpTo(MAX_TOTAL_ANNUAL_INCOME).refine((text) => text !== '', 'Enter your annual income'),
    housing: amountUpTo(MAX_MONTHLY_HOUSING_PAYMENT),
    incomeSource: z.string().min(1, 'Choose your main source of income'),
    ssn: asksForFullSsn
      ? z.string().regex(/^\d{9}$/, 'Enter all 9 digits')
      : z.string().regex(/^\d{4}$/, 'Enter the last 4 digits'),
  });

export type FinancesValues = Record<'income' | 'housing' | 'incomeSource' | 'ssn', string>;

export const toFinances = ({ income, housing, incomeSource }: FinancesValues): Finances => ({
  totalAnnualIncome: toCardMoney(income),
  monthlyMortgageOrRentPayment: toCardMoney(housing),
  incomeSource,
});

export const toFinancialInfo = (values: FinancesValues): FinancialInfo => ({
  ...toFinances(values),
  ...(values.ssn.length === 4 ? { last4Digits: values.ssn } : { fullSsn: values.ssn }),
});

/** An iPhone curls them. The card’s issuer and the credit bureaus don’t. */
const normalizeApostrophes = (text: string) => text.replace(/[‘’ʼ`´]/g, "'");

const legalName = (label: string) =>
  z
    .string()
    .trim()
    // Some keyboards type an accent as a character of its own, as in Nguyễn.
    .normalize()
    .min(1, `${label} is required`)
    .min(2, `${label} must be at least 2 characters`)
    .max(50, `${label} must be less than 50 characters`)
    .regex(/^[\p{L}\s'‘’ʼ-]+$/u, `${label} can only contain letters, spaces, hyphens, and apostrophes`)
    .transform(normalizeApostrophes);

export const legalNameSchema = z.object({ firstName: legalName('First name'), lastName: legalName('Last name') });

/** The card's issuer takes no accents, apostrophes or "½" in an address, as in Kāneʻohe or Coeur d'Alene. */
const toPlainLetters = (text: string) => writeOutHalves(text.normalize('NFD').replace(/[\p{M}\p{Lm}'‘’]/gu, ''));

const plainText = z.string().transform((text) => toPlainLetters(text).trim());

const addressLine = (most: number) =>
  z
    .string()
    .max(most, `Use ${most} characters or fewer`)
    .refine(
      (text) => text === '' || ADDRESS_LINE_ALLOWED_CHARACTERS_REGEX.test(text),
      'Use only letters, numbers and # . , / -',
    )
    // Mostly written "P.O. Box".
    .refine((text) => !PO_BOX_REGEX.test(text.replaceAll('.', '')), 'Enter your home address, not a PO box');

export const addressSchema = z.object({
  streetAddress: plainText.pipe(addressLine(MAX_ADDRESS_LINE_ONE_LENGTH).min(1, 'Enter your street address')),
  apartmentSuiteEtc: plainText.pipe(addressLine(MAX_ADDRESS_LINE_TWO_LENGTH)),
  city: plainText.pipe(
    z
      .string()
      .min(1, 'Enter your city')
      .max(MAX_CITY_LENGTH, `Use ${MAX_CITY_LENGTH} characters or fewer`)
      .regex(CITY_ALLOWED_CHARACTERS_REGEX, 'Use only letters, periods and hyphens'),
  ),
  state: z
    .string()
    .transform(normalizeState)
    .refine((text) => STATES.some(({ id }) => id === text), 'Enter a 2-letter state'),
  zipCode: z.string().regex(ZIP_CODE_REGEX, 'Enter a 5-digit ZIP code'),
});

/** What the member entered, else what their profile holds. */
export function applicantOf({ applicationData: given, prefilledData: known }: CardApplication): ApplicantDetails {
  const knownAddress = known?.validPrefilledAddress ? known.currentAddress : undefined;
  return {
    firstName: given?.firstName ?? known?.firstName,
    lastName: given?.lastName ?? known?.lastName,
    dateOfBirth: given?.dateOfBirth ?? known?.dateOfBirth,
    currentAddress: given?.currentAddress?.streetAddress ? given.currentAddress : knownAddress,
  };
}

const joined = (separator: string, ...pieces: (string | undefined)[]) => pieces.filter(Boolean).join(separator);

export const formatAddress = ({ streetAddress, apartmentSuiteEtc, city, state, zipCode }: ApplicantAddress = {}) =>
  joined(', ', joined(' ', streetAddress, apartmentSuiteEtc), city, joined(' ', state, zipCode));

export const DOBValidityStatus = {
  Above: 'Please enter a valid date of birth.',
  Below: 'You must be at least 18 years old.',
  InvalidDate: 'Please enter a valid date (MM/DD/YYYY)',
  Valid: '',
} as const;

export const formatDob = (text: string, override?: string) => override || maskDateEntry(text);

/** "1990-12-31" becomes "12-31-1990". */
export function orderDob(text: string) {
  const parts = text.split(/[/-]/);
  return parts.length === 3 ? [parts[1], parts[2], parts[0]].join('-') : text;
}

function yearsBefore(now: Date, years: number) {
  const then = new Date(now);
  then.setFullYear(now.getFullYear() - years);
  // February 29 moved to a common year is the 28th, not March 1.
  if (then.getMonth() !== now.getMonth()) then.setDate(0);
  return then;
}

export function validateAge(text: string, now = new Date()) {
  const date = /^\d\d\/\d\d\/[1-9]\d{3}$/.test(text) ? parseDateEntry(text) : undefined;
  const born = date ? toLocalDay(date) : undefined;
  if (!born || born.getFullYear() > now.getFullYear()) return DOBValidityStatus.InvalidDate;
  if (born > yearsBefore(now, 18)) return DOBValidityStatus.Below;
  return born < yearsBefore(now, 120) ? DOBValidityStatus.Above : DOBValidityStatus.Valid;
}

/** The sheet's field is masked to MM/DD/YYYY, where both checks agree. */
export const validateDobDisplay = validateAge;

export const isValidDOB = (text: string) => validateAge(text) === DOBValidityStatus.Valid;

export const dobSchema = z.object({
  dateOfBirth: z.string().superRefine((text, context) => {
    const message = validateDobDisplay(text);
    if (message) context.addIssue({ code: 'custom', message });
  }),
});
