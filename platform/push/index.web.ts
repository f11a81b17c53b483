import { PERMISSION_ACCESS } from '@platform/location/types';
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
  /** Nobody sends notifications to browsers. */
  getPermission: async () => PERMISSION_ACCESS.UNAVAILABLE,
  requestPermission: async () => PERMISSION_ACCESS.UNAVAILABLE,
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
