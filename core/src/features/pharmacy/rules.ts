import { asCents } from '@core/services/format/money';
import { isCalendarDate, toCalendarDate } from '@core/services/time/calendar-date';
import { parseInTimezone } from '@core/services/time/date-time';
import { timeService } from '@core/services/time/time-service';
import { getDeviceZone } from '@core/services/time/zone-offset';
import type {
  AutoClaimConsent,
  AutoClaimConsentType,
  OnboardedTpaUser,
  PharmacyItem,
  PharmacyTransaction,
} from './types';

export const getDeviceTimezone = getDeviceZone;

export type ClaimDateCheck =
  { valid: true } | { valid: false; reason: keyof typeof CLAIM_DATE_MESSAGES; message: string };

const CLAIM_DATE_MESSAGES = {
  before_plan_start: 'You cannot reimburse a purchase that was made prior to your plan start date.',
  fsa_outside_eligible_year:
    'The filing window for this transaction has closed. FSA claims must be filed by March 15 of the year following the transaction.',
} as const;

const refuse = (reason: keyof typeof CLAIM_DATE_MESSAGES): ClaimDateCheck => ({
  valid: false,
  reason,
  message: CLAIM_DATE_MESSAGES[reason],
});

/** Last year's purchases can be claimed until this day, included. */
const FSA_CUT_OFF = '03-15';

/** Whether the plan still takes a claim for the purchase. All days are those of the device's calendar. */
export function validateClaimDate(
  { transactionTime }: Pick<PharmacyTransaction, 'transactionTime'>,
  { planStartDate, subType }: Pick<OnboardedTpaUser, 'planStartDate' | 'subType'>,
  { now = timeService.unixTimestamp, zone = getDeviceTimezone() } = {},
): ClaimDateCheck {
  const dayOf = (moment: string | number) => toCalendarDate(parseInTimezone(new Date(moment), zone));
  const purchaseDay = dayOf(transactionTime);
  // Without a readable start day the service decides.
  if (planStartDate && isCalendarDate(planStartDate) && purchaseDay < planStartDate) return refuse('before_plan_start');
  if (subType?.toLowerCase() !== 'fsa') return { valid: true };

  const today = dayOf(now);
  const year = Number(today.slice(0, 4));
  const openYears = today.slice(5) <= FSA_CUT_OFF ? [year, year - 1] : [year];
  return openYears.includes(Number(purchaseDay.slice(0, 4))) ? { valid: true } : refuse('fsa_outside_eligible_year');
}

export const getEligibleCents = (items: readonly Pick<PharmacyItem, 'amountCents' | 'transferableAmountCents'>[]) =>
  asCents(items.reduce((sum, item) => sum + (item.transferableAmountCents ?? item.amountCents), 0));

export const isReimbursedTransaction = ({ claimStatus }: PharmacyTransaction) => Boolean(claimStatus);

export const isEligibleTransaction = (transaction: PharmacyTransaction) =>
  !isReimbursedTransaction(transaction) &&
  (transaction.transferableItems.length > 0 || transaction.hsaFsaTransferableAmountCents > 0);

export const categorizeTransactions = (transactions: readonly PharmacyTransaction[]) => ({
  eligible: transactions.filter(isEligibleTransaction),
  reimbursed: transactions.filter(isReimbursedTransaction),
});

/** Whether the member has agreed to automatic claims of a kind. The newer record wins even when it says no. */
export function hasAutoClaimConsent(consent: AutoClaimConsent | undefined, type: AutoClaimConsentType): boolean {
  if (type === 'instant') return consent?.instantAutoClaimConsent?.consentProvided ?? false;
  return consent?.traditionalAutoClaimConsent?.consentProvided ?? consent?.autoClaimSubmissionConsentProvided ?? false;
}

/** Whether a store belongs to the partner's chain: by its name or by a purchase's `location`. */
export const isPartnerPharmacy = (name = '') => /^walgreens\b/i.test(name);

/** What a health account pays for, claimed or not. */
export const coveredItemsOf = ({ transferableItems, transferredItems }: PharmacyTransaction): PharmacyItem[] => [
  ...transferableItems,
  ...transferredItems,
];

/** Only the partner's stores take orders, and only for eligible items. */
export const canOrderAgain = (purchase: PharmacyTransaction) =>
  isPartnerPharmacy(purchase.location) && coveredItemsOf(purchase).length > 0;
