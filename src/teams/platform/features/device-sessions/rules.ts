import { formatDate } from '@core/services/time/date-pattern';
import { HOUR_MS, MINUTE_MS } from '@core/services/time/durations';
import type { DeviceSession, SessionDevice } from './types';

/** The app's own name for its device stands last in its user agent: `ZelkMobile/4.1 (Android 16; Pixel 9)`. */
const modelOf = (userAgent: string) => /\([^;)]*;\s*([^)]+)\)$/.exec(userAgent)?.[1];

/** A bare product, as in `Firefox/128.0`, goes without its version. */
const withoutVersion = (name: string) => name.replace(/^(\w+)\/[\d.]+$/, '$1').replace(/^ZelkMobile$/, 'Zelk app');

const isKnown = (name: string | undefined): name is string => Boolean(name) && name !== 'Other';

export function getSessionDeviceName({ device = '', os, sessions = [] }: SessionDevice): string {
  const names = [modelOf(device), device, os, sessions[0]?.browser];
  return withoutVersion(names.find(isKnown) ?? 'Unknown device');
}

export const isSessionMobile = ({ mobile, os = '', device = '' }: SessionDevice): boolean =>
  mobile ?? /iphone|ipad|ios|android|pixel|galaxy/i.test(`${os} ${device}`);

/** The current sign-in first, then the others, newest first. */
export function toDeviceSessions(devices: SessionDevice[]): DeviceSession[] {
  const sessions = devices.flatMap((device) =>
    (device.sessions ?? []).map(({ id, lastAccess, current }) => ({
      sessionId: id,
      deviceName: getSessionDeviceName(device),
      lastAccess,
      isCurrent: device.current === true && current === true,
      isMobile: isSessionMobile(device),
    })),
  );
  return sessions.sort(
    (a, b) => Number(b.isCurrent) - Number(a.isCurrent) || (b.lastAccess ?? 0) - (a.lastAccess ?? 0),
  );
}

/** The server counts in seconds since 1970. */
const toDate = (lastAccess: number) => new Date(lastAccess < 1e11 ? lastAccess * 1000 : lastAccess);

export function formatSessionTime(lastAccess?: number, now = new Date()): string {
  if (lastAccess === undefined) return '';
  const date = toDate(lastAccess);
  const age = now.getTime() - date.getTime();
  if (age < 2 * MINUTE_MS) return 'Active now';
  if (age < HOUR_MS) return `Active ${Math.floor(age / MINUTE_MS)} minutes ago`;
  const time = formatDate(date, 'h:mm A');
  const isToday = date.toDateString() === now.toDateString();
  if (isToday) return `Active today at ${time}`;
  const isThisYear = date.getFullYear() === now.getFullYear();
  return `Active ${formatDate(date, isThisYear ? 'MMM D' : 'MMM D, YYYY')}`;
}
