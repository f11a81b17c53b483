import { within } from '@platform/time-limit';
import { type IConfig, type IMutableContext, UnleashClient } from 'unleash-proxy-client';

export type FlagClientConfig = Omit<IConfig, 'fetch'>;
export type FlagContext = IMutableContext;
export type FlagClient = UnleashClient;

/** The client begins to poll when its first question has ended, and a phone may wait for an answer without end. */
const LONGEST_ANSWER = 10_000;

const UNCHANGED = { ok: false, status: 304 } as Response;

/**
 * Out of reach, or a network's sign-in page in the service's place, means that nothing has changed:
 * the last known flags count on, and the next poll asks again.
 */
const asking = (onConfirmed: () => void) => async (address: string, options: RequestInit) => {
  try {
    const answer = await within(LONGEST_ANSWER, fetch(address, options), 'Request timed out');
    if (answer.status === 304) onConfirmed();
    const isForeign = options.method === 'GET' && answer.ok && !answer.headers.get('content-type')?.includes('json');
    return isForeign ? UNCHANGED : answer;
  } catch {
    return UNCHANGED;
  }
};

/** A client of the flag service. It asks nothing before `start`. A set that the service confirms brings no "update". */
export const createFlagClient = (config: FlagClientConfig, onConfirmed = () => {}): FlagClient =>
  new UnleashClient({ ...config, fetch: asking(onConfirmed) });
