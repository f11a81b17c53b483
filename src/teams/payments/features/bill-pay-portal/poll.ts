import { DAY_MS } from '@core/services/time/durations';
import { ENSURE_CONNECTION, type UserConnectionInfo } from './types';

export const POLL_INTERVAL_MS = 10_000;
export const POLL_COUNT = 5;
const STALE_AFTER_MS = 5 * DAY_MS;

export interface PollOptions {
  count: number;
  needFetchBalance: boolean;
  interval?: number;
  getIsMfaRequired: () => boolean;
  onEachPoll?: (turn: { isMFARequired: boolean; hasUnrecoverableError: boolean }) => void;
}

interface Connection {
  refresh: () => Promise<unknown>;
  read: () => Promise<UserConnectionInfo>;
  /** True once the member or the home that the poll was started for is gone. */
  isObsolete: () => boolean;
  log: (error: unknown) => void;
}

const isSettled = ({ jobInfo }: UserConnectionInfo) =>
  jobInfo?.currentJob !== ENSURE_CONNECTION && jobInfo?.success !== null;

/** Follows the connection's job until it settles, asks for a code or runs out of turns. Never rejects. */
export async function pollConnection(options: PollOptions, { refresh, read, isObsolete, log }: Connection) {
  const { count, needFetchBalance, interval = POLL_INTERVAL_MS, getIsMfaRequired, onEachPoll } = options;
  try {
    if (needFetchBalance) await refresh();
  } catch (error) {
    log(error);
    return;
  }
  for (let turn = 0; turn < count; turn += 1) {
    if (isObsolete() || getIsMfaRequired()) return;
    const info = await read().catch((error) => void log(error));
    if (!info) continue;
    const hasUnrecoverableError = !info.portalUrl;
    onEachPoll?.({ isMFARequired: getIsMfaRequired(), hasUnrecoverableError });
    if (hasUnrecoverableError || isSettled(info) || turn === count - 1) return;
    await new Promise((resolve) => setTimeout(resolve, interval));
  }
}

/** The poll that a connection needs when the member opens it: one for a running job, or a refresh of an old balance. */
export function pollToStart(
  { jobInfo, lastFetchedBalanceTime, isLoginMfaRequired }: UserConnectionInfo,
  now: number,
): Pick<PollOptions, 'count' | 'needFetchBalance'> | undefined {
  if (jobInfo?.success === undefined) return undefined;
  if (jobInfo.success === null) return { count: POLL_COUNT, needFetchBalance: false };
  const age = lastFetchedBalanceTime ? now - Date.parse(lastFetchedBalanceTime) : 0;
  // A refresh that nobody asked for must not text the member a code.
  return age > STALE_AFTER_MS && !isLoginMfaRequired ? { count: POLL_COUNT, needFetchBalance: true } : undefined;
}

/** The job whose status explains a lost connection or a new failure. */
export function jobToExplain(previous: UserConnectionInfo | undefined, { portalUrl, jobInfo }: UserConnectionInfo) {
  if (previous?.jobInfo?.jobId && !portalUrl) return previous.jobInfo.jobId;
  const isNewFailure = jobInfo?.error?.error_code && jobInfo.updateTime !== (previous?.jobInfo?.updateTime ?? '');
  return isNewFailure ? jobInfo.jobId : undefined;
}
