import type { RootState } from '@core/features/store/slices';
import {
  getRentReportingHistory,
  getRentReportingRecords,
  historyRequest,
  removeRentReportingRecord,
  submitRentReportingForm,
  updateRentReportingRecord,
} from './requests';
import { rentReportingSlice, selectIsHomeReported } from './state';
import type { HistoryEntry, RentReportingForm, RentReportingRecord } from './types';

const { pending, fulfilled } = getRentReportingHistory;
const history: HistoryEntry[] = [{ dueOn: '2026-05-01', amount: 2050, status: 'REPORTED' }];

test('another enrollment never shows the former one’s payments, even when they arrive late', () => {
  const { reducer } = rentReportingSlice;
  let state = reducer(reducer(undefined, pending('1', 'a')), fulfilled({ history }, '1', 'a'));
  expect(state.history).toEqual(history);

  state = reducer(state, pending('2', 'b'));
  expect(state.history).toEqual([]);
  state = reducer(reducer(state, fulfilled({}, '2', 'b')), fulfilled({ history }, '3', 'a'));
  expect(state).toMatchObject({ history: [], historyStatus: 'loaded' });
});

test('the latest payments come first, whatever the service’s order', () => {
  const answer = { history: ['2026-05-01', '2026-07-01', '2026-06-01'].map((dueOn) => ({ ...history[0], dueOn })) };
  const read = historyRequest('a').schema?.(answer) as { history: HistoryEntry[] };
  expect(read.history.map(({ dueOn }) => dueOn)).toEqual(['2026-07-01', '2026-06-01', '2026-05-01']);
});

test('without a choice, the lease with a payment to verify is the current one', () => {
  const records = [lease('a', 'ACTIVE'), lease('b', 'PAYMENT_VERIFICATION_REQUIRED')] as RentReportingRecord[];
  const loaded = getRentReportingRecords.fulfilled({ records, isEnrolled: true }, '1', undefined);
  expect(rentReportingSlice.reducer(undefined, loaded).currentEnrollmentId).toBe('b');
});

test('a saved lease is kept although the enrollments can’t be read again', () => {
  const { reducer } = rentReportingSlice;
  const record = { id: 'a', monthlyRent: 1500, leaseEndDate: '2027-05-31', hasReportedPayments: true };
  const { leaseEndDate, ...saved } = { ...record, monthlyRent: 1700 };
  const records = [record as RentReportingRecord];
  let state = reducer(undefined, getRentReportingRecords.fulfilled({ records, isEnrolled: true }, '1', undefined));
  state = reducer(state, updateRentReportingRecord.fulfilled(undefined, '2', saved as RentReportingRecord));
  state = reducer(state, getRentReportingRecords.rejected(null, '3', undefined));
  expect(state.records).toEqual([saved]);
});

test('a read that began before an enrollment was removed doesn’t bring it back', () => {
  const { reducer } = rentReportingSlice;
  const answer = { records: [lease('a')] as RentReportingRecord[], isEnrolled: true };
  let state = reducer(undefined, getRentReportingRecords.pending('1', undefined));
  state = reducer(state, getRentReportingRecords.fulfilled(answer, '1', undefined));
  state = reducer(state, getRentReportingRecords.pending('2', undefined));
  state = reducer(state, removeRentReportingRecord.fulfilled(undefined, '3', 'a'));
  state = reducer(state, getRentReportingRecords.fulfilled(answer, '2', undefined));
  expect(state).toMatchObject({ records: [], isEnrolled: false });

  state = reducer(state, getRentReportingRecords.pending('4', undefined));
  state = reducer(state, getRentReportingRecords.fulfilled(answer, '4', undefined));
  expect(state.records).toEqual(answer.records);
});

test('an enrollment that was accepted without a record counts, and adds no record without an id', () => {
  const accepted = submitRentReportingForm.fulfilled({}, '1', {} as RentReportingForm);
  expect(rentReportingSlice.reducer(undefined, accepted)).toMatchObject({ isEnrolled: true, records: [] });
});

const lease = (streetAddress: string, enrollmentStatus?: string, rest: Partial<RentReportingRecord> = {}) => ({
  id: streetAddress,
  streetAddress,
  enrollmentStatus,
  ...rest,
});

test.each([
  [[lease('48 Alder Ct')], true],
  [[lease('')], true],
  [[lease('210 Pine Street')], false],
  [[lease('210 Pine Street'), lease('48 Alder Court', 'ACTIVE')], true],
  [[lease('48 Alder Court', 'COMPLETED'), lease('210 Pine Street')], false],
  [[lease('48 Alder Ct', 'ACTIVE', { streetAddress2: 'Apt. 4-b', zipCode: '11201' })], true],
  [[lease('48 Alder Ct', 'ACTIVE', { streetAddress2: '4B, Fl 4' })], true],
  [[lease('48 Alder Ct', 'ACTIVE', { streetAddress2: 'Apt 6A', zipCode: '11201' })], false],
  [[lease('48 Pine Street', 'ACTIVE', { streetAddress2: '', zipCode: '12401' })], false],
])('with the enrollments %j, 48 Alder Court #4B is reported: %s', (records, isReported) => {
  const home = { lineOne: '48 Alder Court', name: '4B', zip: '11201-2210' };
  const state = { rentReporting: { records, isEnrolled: true }, property: { data: home } };
  expect(selectIsHomeReported(state as unknown as RootState)).toBe(isReported);
});
