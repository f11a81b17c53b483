/*
 * Keeps lists of records for each pair of member and apartment, and finds single records in them
 * by id. Callers get the stored array itself, so a change they make to it shows in later reads.
 */
import { refuse } from '../../kit/answer.ts';
import { DAY_MS } from '../../kit/clock.ts';
import type { Exchange } from '../../kit/types.ts';
import { piece } from '../../kit/world.ts';
import { requireResident } from '../residence/homes.ts';
export const daysFromNow = ({ now }: Exchange, days: number) => new Date(now().getTime() + days * DAY_MS).toISOString();

/** Records of the caller's current home, seeded when they are first read. */
export function homeRecords<T>(name: string, seed: (exchange: Exchange) => T[]) {
  const all = piece(name, (): Record<string, T[]> => ({}));
  return (exchange: Exchange): T[] => {
    const key = `${exchange.memberId}/${requireResident(exchange).apartment.id}`;
    const byHome = all(exchange.world);
    // The seed's dates are fixed at the first read. A list that was emptied stays empty, since
    // `[]` isn't nullish.
    byHome[key] ??= seed(exchange);
    return byHome[key];
  };
}

export function requireRecord<T extends { id: string }>(records: T[], id?: string): T {
  const record = records.find((candidate) => candidate.id === id);
  if (!record) throw refuse({ status: 404, code: 'NOT_FOUND' });
  return record;
}
