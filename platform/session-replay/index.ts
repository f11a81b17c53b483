import { areStandInsEnabled } from '@platform/stand-in';
import type { ReplayEvent, SessionReplay } from './types';

/**
 * Stand-in for the session-replay partner's kit: it records what the kit would send.
 * The last events stay readable, for journeys and for the developer screens, which find them as `recordedReplay`.
 */
const MOST_KEPT = 500;
const events: ReplayEvent[] = [];
let running = true;
let identity: string | undefined;

export const recordedReplay = {
  events: () => [...events],
  identity: () => identity,
  isRunning: () => running,
  clear: () => void events.splice(0),
};

if (areStandInsEnabled()) Object.assign(globalThis, { recordedReplay });

export const sessionReplay: SessionReplay = {
  event(name, properties) {
    if (!running || !areStandInsEnabled()) return;
    events.push({ name, properties });
    if (events.length > MOST_KEPT) events.shift();
  },
  identify(id) {
    identity = id;
  },
  anonymize() {
    identity = undefined;
  },
  shutdown() {
    running = false;
  },
  restart() {
    running = true;
  },
};
