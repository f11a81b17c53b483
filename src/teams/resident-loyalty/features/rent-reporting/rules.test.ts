import type { RentReportingForm } from '@core/features/rent-reporting/types';
import { parseDateEntry } from '@core/services/time/date-entry';
import {
  isLeaseReportable,
  mayStillRead,
  validateLeaseEndDate,
  validateMonthlyRent,
  validateMoveOutDate,
} from './rules';
import { RENT_REPORTING_ERRORS } from './texts';
import { bankAccountStatus, FALLBACK_ERROR_STEP, filterTransactions, resolveStep } from './verification/rules';

test.each([
  [undefined, '2026-01-01', undefined],
  ['2026-06-14', '2026-07-01', 'Lease end date must be in the future'],
  ['2026-06-15', '2026-01-01', undefined],
  ['2031-06-15', '2026-01-01', undefined],
  ['2031-06-16', '2026-01-01', 'Lease cannot end more than 5 years from today'],
  ['2026-08-01', '2026-08-01', 'End date must be after the start date'],
])('a lease that ends %s and starts %s: %s', (end, start, error) => {
  expect(validateLeaseEndDate(end, start, '2026-06-15')).toBe(error);
});

test.each([
  [{}, true],
  [{ leaseEndDate: '2026-12-31' }, true],
  [{ leaseEndDate: '2026-06-14' }, false],
  [{ dueDate: undefined }, false],
  [{ monthlyRent: undefined }, false],
  [{ monthlyRent: 95 }, false],
])('whether a lease with %j can be enrolled as it is: %s', (fields, isExpected) => {
  const lease = { leaseStartDate: '2025-01-01', monthlyRent: 2000, dueDate: 1, ...fields } as RentReportingForm;
  expect(isLeaseReportable(lease, '2026-06-15')).toBe(isExpected);
});

test.each([
  [Number.NaN, 'Please enter a valid amount'],
  [0, 'Please enter a valid amount'],
  [100, 'Your monthly rent must be greater than $100'],
  [100.01, undefined],
  [100_000, undefined],
  [100_000.01, 'Your monthly rent cannot exceed $100,000'],
])('a rent of %d: %s', (rent, error) => {
  expect(validateMonthlyRent(rent)).toBe(error);
});

test.each([
  [undefined, 'ERR_NETWORK', true],
  [undefined, 'INVALID_RESPONSE', false],
  [503, 'ERR_BAD_RESPONSE', true],
  [404, 'LEASE_NOT_EXTRACTED', true],
  [422, 'LEASE_NOT_READABLE', false],
])('after a %s with %s, the lease may still be read: %s', (status, code, isExpected) => {
  expect(mayStillRead({ status, code })).toBe(isExpected);
});

test.each([
  ['2024-12-31', RENT_REPORTING_ERRORS.MOVE_OUT_DATE_BEFORE_LEASE_START_DATE],
  ['2025-02-09', RENT_REPORTING_ERRORS.MOVE_OUT_DATE_BEFORE_MAX_EDITABLE_DATE],
  ['2025-05-31', RENT_REPORTING_ERRORS.MOVE_OUT_DATE_WITHIN_THREE_MONTHS],
  ['2025-06-01', undefined],
  ['2025-10-02', 'Move out date cannot be in the future.'],
  ['2026-01-01', RENT_REPORTING_ERRORS.MOVE_OUT_DATE_AFTER_LEASE_END_DATE],
])('moving out on %s', (date, error) => {
  const lease = { leaseStartDate: '2025-01-01', leaseEndDate: '2025-12-31' };
  const reporting = { maxEditableDate: '2025-02-10', firstPaymentDate: '2025-03-01' };
  expect(validateMoveOutDate(date, { ...lease, ...reporting }, '2025-10-01')).toBe(error);
});

test('a typed date counts only when it is whole and exists', () => {
  expect(['02/28/2027', '02/30/2027', '02/28/27', ''].map(parseDateEntry)).toEqual([
    '2027-02-28',
    undefined,
    undefined,
    undefined,
  ]);
});

test('an unknown step is the entry step, and an undefined error step is the built-in one', () => {
  const entry = { type: 'client_only', component: 'ChooseBankAccount' } as const;
  const flow = { steps: { paymentVerification: entry } };
  expect(resolveStep(flow, 'nope')).toBe(entry);
  expect(resolveStep(flow, 'constructor')).toBe(entry);
  expect(resolveStep(flow, 'asyncRequestError')).toBe(FALLBACK_ERROR_STEP);
});

test.each([
  [{ verificationStatus: 'VERIFIED' }, 'verified'],
  [{ verificationStatus: 'PENDING_MICRODEPOSIT_ACH', isPlaidLinkEligible: true }, 'unsupported'],
  [{ verificationStatus: 'VERIFIED', plaidErrorCode: 'ITEM_LOGIN_REQUIRED' }, 'unsupported'],
  [{ verificationStatus: 'VERIFIED', plaidErrorCode: 'ITEM_LOGIN_REQUIRED', isPlaidLinkEligible: true }, 'relinkable'],
])('the bank account %j is %s', (account, status) => {
  expect(bankAccountStatus(account)).toBe(status);
});

test.each([
  ['RENT', ['rent', 'chosen']],
  ['POSITIVE', ['rent', 'power', 'chosen']],
  ['NONE', ['rent', 'power', 'payroll', 'chosen']],
] as const)('the filter %s lists %j', (filter, expected) => {
  const entry = (id: string, amount: number, isRent = false) => ({ id, amount, isRent, description: '', date: '' });
  const transactions = [entry('rent', 2000, true), entry('power', 80), entry('payroll', -2800), entry('chosen', -5)];
  expect(filterTransactions(transactions, filter, ['chosen']).map(({ id }) => id)).toEqual(expected);
});
