import { pluralizeUnit } from '@core/services/text/words';
import { getCurrentTimestamp } from '@core/services/time/current-time';
import { MINUTE_MS } from '@core/services/time/durations';

/** "3 hours ago", or "3h" in the compact form. Empty without a readable time. Read it in `useClock`: a feed stays open. */
export function formatRelativeTime(time?: Date | string | null, isCompact = false): string {
  const instant = time ? new Date(time).getTime() : Number.NaN;
  if (Number.isNaN(instant)) return '';
  const minutes = Math.floor((getCurrentTimestamp() - instant) / MINUTE_MS);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  if (minutes < 1) return isCompact ? 'now' : 'Just now';
  if (minutes < 60) return isCompact ? `${minutes}m` : `${countOf(minutes, 'minute')} ago`;
  if (hours < 24) return isCompact ? `${hours}h` : `${countOf(hours, 'hour')} ago`;
  return isCompact ? `${days}d` : `${countOf(days, 'day')} ago`;
}

/** "lost_and-found" becomes "Lost and found". */
export function capitalizeFirstLetter(text: string): string {
  const words = text.replace(/[_-]/g, ' ');
  return words.charAt(0).toUpperCase() + words.slice(1);
}

export const countOf = (count: number, singularUnitName: string) =>
  pluralizeUnit({ count, singularUnitName, showCount: true });
