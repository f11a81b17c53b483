import type { InTurn } from './types';

/** More than one turn takes on the slowest line. */
const LONGEST_WAIT = 40_000;

const channel = typeof BroadcastChannel === 'undefined' ? undefined : new BroadcastChannel('zelk-secure');
// Outside a browser (tests, measurements) an open channel would keep the process alive.
(channel as { unref?: () => void } | undefined)?.unref?.();

/** Browsers without locks, or on insecure addresses, do without. */
export const inTurn: InTurn = async ({ catchUp, work, settle }) => {
  if (typeof navigator === 'undefined' || !navigator.locks) return work();
  const wait = new AbortController();
  const timer = setTimeout(() => wait.abort(), LONGEST_WAIT);
  let hasBegun = false;

  async function takeTurn() {
    hasBegun = true;
    clearTimeout(timer);
    const done = await catchUp();
    if (done !== undefined) return done;
    const result = await work();
    await settle();
    return result;
  }

  try {
    return await navigator.locks.request('zelk-secure', { signal: wait.signal }, takeTurn);
  } catch (error) {
    // A window that was put to sleep, or shows a dialog, keeps its turn for as long; nobody waits for that.
    if (hasBegun) throw error;
    return takeTurn();
  }
};

export const announceChange = () => channel?.postMessage('changed');

export const onChangedElsewhere = (listener: () => void): void => {
  channel?.addEventListener('message', listener);
};
