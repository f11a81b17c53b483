/*
 * Checks which days the mortgage forms offer, mark and refuse, with the Eastern day as the
 * yardstick throughout. The clock is fixed by mocking `timeService`, or run with Jest's fake
 * timers where time has to pass. Table rows feed the range hooks, the validator and the calendar
 * status hook, and the last tests cover the first payable day and how service dates are read and
 * worded.
 */
import { toCalendarDate } from '@core/services/time/calendar-date';
import { timeService } from '@core/services/time/time-service';
import { act, renderHook } from '@testing-library/react';
import {
  getPaymentDateMessage,
  useAutopayDateRange,
  useMortgageDateStatus,
  useOneTimePaymentDateRange,
  validateMortgageDate,
} from './dates';
import { formatMortgageApiDateEtLabel, paymentWindow, toEasternDay } from './eastern-time';
import { findFirstPayableDate } from './restrictions';

/**
 * Fixes "now" at one instant until `afterEach` restores the real getter.
 */
const at = (moment: string) => jest.spyOn(timeService, 'unixTimestamp', 'get').mockReturnValue(Date.parse(moment));
const open = { allowed: true };
const refused = (rejectionReason?: string) => ({ allowed: false, rejectionReason });

afterEach(() => jest.restoreAllMocks());

// The second instant is 11:30 pm on 4 March in New York though already 5 March in UTC, so the
// range has to start on the 4th. Both ends count: 5 March plus 183 days is 4 September.
test.each([
  ['2025-03-05T07:30:00Z', '2025-03-05', '2025-09-04'],
  ['2025-03-05T04:30:00Z', '2025-03-04', '2025-09-03'],
])('at %s a one-time payment runs from %s to %s', (now, fromDate, toDate) => {
  at(now);
  expect(renderHook(useOneTimePaymentDateRange).result.current).toMatchObject({ fromDate, toDate });
});

test('a form that stays open past midnight in New York offers the new day', () => {
  // Two seconds before midnight in New York. Fake timers are used in place of `at`, because a
  // fixed timestamp could never reach the new day.
  jest.useFakeTimers({ now: Date.parse('2025-06-11T03:59:58Z') });
  const { result } = renderHook(useOneTimePaymentDateRange);
  expect(result.current.fromDate).toBe('2025-06-10');
  act(() => jest.advanceTimersByTime(3000));
  expect(result.current.fromDate).toBe('2025-06-11');
  // `restoreAllMocks` doesn't undo fake timers, so the test puts the real ones back itself.
  jest.useRealTimers();
});

test('the history window starts and ends at Eastern midnight, across a change of the clocks', () => {
  at('2025-03-05T04:30:00Z');
  // The clocks go forward on 9 March 2025, so midnight is 05:00 UTC at the start and 04:00 UTC at
  // the end.
  expect(paymentWindow(0, 31)).toEqual({ startDate: '2025-03-04T05:00:00.000Z', endDate: '2025-04-04T04:00:00.000Z' });
});

// The 16th still counts as this month and the 17th moves the start to the 1st of the next. From 31
// January, adding a month lands on 28 February, so the range stays in February. A due date that is
// today counts as no longer ahead.
test.each([
  ['2025-06-16', undefined, '2025-06-17', '2025-07-16'],
  ['2025-06-17', undefined, '2025-07-01', '2025-07-16'],
  ['2025-01-31', undefined, '2025-02-01', '2025-02-16'],
  ['2025-06-10', '2025-06-20', '2025-06-11', '2025-07-16'],
  ['2025-06-10', '2025-08-01', '2025-08-01', '2025-09-16'],
  ['2025-06-10', '2025-06-10', '2025-06-11', '2025-07-16'],
])('on %s, first due %s, autopay starts between %s and %s', (today, due, fromDate, toDate) => {
  // 16:00 UTC is late morning or noon in New York, so the Eastern day is the date in the row.
  at(`${today}T16:00:00Z`);
  const range = renderHook(() => useAutopayDateRange(due)).result.current;
  expect(range).toMatchObject({ fromDate, toDate });
  expect(range.minDate.getTime()).toBe(toEasternDay(fromDate).getTime());
});

describe('a chosen day', () => {
  // An entry with nothing allowed blocks its day, even the empty one of the 17th.
  const restrictions = {
    '2025-06-11': { contractualPayment: { payment: refused('DAILY_PAYMENT_LIMIT_EXCEEDED') }, feeRestrictions: open },
    '2025-06-12': { additionalEscrowPayment: refused('CONTRACTUAL_PAYMENT_REQUIRED') },
    '2025-06-17': {},
  };
  const rules = { restrictions, maxSelectableDate: toEasternDay('2025-07-15') };

  test.each([
    ['2025-06-11', false, 'contractual', /^You already have a payment/],
    ['2025-06-11', false, 'additional', /^null$/],
    ['2025-06-12', false, 'monthly', /^You cannot select this date/],
    ['2025-06-12', false, 'additional', /^You may only schedule an additional payment/],
    ['2025-06-17', true, 'contractual', /between the 1st and 16th/],
    ['2025-07-15', false, 'contractual', /^null$/],
    ['2025-07-16', false, 'contractual', /up to 6 months in advance/],
    ['2025-07-16', true, 'contractual', /^This date is not available/],
  ])('%s, autopay %s, %s', (day, isAutopay, paymentMode, message) => {
    const { errorMessage } = validateMortgageDate({ ...rules, date: toEasternDay(day), isAutopay, paymentMode });
    // A valid day has a null message, which `String` turns into the text that `/^null$/` expects.
    expect(String(errorMessage)).toMatch(message);
  });

  test.each([
    ['2025-06-09', { isPastDate: true, isDisabled: true }],
    ['2025-06-11', { isBlockedByRestrictions: true, isDisabled: false }],
    ['2025-06-13', { isStartPayment: true, isNextPayment: false }],
    ['2025-06-17', { isBlockedByRestrictions: false, isDisabled: true }],
    ['2025-08-13', { isNextPayment: true, isBeyondSelectableRange: true }],
  ])('%s in the autopay calendar', (day, expected) => {
    at('2025-06-10T16:00:00Z');
    const selectedPaymentDate = toEasternDay('2025-06-13');
    // The empty mode shows that autopay is judged by the contractual rule whatever the mode says.
    const question = { ...rules, day: toEasternDay(day), selectedPaymentDate, isAutopay: true, paymentMode: '' };
    expect(renderHook(() => useMortgageDateStatus(question)).result.current).toMatchObject(expected);
  });
});

test('the first payable day is never in the past', () => {
  // The keys are out of order on purpose: the 9th is past, the 10th has nothing allowed, and the
  // 12th must win over the 14th listed before it.
  at('2025-06-10T16:00:00Z');
  const payable = { additionalEscrowPayment: open };
  expect(
    findFirstPayableDate({ '2025-06-14': payable, '2025-06-09': payable, '2025-06-10': {}, '2025-06-12': payable }),
  ).toBe('2025-06-12');
  expect(findFirstPayableDate({ '2025-06-09': payable })).toBeUndefined();
});

test('service dates are read as Eastern days', () => {
  // 03:00 UTC on 2 March is still 10 pm on 1 March in New York.
  expect(toCalendarDate(toEasternDay('2025-03-02T03:00:00Z'))).toBe('2025-03-01');
  expect(['2025-03-01', 'soon'].map((date) => formatMortgageApiDateEtLabel(date, 'MM/DD/YY'))).toEqual([
    '03/01/25',
    '',
  ]);
  expect(getPaymentDateMessage({ day: toEasternDay('2025-03-17'), isAutopay: false, isLate: true, lateFee: 25 })).toBe(
    'Payment scheduled for 03/17/2025 will incur a late fee of $25.00.',
  );
});
