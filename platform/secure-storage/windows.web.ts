import type { InTurn } from './types';

const channel = typeof BroadcastChannel === 'undefined' ? undefined : new BroadcastChannel('zelk-secure');
// Outside a browser (tests, measurements) an open channel would keep the process alive.
(channel as { unref?: () => void } | undefined)?.unref?.();

/** Browsers without locks, or on insecure addresses, do without. */
export const inTurn: InTurn = ({ catchUp, work, settle }) => {
  if (typeof navigator === 'undefined' || !navigator.locks) return work();
  return navigator.locks.request('zelk-secure', async () => {
    const done = await catchUp();
    if (done !== undefined) return done;
    const result = await work();
    await settle();
    return result;
  });
};

export const announceChange = () => channel?.postMessage('changed');

export const onChangedElsewhere = (listener: () => void): void => {
  channel?.addEventListener('message', listener);
};
