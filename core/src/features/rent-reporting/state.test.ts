import { getRentReportingHistory } from './requests';
import { rentReportingSlice } from './state';
import type { HistoryEntry } from './types';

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
