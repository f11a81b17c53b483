import { on } from '@core/services/events/event-bus';
import { useSyncExternalStore } from 'react';
import { navigationRef } from '../navigation/navigation-ref';
import { announceOpenAttempts, type ResolvedAttempt } from './look-up';
import { closeAttempt, getAnnouncedAttempts, reopenAttempt } from './open-attempts';
import type { LookUpOptions, OpenAttempt } from './types';

/** Whoever is gone again sooner may not have seen what the screen said, or has met a receipt that was still loading. */
export const READING_MS = 1500;

interface Announcement extends ResolvedAttempt<unknown> {
  since: number;
  /** Where the member can read it: the screen of the notice, or the receipt that has opened since. */
  screen: string | undefined;
}

/**
 * What the open screen says of earlier attempts. It belongs to the screen: a notice that takes the place of another, such
 * as when the page has loaded, says the same.
 */
let announcements: Announcement[] = [];
const listeners = new Set<() => void>();

function setAnnouncements(next: Announcement[]) {
  announcements = next;
  for (const listener of [...listeners]) listener();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** The results that notices of this submission show. */
export function useAnnouncements<Answer>(name: string): ResolvedAttempt<Answer>[] {
  const all = useSyncExternalStore(subscribe, () => announcements);
  return all.filter(({ attempt }) => attempt.name === name) as ResolvedAttempt<Answer>[];
}

const getScreen = () => (navigationRef.isReady() ? navigationRef.getCurrentRoute()?.key : undefined);

const isTooRecent = ({ since }: Pick<Announcement, 'since'>) => Date.now() - since < READING_MS;

/** On the page where the member pressed, a sheet may lie over the notice. It counts as read the second time. */
const mayBeOutOfSight = ({ attempt, screen }: Announcement) =>
  screen !== undefined && screen === attempt.screenKey && !attempt.wasAnnounced;

const isUnread = (announcement: Announcement) => isTooRecent(announcement) || mayBeOutOfSight(announcement);

/** What the member may not have read stays open, or they would pay for it again. */
function endAnnouncements(checkEnded: (announcement: Announcement) => boolean) {
  const ended = announcements.filter(checkEnded);
  if (ended.length === 0) return;
  setAnnouncements(announcements.filter((announcement) => !ended.includes(announcement)));
  for (const announcement of ended) {
    const end = isUnread(announcement) ? reopenAttempt : closeAttempt;
    end(announcement.attempt.idempotencyKey);
  }
}

function endLeftScreens() {
  const open = getScreen();
  endAnnouncements(({ screen }) => screen !== open);
}
on('onSessionEnded', () => endAnnouncements(() => true));

/**
 * For a press on something else. Once that has gone through, what the screen said before may no longer hold: it may have
 * canceled the very booking.
 */
export function followAnnouncements() {
  const told = announcements;
  return { end: () => endAnnouncements((announcement) => told.includes(announcement)) };
}

/**
 * For a receipt that has opened by itself, when the member leaves it: the same content is a new order from now on. Whoever
 * was about to leave the checkout when it opened may have missed it.
 */
export function forgetAnnounced(name: string, since: number) {
  const end = isTooRecent({ since }) ? reopenAttempt : closeAttempt;
  for (const { idempotencyKey } of getAnnouncedAttempts(name)) end(idempotencyKey);
}

/** For a notice: looks the open attempts up and says what became of them until the member leaves the screen. */
export async function announceOnScreen<Answer>(options: LookUpOptions<Answer>, canTell: () => boolean) {
  const resolved = await announceOpenAttempts(options, canTell);
  // Two look-ups at a time can find the same attempt.
  const news = resolved.filter(
    ({ attempt }) => !announcements.some((known) => known.attempt.idempotencyKey === attempt.idempotencyKey),
  );
  if (news.length === 0) return;
  // The root navigator forgets its listeners when it is mounted anew.
  navigationRef.removeListener('state', endLeftScreens);
  navigationRef.addListener('state', endLeftScreens);
  const telling = { since: Date.now(), screen: getScreen() };
  setAnnouncements([...announcements, ...news.map((result) => ({ ...result, ...telling }))]);
}

/**
 * The announced attempt that a press would repeat. As long as the member may not have read of it, any press may: its content
 * also changes with a price or balance. It is returned once: the next press is meant.
 */
export function takeAnnounced(name: string, contentHash: string): OpenAttempt | undefined {
  const unread = new Set(announcements.filter(isUnread).map(({ attempt }) => attempt.idempotencyKey));
  const repeated = getAnnouncedAttempts(name).find(
    ({ contentHash: announced, isAmbiguous, idempotencyKey }) =>
      announced === contentHash || isAmbiguous || unread.has(idempotencyKey),
  );
  // The press also clears the notice of the others.
  endAnnouncements(({ attempt }) => attempt.name === name);
  if (repeated) closeAttempt(repeated.idempotencyKey);
  return repeated;
}
