/*
 * Gathers raw events by navigation id and reduces each navigation that can be timed to one leader
 * with a duration and a speed level. Events without an id, and those of navigations that can't be
 * timed, pass through one by one as non-leaders. Callers that need durations should therefore keep
 * the leaders only.
 */
import type { NavigationEvent } from '@core/services/performance/types';

export type PerformanceLevel = 'Fast' | 'Good' | 'Slow' | 'Very Slow';

export interface GroupedNavigation extends NavigationEvent {
  /** Stands for its whole navigation. */
  isGroupLeader: boolean;
  /**
   * Set on leaders only, as is `relatedEvents`.
   */
  performanceLevel?: PerformanceLevel;
  /**
   * The whole navigation, oldest first, with the leader among them.
   */
  relatedEvents?: NavigationEvent[];
}

/** Takes milliseconds. */
export function getPerformanceLevel(duration: number): PerformanceLevel {
  if (duration < 300) return 'Fast';
  if (duration < 800) return 'Good';
  return duration < 1500 ? 'Slow' : 'Very Slow';
}

/**
 * Groups come in the order their keys first appear, and items keep their order within a group.
 */
export function groupBy<Item>(items: Item[], keyOf: (item: Item) => string): Map<string, Item[]> {
  const groups = new Map<string, Item[]>();
  for (const item of items) {
    const key = keyOf(item);
    groups.set(key, [...(groups.get(key) ?? []), item]);
  }
  return groups;
}

const byTime = (one: NavigationEvent, other: NavigationEvent) => one.timestamp - other.timestamp;
const alone = (event: NavigationEvent): GroupedNavigation => ({ ...event, isGroupLeader: false });

/** Where the navigation began, and how long it took: from press to focus, else from mount to what came next. */
function findLeader(events: NavigationEvent[]): { leader: NavigationEvent; duration: number } | undefined {
  // Finds the earliest of its kind, provided the events are already sorted by time.
  const first = (kind: NavigationEvent['event']) => events.find(({ event }) => event === kind);
  const press = first('tab_press');
  const focus = first('tab_focus');
  if (press && focus) return { leader: press, duration: focus.timestamp - press.timestamp };
  const mount = first('mount');
  // Must be strictly later: an event at the mount's own timestamp doesn't end the navigation.
  const next = mount && events.find(({ timestamp }) => timestamp > mount.timestamp);
  return mount && next && { leader: mount, duration: next.timestamp - mount.timestamp };
}

function summariseGroup(events: NavigationEvent[]): GroupedNavigation[] {
  // Sorts a copy, because `sort` would reorder the array held by the group.
  const relatedEvents = [...events].sort(byTime);
  const found = findLeader(relatedEvents);
  if (!found) return relatedEvents.map(alone);
  const { leader, duration } = found;
  const performanceLevel = getPerformanceLevel(duration);
  return [{ ...leader, duration, performanceLevel, relatedEvents, isGroupLeader: true }];
}

/** One entry a navigation, newest first; events that make none stand alone. */
export function groupNavigations(events: NavigationEvent[]): GroupedNavigation[] {
  // Events without an id share one group, which is taken out before summarising. Otherwise a mount
  // and some unrelated later event could be timed as one navigation.
  const groups = groupBy(events, ({ navigationId }) => navigationId ?? '');
  const loose = groups.get('') ?? [];
  groups.delete('');
  return [...loose.map(alone), ...[...groups.values()].flatMap(summariseGroup)].sort((one, other) =>
    byTime(other, one),
  );
}
