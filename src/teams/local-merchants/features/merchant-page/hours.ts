import type { OpeningHours } from '@core/features/merchants/types';

export const WEEKDAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

function formatTime(time: string) {
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  const minutes = minute ? `:${String(minute).padStart(2, '0')}` : '';
  return `${hour % 12 || 12}${minutes} ${hour < 12 ? 'AM' : 'PM'}`;
}

/** "11:30 AM – 11 PM" */
export function formatHours(hours?: OpeningHours | null): string {
  if (!hours) return 'Closed';
  return hours.opens === hours.closes ? 'Open 24 hours' : `${formatTime(hours.opens)} – ${formatTime(hours.closes)}`;
}
