import { type DateInput, DateTime, EASTERN_TIMEZONE, parseInTimezone, toInstant } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { calculateTimeLeft } from '@core/services/time/time-left';
import { useTimestamp } from '@core/services/time/use-time';
import { getZoneOffset } from '@core/services/time/zone-offset';
import { parse } from 'date-fns/parse';
import type { VelloraModuleRecord } from './member-day-types';

interface DateRange {
  startDate?: string | null;
  /** As in "MM/DD/YYYY h:mm A"; ISO when absent. */
  startDateInputFormat?: string;
  endDate?: string | null;
  endDateInputFormat?: string;
  outputFormat?: string;
  /** The current time when absent. */
  nowDate?: DateInput;
}

const toDateFnsPattern = (pattern: string) => pattern.replaceAll('Y', 'y').replaceAll('D', 'd').replaceAll('A', 'a');

function read(date: string | null | undefined, format: string | undefined, now: number): DateTime | undefined {
  if (!date) return undefined;
  if (!format) return parseInTimezone(date, EASTERN_TIMEZONE);
  const today = new DateTime(now, getZoneOffset(EASTERN_TIMEZONE, now), EASTERN_TIMEZONE);
  return parse(date, toDateFnsPattern(format), today) as DateTime;
}

/** Where `now` stands in a range whose start belongs to it and whose end doesn't. A missing bound is open. */
export function readDateRange(range: DateRange, now: number) {
  const { outputFormat = 'MM/DD/YYYY' } = range;
  const start = read(range.startDate, range.startDateInputFormat, now);
  const end = read(range.endDate, range.endDateInputFormat, now);
  return {
    isBeforeStartDate: start !== undefined && now < start.getTime(),
    isAfterEndDate: end !== undefined && now >= end.getTime(),
    formattedStartDate: start?.format(outputFormat) ?? '',
    formattedEndDate: end?.format(outputFormat) ?? '',
    formattedCountdown: calculateTimeLeft({ target: start, startTime: now }).formattedCountdown,
  };
}

export function useStartAndEndDate(range: DateRange) {
  const current = useTimestamp({ every: MINUTE_MS });
  return readDateRange(range, range.nowDate === undefined ? current : toInstant(range.nowDate));
}

type Timing = Pick<VelloraModuleRecord, 'displayStartDate' | 'displayEndDate' | 'promoStartDate' | 'promoEndDate'>;

export function readVelloraTiming(module: Timing, now: number) {
  const { displayStartDate: startDate, displayEndDate: endDate, promoStartDate: opens, promoEndDate: ends } = module;
  const { isBeforeStartDate, isAfterEndDate } = readDateRange({ startDate, endDate }, now);
  const between = (startTime: DateInput | null | undefined, target: DateInput | null | undefined) =>
    startTime && target
      ? calculateTimeLeft({ startTime, target, showMinutes: false, showSeconds: false }).formattedCountdown.trim()
      : '';
  const [untilStart, untilEnd, sinceEnd] = [between(now, opens), between(now, ends), between(ends, now)];
  let countdownText: string | undefined;
  if (untilStart) countdownText = `Unlocks in ${untilStart}`;
  else if (untilEnd) countdownText = `Ends in ${untilEnd}`;
  else if (sinceEnd) countdownText = `Ended ${sinceEnd}`;
  return { shouldDisplayBanner: !isBeforeStartDate && !isAfterEndDate, countdownText };
}

/** Whether a page's member-day banner shows now, and its countdown. */
export function useLoyaltyVelloraBanner({ velloraModule }: { velloraModule?: VelloraModuleRecord | null }) {
  const now = useTimestamp({ every: MINUTE_MS });
  if (!velloraModule) return { shouldDisplayBanner: false, countdownText: undefined };
  return readVelloraTiming(velloraModule, now);
}
