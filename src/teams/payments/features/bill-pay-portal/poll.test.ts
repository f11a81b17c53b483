import { jobToExplain, type PollOptions, pollConnection, pollToStart } from './poll';
import type { ConnectionJobInfo, UserConnectionInfo } from './types';

const withJob = (jobInfo: ConnectionJobInfo): UserConnectionInfo => ({ portalUrl: 'portal.test', jobInfo });
const ENSURING = withJob({ currentJob: 'EnsureConnection', success: true });
const FETCHING = withJob({ currentJob: 'FetchBalance', success: null });
const FETCHED = withJob({ currentJob: 'FetchBalance', success: true });
const FAILS = new Error('offline');

/** The seconds at which the poll read; the last answer repeats. */
async function readTimes(answers: (UserConnectionInfo | Error)[], options: Partial<PollOptions> = {}, overrides = {}) {
  jest.useFakeTimers({ now: 0 });
  const times: number[] = [];
  async function read() {
    const answer = answers[times.push(Date.now() / 1000) - 1] ?? answers.at(-1) ?? {};
    if (answer instanceof Error) throw answer;
    return answer;
  }
  const poll = pollConnection(
    { count: 3, needFetchBalance: false, getIsMfaRequired: () => false, ...options },
    { read, refresh: async () => {}, isObsolete: () => false, log: () => {}, ...overrides },
  );
  await jest.runAllTimersAsync();
  await poll;
  return times;
}

afterEach(() => jest.useRealTimers());

test.each([
  ['the login job keeps it going whatever its result', [ENSURING], [0, 10, 20]],
  ['another job ends it once it has a result', [FETCHING, FETCHED], [0, 10]],
  ['a connection without a job ends it', [{ portalUrl: 'portal.test' }], [0]],
  ['a failed read takes a turn but no wait', [FAILS, FETCHING], [0, 0, 10]],
])('%s', async (_, answers, times) => {
  expect(await readTimes(answers)).toEqual(times);
});

test('a lost connection is reported and ends the poll', async () => {
  const onEachPoll = jest.fn();
  expect(await readTimes([{ jobInfo: ENSURING.jobInfo }], { onEachPoll })).toEqual([0]);
  expect(onEachPoll.mock.calls).toEqual([[{ isMFARequired: false, hasUnrecoverableError: true }]]);
});

test('nothing is read during a code prompt, after a failed refresh, or for a former member', async () => {
  expect(await readTimes([ENSURING], { getIsMfaRequired: () => true })).toEqual([]);
  expect(await readTimes([ENSURING], { needFetchBalance: true }, { refresh: () => Promise.reject(FAILS) })).toEqual([]);
  expect(await readTimes([ENSURING], {}, { isObsolete: () => Date.now() > 0 })).toEqual([0]);
});

test.each([
  ['a running job', FETCHING, { count: 5, needFetchBalance: false }],
  ['a balance of six days', { ...FETCHED, lastFetchedBalanceTime: '2026-03-04' }, { count: 5, needFetchBalance: true }],
  ['the same behind a code', { ...FETCHED, lastFetchedBalanceTime: '2026-03-04', isLoginMfaRequired: true }, undefined],
  ['a balance of four days', { ...FETCHED, lastFetchedBalanceTime: '2026-03-06' }, undefined],
  ['no job', { lastFetchedBalanceTime: '2026-01-01' }, undefined],
])('the poll to start for %s', (_, info, poll) => {
  expect(pollToStart(info, Date.parse('2026-03-10T00:00:00Z'))).toEqual(poll);
});

test('a job is looked up when the connection is lost, and once for each failure', () => {
  const failed = withJob({ jobId: 'new', updateTime: '2', error: { error_code: 'TIMEOUT' } });
  expect(jobToExplain(withJob({ jobId: 'old' }), {})).toBe('old');
  expect(jobToExplain(withJob({ jobId: 'old', updateTime: '1' }), failed)).toBe('new');
  expect(jobToExplain(failed, failed)).toBeUndefined();
});
