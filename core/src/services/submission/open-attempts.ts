import { getCurrentMemberId, useCurrentMemberId } from '@core/features/auth/current-member';
import { on } from '@core/services/events/event-bus';
import { DAY_MS } from '@core/services/time/durations';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';
import type { OpenAttempt } from './types';

const OPEN_ATTEMPTS_KEY = 'submission.openAttempts';

/** An attempt outlives the session in which it was made: the member may press again after the next sign-in. */
interface StoredAttempt extends OpenAttempt {
  /** Whose it is. Absent for a guest. */
  memberId?: string;
  /**
   * The run of the app in which a notice has called it successful. It is kept until the member leaves the notice: whoever
   * closes the app before reading it still has an open attempt at the next start.
   */
  announcedIn?: number;
}

const THIS_RUN = Date.now();

/** For so long a second order is sent only after a question, since both could go through. */
const MAX_AGE_MS = 7 * DAY_MS;

// The absolute value also expires attempts after the device's clock was set back.
const isWithin = (ms: number, time: number) => Math.abs(Date.now() - time) < ms;

/** After a day the same content is a new order, such as next month's rent, and the service may have forgotten the key. */
export const isRecent = ({ openedAt }: OpenAttempt) => isWithin(DAY_MS, openedAt);

/** Screens tell of an attempt for a day after it was last sent, however long ago the member first tried. */
export const isNews = ({ lastSentAt }: OpenAttempt) => isWithin(DAY_MS, lastSentAt);

const withoutExpired = (stored: StoredAttempt[] | undefined) =>
  Array.isArray(stored) ? stored.filter(({ openedAt }) => isWithin(MAX_AGE_MS, openedAt)) : [];

// Never cached in memory: another browser window shares the storage.
const readAll = () => withoutExpired(zelkStorage.getObject<StoredAttempt[]>(OPEN_ATTEMPTS_KEY));

const writeAll = (attempts: StoredAttempt[]) => zelkStorage.setObject(OPEN_ATTEMPTS_KEY, attempts);

const isAnnounced = ({ announcedIn }: StoredAttempt) => announcedIn === THIS_RUN;

const ofMember = (attempts: StoredAttempt[], memberId: string | undefined, name: string) =>
  attempts.filter((attempt) => attempt.memberId === memberId && attempt.name === name);

/** The member's attempts that have no proven outcome, including those that were refused before processing. */
export const getAttempts = (name: string): OpenAttempt[] =>
  ofMember(readAll(), getCurrentMemberId(), name).filter((attempt) => !isAnnounced(attempt));

/** The member's attempts that a notice on the current screen has called successful. */
export const getAnnouncedAttempts = (name: string): OpenAttempt[] =>
  ofMember(readAll(), getCurrentMemberId(), name).filter(isAnnounced);

const isOpen = ({ wasRefused }: OpenAttempt) => !wasRefused;

/** The attempts that the member should know about: nobody can say yet whether they went through. */
export const getOpenAttempts = (name: string) => getAttempts(name).filter(isOpen);

export function useAttempts(name: string) {
  const [stored] = useZelkObject<StoredAttempt[]>(OPEN_ATTEMPTS_KEY);
  const ofName = ofMember(withoutExpired(stored), useCurrentMemberId(), name).filter(isNews);
  const attempts: OpenAttempt[] = ofName.filter((attempt) => !isAnnounced(attempt));
  return { attempts, openAttempts: attempts.filter(isOpen) };
}

/** The submissions of the member that nobody can say yet whether they went through. */
export function useOpenAttemptNames(): string[] {
  const [stored] = useZelkObject<StoredAttempt[]>(OPEN_ATTEMPTS_KEY);
  const memberId = useCurrentMemberId();
  return withoutExpired(stored)
    .filter((attempt) => attempt.memberId === memberId && isNews(attempt) && isOpen(attempt) && !attempt.wasAnnounced)
    .map(({ name }) => name);
}

/** Of any member: the keys in them are needed until the attempts expire. */
export const hasOpenAttempts = () => readAll().length > 0;

/** The attempt as it is now: sending it may have pinned something. */
export const readAttempt = (attempt: OpenAttempt): OpenAttempt =>
  readAll().find(({ idempotencyKey }) => idempotencyKey === attempt.idempotencyKey) ?? attempt;

export function saveAttempt(attempt: OpenAttempt) {
  const others = readAll().filter(({ idempotencyKey }) => idempotencyKey !== attempt.idempotencyKey);
  writeAll([...others, { ...attempt, memberId: getCurrentMemberId() }]);
}

/** Does nothing once the attempt is closed. */
export function updateAttempt(key: string, changes: Partial<StoredAttempt>) {
  writeAll(readAll().map((attempt) => (attempt.idempotencyKey === key ? { ...attempt, ...changes } : attempt)));
}

export const markAnnounced = (key: string) => updateAttempt(key, { announcedIn: THIS_RUN, wasAnnounced: true });

/** The member may not have seen the notice after all. */
export const reopenAttempt = (key: string) => updateAttempt(key, { announcedIn: undefined });

/** Also closes an attempt whose member has signed out meanwhile. */
export function closeAttempt(key: string) {
  const all = readAll();
  const others = all.filter(({ idempotencyKey }) => idempotencyKey !== key);
  if (others.length < all.length) writeAll(others);
}

/**
 * For a form that is opened again to create another record: its member has been told of the last one, and isn't asked
 * whether to send both. The same content still counts as the last one.
 */
export function acknowledgeAttempts(name: string) {
  for (const { idempotencyKey } of getOpenAttempts(name)) updateAttempt(idempotencyKey, { isAcknowledged: true });
}

/** For submissions that are named after a record, once it has got another id. */
export function renameAttempts(oldId: string, newId: string) {
  const rename = (name: string) => (name.endsWith(`:${oldId}`) ? name.slice(0, -oldId.length) + newId : name);
  if (hasOpenAttempts()) writeAll(readAll().map((attempt) => ({ ...attempt, name: rename(attempt.name) })));
}

/** For a screen whose own data shows that nothing is open any more. */
export function closeAttempts(name: string) {
  for (const { idempotencyKey } of getAttempts(name)) closeAttempt(idempotencyKey);
}

// What was bought, and for how much, must not stay on a device that its member has left.
on('onSessionEnded', () => {
  if (hasOpenAttempts()) writeAll(readAll().map(({ summary: _, ...attempt }) => attempt));
});
