import type {
  GuestAccessRecurrence,
  GuestAuthorization,
  GuestAuthorizationRequest,
} from '@core/features/resident-services/types';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { getDaysBetweenDates } from '@core/services/time/dates';

export const DAY_NAMES = ['SUNDAY', 'MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY'];
export const DAY_LABELS = ['Su', 'Mo', 'Tu', 'We', 'Th', 'Fr', 'Sa'];
export const FREQUENCY_OPTIONS = [
  { value: 'every_day', label: 'Every day' },
  { value: 'every_weekday', label: 'Every weekday • Mon - Fri' },
  { value: 'custom', label: 'Custom' },
] as const;
export type Frequency = (typeof FREQUENCY_OPTIONS)[number]['value'];
export const END_BEFORE_START = 'End time must be after start time';

const NO_DAYS = 'Choose at least one day of the week';

export interface CustomFrequencySettings {
  repeatEvery: number;
  repeatUnit: 'day' | 'week';
  selectedDays: number[];
  endType: 'never' | 'on' | 'after';
  endDate?: string;
  endAfterTimes: number;
}

export interface GuestForm {
  name: string;
  email: string;
  notes: string;
  startDate: string;
  endDate: string;
  isAllDay: boolean;
  startTime: string;
  endTime: string;
  hasKeyAccess: boolean;
  frequency: Frequency;
  custom?: CustomFrequencySettings;
}

export const EMPTY_GUEST_FORM: GuestForm = {
  name: '',
  email: '',
  notes: '',
  startDate: '',
  endDate: '',
  isAllDay: true,
  startTime: '09:00',
  endTime: '22:00',
  hasKeyAccess: true,
  frequency: 'every_day',
};

export const DEFAULT_CUSTOM_SETTINGS: CustomFrequencySettings = {
  repeatEvery: 1,
  repeatUnit: 'week',
  selectedDays: [1, 2, 3, 4, 5],
  endType: 'never',
  endAfterTimes: 7,
};

// A fixed day without a clock change, so that every time of day exists.
export const atTime = (time: string) => new Date(`2000-01-01T${time}:00`);

function endingOf({ endType, endDate, endAfterTimes }: CustomFrequencySettings) {
  if (endType === 'on' && endDate) return { endDate };
  return endType === 'after' ? { endAfterCount: Math.max(1, endAfterTimes) } : {};
}

export function buildRecurrence(
  frequency: Frequency,
  settings?: CustomFrequencySettings,
): GuestAccessRecurrence | undefined {
  if (frequency === 'every_day') return { pattern: 'DAILY' };
  if (frequency === 'every_weekday') return { pattern: 'WEEKLY', daysOfWeek: DAY_NAMES.slice(1, 6) };
  if (!settings) return undefined;
  const repeat = { interval: Math.max(1, settings.repeatEvery), ...endingOf(settings) };
  if (settings.repeatUnit === 'day') return { pattern: 'DAILY', ...repeat };
  const daysOfWeek = settings.selectedDays.flatMap((index) => DAY_NAMES[index] ?? []);
  return daysOfWeek.length > 0 ? { pattern: 'WEEKLY', daysOfWeek, ...repeat } : undefined;
}

export const isMultiDay = ({ startDate, endDate }: GuestForm) => startDate !== '' && endDate > startDate;

/** A form is kept until it is sent. Once its last day has passed, the days have to be chosen again. */
export const withoutPastDays = <Form extends Pick<GuestForm, 'startDate' | 'endDate'>>(form: Form, today: string) =>
  form.endDate && form.endDate < today ? { ...form, startDate: '', endDate: '' } : form;

export const withStartDate = ({ endDate }: GuestForm, day: string) => ({
  startDate: day,
  endDate: endDate && endDate < day ? day : endDate,
});
export const withEndDate = ({ startDate }: GuestForm, day: string) =>
  day < startDate ? { startDate: day, endDate: startDate } : { endDate: day };

/** The end time to propose after a start was chosen; none when a single day has no minute left. */
export function proposeEndTime(form: GuestForm, start: string): string | undefined {
  if (isMultiDay(form) || form.endTime > start) return form.endTime;
  if (start === '23:59') return undefined;
  return new Date(Date.parse(`2000-01-01T${start}Z`) + 60_000).toISOString().slice(11, 16);
}

export function validateRecurrenceRequest(
  { pattern, daysOfWeek, endDate, interval = 1 }: GuestAccessRecurrence,
  { startDate, endDate: lastDay }: Pick<GuestForm, 'startDate' | 'endDate'>,
) {
  if (endDate && endDate < startDate) return 'Repeats can’t end before the first day';
  if (pattern === 'DAILY') return undefined;
  if (!daysOfWeek?.length) return NO_DAYS;
  const days = getDaysBetweenDates(startDate, endDate && endDate < lastDay ? endDate : lastDay);
  const firstWeekday = days[0]?.getDay() ?? 0;
  // The first week is the calendar's, which may end before the first of the weekdays.
  const isLetIn = days.some(
    (day, index) =>
      Math.floor((firstWeekday + index) / 7) % interval === 0 && daysOfWeek.includes(DAY_NAMES[day.getDay()] ?? ''),
  );
  return isLetIn ? undefined : 'Your guest isn’t here on any of those days';
}

/** Trims the texts and leaves out empty notes. */
export function sanitizeGuestAuthorizationRequest({
  notes,
  ...request
}: GuestAuthorizationRequest): GuestAuthorizationRequest {
  return {
    ...request,
    guestName: request.guestName.trim(),
    guestEmail: request.guestEmail.trim(),
    ...(notes?.trim() && { notes: notes.trim() }),
  };
}

export const INVALID_EMAIL = 'Please enter a valid email address';

/** The request to send, or the message that says what to correct. */
export function buildGuestRequest(form: GuestForm, hasTimeWindows: boolean): GuestAuthorizationRequest | string {
  const hasTimes = hasTimeWindows && !form.isAllDay;
  const repeats = hasTimeWindows && isMultiDay(form);
  const recurrence = repeats ? buildRecurrence(form.frequency, form.custom) : undefined;
  const request = sanitizeGuestAuthorizationRequest({
    guestName: form.name,
    guestEmail: form.email,
    hasKeyAccess: form.hasKeyAccess,
    accessStartDate: form.startDate,
    accessEndDate: form.endDate,
    ...(hasTimes && { accessStartTime: form.startTime, accessEndTime: form.endTime }),
    ...(recurrence && { recurrence }),
    notes: form.notes,
  });
  if (!request.guestName || !request.guestEmail || !form.startDate || !form.endDate)
    return 'Please fill in all required fields';
  if (!/^[^\s@]+@[^\s@]+\.[a-z]{2,}$/i.test(request.guestEmail)) return INVALID_EMAIL;
  if (hasTimes && !isMultiDay(form) && form.endTime <= form.startTime) return END_BEFORE_START;
  // Without a recurrence the guest would be let in every day.
  if (repeats && !recurrence) return NO_DAYS;
  return (recurrence && validateRecurrenceRequest(recurrence, form)) ?? request;
}

export function describeRecurrence(recurrence?: GuestAccessRecurrence) {
  if (!recurrence) return undefined;
  const { pattern, interval = 1, daysOfWeek, endDate, endAfterCount } = recurrence;
  const unit = pattern === 'DAILY' ? 'day' : 'week';
  return [
    interval === 1 ? `Every ${unit}` : `Every ${interval} ${unit}s`,
    daysOfWeek?.map((name) => DAY_LABELS[DAY_NAMES.indexOf(name)]).join(', '),
    endDate && `until ${formatCalendarDate(endDate, 'MMM D')}`,
    endAfterCount && (endAfterCount === 1 ? '1 visit' : `${endAfterCount} visits`),
  ]
    .filter(Boolean)
    .join(' · ');
}

export function getEffectiveGuestAuthDates({ accessStartDate, accessEndDate, recurrence }: GuestAuthorization) {
  const lastRepeat = recurrence?.endDate ?? accessEndDate;
  return { startDate: accessStartDate, endDate: lastRepeat < accessEndDate ? lastRepeat : accessEndDate };
}

export function formatGuestAuthorizationDates(startDate: string, endDate: string): string {
  const end = formatCalendarDate(endDate, 'MMM D, YYYY');
  return startDate === endDate
    ? end
    : `${formatCalendarDate(startDate, startDate.slice(0, 4) === endDate.slice(0, 4) ? 'MMM D' : 'MMM D, YYYY')} – ${end}`;
}
