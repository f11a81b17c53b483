import { isAuthSessionOpen } from '@core/services/links/open-link';
import { MINUTE_MS } from '@core/services/time/durations';
import { getDeviceZone, getZoneOffset } from '@core/services/time/zone-offset';
import { restartApp } from '@platform/app-restart';
import { onAppStateChange } from '@platform/app-state';

/** Whoever only looked something up in another app goes on with what they were doing. */
const LONG_AWAY_MS = 5 * MINUTE_MS;

function isClockOutdated() {
  const now = new Date();
  return -now.getTimezoneOffset() !== getZoneOffset(getDeviceZone(), now.getTime());
}

/**
 * A phone's engine reads the clock of the device's time zone once. Travelers who come back to an open app after they have
 * landed would see and book times on the clock of the place that they left, so its scripts start again. Gives the way to
 * stop.
 */
export function followTimeZone() {
  const firstZone = getDeviceZone();
  let leftAt: number | undefined;
  return onAppStateChange((state) => {
    // A restart would lose the sign-in that the member returns from.
    if (state === 'background') leftAt = isAuthSessionOpen() ? undefined : Date.now();
    if (state !== 'active' || leftAt === undefined) return;
    const wasLongAway = Date.now() - leftAt >= LONG_AWAY_MS;
    leftAt = undefined;
    if (wasLongAway && getDeviceZone() !== firstZone && isClockOutdated()) restartApp({ keepsLink: true });
  });
}
