import { areStandInsEnabled } from '@platform/stand-in';
import type { PushPayload, PushService } from './types';

/** Stand-in for a phone's notification centre: whoever presses a notification there leaves its payload here. */
const PRESSED = 'push.pressed';

function take(): PushPayload | undefined {
  const text = globalThis.localStorage?.getItem(PRESSED);
  if (!text) return undefined;
  globalThis.localStorage.removeItem(PRESSED);
  return JSON.parse(text) as PushPayload;
}

export const pushService: PushService = {
  /** Browsers ask only in answer to a press, and nobody sends them notifications. */
  requestPermission() {},
  onOpened(listener) {
    if (!areStandInsEnabled()) return () => {};
    const tell = () => {
      const payload = take();
      if (payload) listener(payload);
    };
    tell();
    globalThis.addEventListener('storage', tell);
    return () => globalThis.removeEventListener('storage', tell);
  },
};
