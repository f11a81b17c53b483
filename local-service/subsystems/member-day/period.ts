import type { VelloraPeriod } from '@core/features/member-day/types';
import { DAY_MS, easternMidnight } from '../../kit/clock.ts';
import { piece, type World } from '../../kit/world.ts';

/** The member day that is running by the calendar, else the next one: all of the 1st, in New York. */
export function memberDayPeriod(now: Date): Required<VelloraPeriod> {
  const year = now.getUTCFullYear();
  const isOver = now >= easternMidnight(year, now.getUTCMonth(), 2);
  const month = now.getUTCMonth() + (isOver ? 1 : 0);
  return {
    velloraPeriodStart: easternMidnight(year, month, 1).toISOString(),
    velloraPeriodEnd: easternMidnight(year, month, 2).toISOString(),
  };
}

/** Set by hand from the demo panel, in milliseconds since 1970. */
const changes = piece('member-day-changes', (): { startedAt?: number; endedAt?: number } => ({}));

/** The member day that is running, else the next one. */
export function currentMemberDay(world: World): Required<VelloraPeriod> {
  const now = world.now().getTime();
  const { startedAt, endedAt } = changes(world);
  if (startedAt !== undefined && startedAt <= now && now < startedAt + DAY_MS) {
    return {
      velloraPeriodStart: new Date(startedAt).toISOString(),
      velloraPeriodEnd: new Date(startedAt + DAY_MS).toISOString(),
    };
  }
  const period = memberDayPeriod(new Date(now));
  const end = Date.parse(period.velloraPeriodEnd);
  const wasCutShort = endedAt !== undefined && Date.parse(period.velloraPeriodStart) <= endedAt && endedAt < end;
  return wasCutShort ? memberDayPeriod(new Date(end)) : period;
}

export function isMemberDay(world: World): boolean {
  const { velloraPeriodStart, velloraPeriodEnd } = currentMemberDay(world);
  return new Date(velloraPeriodStart) <= world.now() && world.now() < new Date(velloraPeriodEnd);
}

/** Starts a member day of 24 hours, or ends the one that is running. */
export function setMemberDay(world: World, isOn: boolean) {
  if (isOn === isMemberDay(world)) return;
  const now = world.now().getTime();
  Object.assign(changes(world), isOn ? { startedAt: now, endedAt: undefined } : { startedAt: undefined, endedAt: now });
}
