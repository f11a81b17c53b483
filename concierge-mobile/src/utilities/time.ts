import { formatDate } from '@core/services/time/date-pattern';
import { DAY_MS, MINUTE_MS } from '@core/services/time/durations';

const dayNumber = (date: Date) => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY_MS;

function formatDay(date: Date, now: Date) {
  const daysAgo = dayNumber(now) - dayNumber(date);
  if (daysAgo === 0) return 'Today';
  if (daysAgo === 1) return 'Yesterday';
  if (daysAgo <= 6) return formatDate(date, 'dddd');
  return formatDate(date, date.getFullYear() === now.getFullYear() ? 'MMM D' : 'MMM D, YYYY');
}

/** "Now", "Yesterday · 11:59 PM" */
export function formatMessageTimestamp(time: string | Date, reference: string | Date = new Date()): string {
  const date = new Date(time);
  const now = new Date(reference);
  if (!(now.getTime() - date.getTime() >= MINUTE_MS)) return 'Now';
  return `${formatDay(date, now)} · ${formatDate(date, 'h:mm A')}`;
}

/** "5m ago", or "5m" when compact. */
export function formatRelativeTime(
  time: string | Date,
  { now = Date.now(), compact = false }: { now?: number | Date; compact?: boolean } = {},
): string {
  const minutes = Math.floor((Number(now) - new Date(time).getTime()) / MINUTE_MS);
  if (!(minutes >= 1)) return compact ? 'now' : 'just now';
  const suffix = compact ? '' : ' ago';
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  if (minutes < 60) return `${minutes}m${suffix}`;
  if (hours < 24) return `${hours}h${suffix}`;
  if (days < 7 || !compact) return `${days}d${suffix}`;
  return days < 30 ? `${Math.floor(days / 7)}w` : `${Math.floor(days / 30)}mo`;
}
