import { formatClockTime } from '@core/services/time/date-pattern';
import type { CxBusinessHour, OnlineStatus, SupportHours } from './types';

const hourOf = (time: string) => new Date(time).getHours();

export const toSupportHours = ({ openTime, closeTime, availableContactMethods }: CxBusinessHour): SupportHours => ({
  openingHour: hourOf(openTime),
  closingHour: hourOf(closeTime),
  contactMethods: availableContactMethods ?? [],
});

/** Far from the office its day can begin in the evening and end in the morning. Equal hours are those of a whole day. */
export const isWithinHours = ({ openingHour, closingHour }: SupportHours, hour: number): boolean =>
  openingHour < closingHour ? hour >= openingHour && hour < closingHour : hour >= openingHour || hour < closingHour;

const formatHour = (hour: number) => formatClockTime(`${hour}:00`);

/** Whether somebody picks up now. Without known hours nothing is promised. */
export function getPhoneStatus(hours: SupportHours | undefined, now = new Date()): OnlineStatus {
  if (!hours) return 'None';
  if (!hours.contactMethods.includes('PHONE')) return 'Currently unavailable';
  if (isWithinHours(hours, now.getHours())) return 'Online';
  return `Open from ${formatHour(hours.openingHour)} to ${formatHour(hours.closingHour)}`;
}
