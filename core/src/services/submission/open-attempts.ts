import { memberKey } from '@core/features/auth/member-keys';
import { DAY_MS } from '@core/services/time/durations';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import type { OpenAttempt } from './types';

export const OPEN_ATTEMPTS_KEY = 'submission.openAttempts';

/** After a day the same content is a new order, such as next month's rent. */
const MAX_AGE_MS = DAY_MS;

// The absolute value also expires attempts after the device's clock was set back.
export const withoutExpired = (stored: OpenAttempt[] | undefined) =>
  Array.isArray(stored) ? stored.filter(({ openedAt }) => Math.abs(Date.now() - openedAt) < MAX_AGE_MS) : [];

// Never cached in memory: another browser window shares the storage.
const readAll = () => withoutExpired(zelkStorage.getObject<OpenAttempt[]>(OPEN_ATTEMPTS_KEY));

const writeAll = (attempts: OpenAttempt[]) => zelkStorage.setObject(memberKey(OPEN_ATTEMPTS_KEY), attempts);

export const getOpenAttempts = (name: string) => readAll().filter((attempt) => attempt.name === name);

export const hasOpenAttempts = () => readAll().length > 0;

export function saveAttempt(attempt: OpenAttempt) {
  writeAll([...readAll().filter(({ idempotencyKey }) => idempotencyKey !== attempt.idempotencyKey), attempt]);
}

/** Does nothing once the attempt is closed, so a late update can't bring it back after a logout. */
export function updateAttempt(key: string, changes: Partial<OpenAttempt>) {
  const attempt = readAll().find(({ idempotencyKey }) => idempotencyKey === key);
  if (attempt) saveAttempt({ ...attempt, ...changes });
}

export function closeAttempt(key: string) {
  const all = readAll();
  const others = all.filter(({ idempotencyKey }) => idempotencyKey !== key);
  if (others.length < all.length) writeAll(others);
}

/** For a screen whose own data shows that nothing is open any more. */
export function closeAttempts(name: string) {
  for (const { idempotencyKey } of getOpenAttempts(name)) closeAttempt(idempotencyKey);
}
