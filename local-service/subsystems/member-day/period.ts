import type { VelloraPeriod } from '@core/features/member-day/types';

const easternHour = new Intl.DateTimeFormat('en-US', {
  timeZone: 'America/New_York',
  hour: 'numeric',
  hourCycle: 'h23',
});

/** 05:00 UTC is midnight in New York in winter, and an hour past it in summer. */
function easternMidnight(year: number, month: number, day: number): Date {
  const hoursPast = Number(easternHour.format(Date.UTC(year, month, day, 5)));
  return new Date(Date.UTC(year, month, day, 5 - hoursPast));
}

/** The member day that is running, else the next one: all of the 1st, in New York. */
export function memberDayPeriod(now: Date): Required<VelloraPeriod> {
  const year = now.getUTCFullYear();
  const isOver = now >= easternMidnight(year, now.getUTCMonth(), 2);
  const month = now.getUTCMonth() + (isOver ? 1 : 0);
  return {
    velloraPeriodStart: easternMidnight(year, month, 1).toISOString(),
    velloraPeriodEnd: easternMidnight(year, month, 2).toISOString(),
  };
}
