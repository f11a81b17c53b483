/*
 * Decides which days a mortgage payment or an autopay start may fall on, and words the answers.
 * The range hooks turn today's Eastern date into a first and a last day. For one day,
 * `useMortgageDateStatus` gives the calendar its flags and `validateMortgageDate` gives the form
 * its error; both rest on the same restriction lookup and the same range comparison, so a change
 * to either rule reaches the two together. Days are compared as calendar-date text, not as
 * instants. The message functions at the end turn a chosen day into sentences.
 */
import { getNumberWithOrdinal, toCurrencyString } from '@core/services/format/shared-formatters';
import { toCalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { addDays } from 'date-fns/addDays';
import { addMonths } from 'date-fns/addMonths';
import { isValid } from 'date-fns/isValid';
import { max } from 'date-fns/max';
import { setDate } from 'date-fns/setDate';
import { toEasternDay, useTodayInET } from './eastern-time';
import type { RestrictionsByDate } from './types';

// Every `Date` in this file is the start of an Eastern day, from `toEasternDay`.

export const PAYMENT_WINDOW_DAYS = 183;
/**
 * The wording of `PAYMENT_WINDOW_DAYS` in the error for a day too far ahead; the two have to
 * change together.
 */
export const ONE_TIME_PAYMENT_SCHEDULING_WINDOW = '6 months';
/**
 * Counted from the first day offered, not from today.
 */
export const AUTOPAY_DISPLAY_DAYS = 120;
/**
 * Inclusive: the 16th is allowed. The error in `validateMortgageDate` spells the number out, so it
 * has to follow a change here.
 */
export const LAST_AUTOPAY_DAY = 16;

/**
 * Keyed by the service's rejection code. A code that isn't listed gets `BLOCKED_MESSAGE`.
 */
const REJECTION_MESSAGES = new Map([
  [
    'SAME_DAY_AUTOPAYMENT',
    'The soonest you can set up a scheduled autopayment is next day. If you would like to make a payment today return to the previous page and make a one time payment.',
  ],
  ['DAILY_PAYMENT_LIMIT_EXCEEDED', 'You already have a payment scheduled for this day'],
  [
    'CONTRACTUAL_PAYMENT_REQUIRED',
    'You may only schedule an additional payment once you have made your monthly payment.',
  ],
]);
const BLOCKED_MESSAGE = 'You cannot select this date since another payment is scheduled for this date.';

/**
 * Both optional fields loosen the check when absent: without restrictions no day is blocked, and
 * without a last date no day is too far ahead.
 */
export interface DateRules {
  restrictions?: RestrictionsByDate;
  isAutopay: boolean;
  paymentMode: string;
  maxSelectableDate?: Date;
}

const keyOf = (day: Date | undefined) => day && toCalendarDate(day);
/**
 * Year-month-day text sorts in date order, so a plain comparison works. The last day itself isn't
 * beyond.
 */
const isBeyond = (day: Date, last: Date | undefined) =>
  last !== undefined && toCalendarDate(day) > toCalendarDate(last);

/**
 * A day without an entry is open, but a day with one is blocked unless a rule that applies says
 * it's allowed. An empty entry therefore blocks.
 */
export function isDateBlockedByRestrictions(
  day: Date,
  restrictions: RestrictionsByDate | undefined,
  isAutopay: boolean,
  paymentMode: string,
): { blocked: boolean; rejectionReason?: string } {
  const entry = restrictions?.[toCalendarDate(day)];
  if (!entry) return { blocked: false };
  // Autopay and the monthly payment depend on the contractual rule alone. For any other mode, one
  // allowed rule out of the three is enough: a refused escrow payment with open fees leaves the
  // day usable.
  const rules =
    isAutopay || paymentMode === 'contractual' || paymentMode === 'monthly'
      ? [entry.contractualPayment?.payment]
      : [entry.additionalPrincipalPayment, entry.additionalEscrowPayment, entry.feeRestrictions];
  // The reason is the first one found and can be present on a day that isn't blocked, so callers
  // have to look at `blocked` first.
  return {
    blocked: !rules.some((rule) => rule?.allowed),
    rejectionReason: rules.find((rule) => rule?.rejectionReason)?.rejectionReason,
  };
}

export interface DayQuestion extends DateRules {
  day: Date;
  dueDate?: Date;
  lateDate?: Date;
  selectedPaymentDate?: Date;
  disabled?: boolean;
}

export type DayStatus = ReturnType<typeof useMortgageDateStatus>;

/** A blocked day isn't disabled: pressing it tells the member why it can't be used. */
export function useMortgageDateStatus(question: DayQuestion) {
  const { day, restrictions, isAutopay, paymentMode, disabled = false } = question;
  const key: string = toCalendarDate(day);
  const [late, selected] = [keyOf(question.lateDate), keyOf(question.selectedPaymentDate)];
  // The hook follows the clock, so yesterday becomes past in a calendar left open over midnight.
  const isPastDate = key < toCalendarDate(useTodayInET());
  // `getDate` must answer in Eastern time. A plain `Date` for the start of the 17th in New York
  // would read 16 in Los Angeles.
  const isAutopayDisabledDate = isAutopay && day.getDate() > LAST_AUTOPAY_DAY;
  const isBeyondSelectableRange = isBeyond(day, question.maxSelectableDate);
  // `slice(8)` is the day of the month, so with 2025-06-13 selected, 2025-08-13 repeats it and the
  // 13th of June itself doesn't.
  const repeatsSelected = selected !== undefined && key > selected && key.slice(8) === selected.slice(8);
  const { blocked, rejectionReason } = isDateBlockedByRestrictions(day, restrictions, isAutopay, paymentMode);
  // The autopay limit and the range take precedence over a restriction, so a day outside them
  // isn't also reported as blocked. `isNextPayment` ignores the range: later drafts are marked
  // even past the last day that can be chosen.
  return {
    isDue: key === keyOf(question.dueDate),
    isLate: late !== undefined && key >= late,
    isExactLateDate: key === late,
    isPastDate,
    isAutopayDisabledDate,
    isSelected: key === selected,
    isStartPayment: isAutopay && key === selected,
    isNextPayment: isAutopay && repeatsSelected && !isPastDate && !isAutopayDisabledDate,
    isBlockedByRestrictions: blocked && !isAutopayDisabledDate && !isBeyondSelectableRange,
    isBeyondSelectableRange,
    rejectionReason,
    isDisabled: disabled || isPastDate || isAutopayDisabledDate || isBeyondSelectableRange,
  };
}

interface DateCheck {
  isValid: boolean;
  errorMessage: string | null;
  rejectionReason?: string;
}

/** Past days aren't checked here; the calendar disables them. */
export function validateMortgageDate({ date, ...rules }: DateRules & { date?: Date }): DateCheck {
  const { restrictions, isAutopay, paymentMode, maxSelectableDate } = rules;
  const invalid = (errorMessage: string) => ({ isValid: false, errorMessage });
  // No date is not an error here; a form that requires one has to check that itself.
  if (!date) return { isValid: true, errorMessage: null };
  // The first failing check supplies the message, so the 17th in autopay gets the day-of-month
  // text even when that day is also restricted.
  if (isAutopay && date.getDate() > LAST_AUTOPAY_DAY) {
    return invalid('Autopay can only be scheduled between the 1st and 16th of the month');
  }
  if (isBeyond(date, maxSelectableDate)) {
    return invalid(
      isAutopay
        ? 'This date is not available for payment scheduling'
        : `Payment can only be scheduled up to ${ONE_TIME_PAYMENT_SCHEDULING_WINDOW} in advance`,
    );
  }
  const { blocked, rejectionReason } = isDateBlockedByRestrictions(date, restrictions, isAutopay, paymentMode);
  if (!blocked) return { isValid: true, errorMessage: null };
  // The raw code goes along with the message, so a caller can tell the refusals apart.
  return { ...invalid(REJECTION_MESSAGES.get(rejectionReason ?? '') ?? BLOCKED_MESSAGE), rejectionReason };
}

const toRange = (minDate: Date, maxDate: Date) => ({
  fromDate: toCalendarDate(minDate),
  toDate: toCalendarDate(maxDate),
  minDate,
  maxDate,
});

export function useOneTimePaymentDateRange() {
  const today = useTodayInET();
  return toRange(today, addDays(today, PAYMENT_WINDOW_DAYS));
}

/**
 * Autopay starts tomorrow at the earliest and no later than the 16th of the month after the due
 * date, or after today when no due date lies ahead. On 10 June with 1 August due, the range is 1
 * August to 16 September.
 */
export function useAutopayDateRange(firstDueDate?: string) {
  const today = useTodayInET();
  const due = firstDueDate ? toEasternDay(firstDueDate) : undefined;
  const isDueAhead = due !== undefined && due > today;
  // `addMonths` stops at the end of a shorter month: 31 January gives 28 February, not a day in
  // March.
  const nextMonth = addMonths(isDueAhead ? due : today, 1);
  let minDate: Date = addDays(today, 1);
  // The 1st of the due month may already be past, hence the later of the two: on 10 June with 20
  // June due, the start is 11 June.
  if (isDueAhead) minDate = max([minDate, setDate(due, 1)]);
  else if (today.getDate() > LAST_AUTOPAY_DAY) minDate = setDate(nextMonth, 1);
  const displayMaxDate = addDays(minDate, AUTOPAY_DISPLAY_DAYS);
  return { ...toRange(minDate, setDate(nextMonth, LAST_AUTOPAY_DAY)), displayMaxDate };
}

const UNTIL = 'until you change or cancel it or the loan is paid off.';
const written = (day: Date) => formatDate(day, 'MM/DD/YYYY');

/**
 * `firstPaymentDayOrdinal` has to come with `firstPaymentDate`, since the sentence with the date
 * names both.
 */
export function getAutopayDueDateMessage(texts: {
  dueDateOrdinal: string;
  firstPaymentDate?: string;
  firstPaymentDayOrdinal?: string;
}) {
  const due = `The due date is the ${texts.dueDateOrdinal} of each month.`;
  return texts.firstPaymentDate
    ? `${due} The first autopay will be drafted on ${texts.firstPaymentDate} and will continue each month on the ${texts.firstPaymentDayOrdinal} ${UNTIL}`
    : `${due} Select a date for your first autopay payment. Autopay will continue each month ${UNTIL}`;
}

interface ChosenDay {
  day?: Date;
  isAutopay: boolean;
  isLate?: boolean;
}

export function getPaymentDateMessage({ day, isAutopay, isLate, lateFee }: ChosenDay & { lateFee?: number }) {
  if (!day) return '';
  if (isAutopay) return `Autopay start date is ${written(day)}.`;
  // A late day without a known fee, or with a fee of 0, gets the plain sentence.
  const penalty = isLate && lateFee ? ` will incur a late fee of ${toCurrencyString(lateFee)}.` : '';
  return `Payment scheduled for ${written(day)}${penalty}`;
}

export function getPaymentDateMessageBody({ day, isAutopay, isLate }: ChosenDay) {
  if (!day) return '';
  if (isAutopay) {
    // An invalid date has NaN for its day, so the ordinal falls back to the 1st.
    const ordinal = getNumberWithOrdinal(isValid(day) ? day.getDate() : 1);
    return `The first autopay will be drafted on ${written(day)} and will continue every month on the ${ordinal} ${UNTIL}`;
  }
  return isLate
    ? 'Note: Payments must be submitted before 11:59pm EST in order to be credited the same day.'
    : 'One-time payments are only available to borrowers who are current on their most recent due date.';
}
