import { HOUR_MS } from '@core/services/time/durations';
import type { OpenAttempt } from './types';

interface Naming {
  /** The idempotency key of the request that made it. */
  key: string | undefined;
  /**
   * Or a time that it was certainly made before, such as the start of what was booked. Without either, a record that names
   * no request keeps the attempt open until it expires.
   */
  madeAt: string | undefined;
}

/**
 * For a `lookUp` that reads a whole list: give it those records that the attempt can have made. Throws if the attempt isn't
 * found, but a record made since the press doesn't say which request made it: it may be the one, and taken for none, the
 * member would pay again.
 */
export function findByKey<Item>(
  records: readonly Item[],
  { idempotencyKey, openedAt }: OpenAttempt,
  read: (record: Item) => Naming,
): Item | undefined {
  const found = records.find((record) => read(record).key === idempotencyKey);
  const mayBeIt = (record: Item) => {
    const { key, madeAt } = read(record);
    // The device's clock may differ from the service's.
    return !key && !(madeAt && Date.parse(madeAt) < openedAt - HOUR_MS);
  };
  if (!found && records.some(mayBeIt)) throw new Error('A record doesn’t say which request made it');
  return found;
}

/**
 * For a `lookUp` that asks the service for the records of its key alone. A service that passes over the key answers with
 * the member's other records too, and the first of them would be taken for what was lost.
 */
export function getOnlyRecord<Item>(records: readonly Item[]): Item | undefined {
  if (records.length > 1) throw new Error('The records aren’t those of one request');
  return records[0];
}
