import { memberKey, memberKeys } from '@core/features/auth/member-keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { randomUuid } from '@platform/random';

/** After a day the member has long looked whether it went through, and the service has forgotten the key. */
const LONGEST_OPEN = 24 * 60 * 60 * 1000;

interface StoredAttempt {
  key: string;
  content: string;
  at: number;
}

/** Tells contents apart without storing any of them. */
function contentHash(input: unknown): string {
  let [low, high] = [0x811c9dc5, 0x1b873593];
  for (const character of JSON.stringify(input) ?? '') {
    const code = character.codePointAt(0) as number;
    low = Math.imul(low ^ code, 0x01000193);
    high = Math.imul(high ^ code, 0x85ebca6b);
  }
  return `${(low >>> 0).toString(36)}.${(high >>> 0).toString(36)}`;
}

export const hasSameContent = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

const PREFIX = 'submission.';
const storageKey = (name: string) => memberKey(PREFIX + name);
const isOpen = ({ at }: StoredAttempt) => Date.now() - at < LONGEST_OPEN;

/**
 * The key for a submission. One whose outcome was never learned, since the app was closed, gets its old key:
 * the service then answers for what it did the first time.
 */
export function openAttempt(name: string, input: unknown): { key: string; isRepeated: boolean } {
  const content = contentHash(input);
  const stored = zelkStorage.getObject<StoredAttempt>(storageKey(name));
  if (stored && stored.content === content && isOpen(stored)) {
    return { key: stored.key, isRepeated: true };
  }
  const key = randomUuid();
  zelkStorage.setObject(storageKey(name), { key, content, at: Date.now() } satisfies StoredAttempt);
  return { key, isRepeated: false };
}

export const closeAttempt = (name: string) => zelkStorage.remove(storageKey(name));

/** Whether the outcome of any submission is still to be learned. */
export const hasOpenAttempts = () =>
  memberKeys().some((key) => {
    const stored = key.startsWith(PREFIX) ? zelkStorage.getObject<StoredAttempt>(key) : undefined;
    return stored !== undefined && isOpen(stored);
  });
