import { memberKey } from '@core/features/auth/member-keys';
import { DAY_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';

interface HistoryOptions {
  /** "to", "from" or "priority-pass". */
  mode?: string;
  type?: 'airports' | 'hotels' | (string & {});
}

interface Saved {
  id: string;
  /** Milliseconds since the epoch. Entries without it are ignored. */
  savedAt?: number;
}

const MAX_ENTRIES = 5;
const MAX_AGE_MS = 90 * DAY_MS;

/** "to" maps to the origins: the lists on members' phones were stored that way. */
export function getHistoryKey({ mode = 'to', type = 'airports' }: HistoryOptions): string {
  if (type === 'hotels') return 'recent_hotels';
  if (mode === 'priority-pass') return 'recent_priority_pass';
  return mode === 'to' ? 'recent_origin_airports' : 'recent_destination_airports';
}

const keepRecent = <Entry extends Saved>(entries: Entry[] | undefined, now: number) =>
  (entries ?? []).filter(({ savedAt }) => savedAt !== undefined && now - savedAt < MAX_AGE_MS);

/** The member's last five picks of one kind, newest first. They stay on the device until the member logs out. */
export function useTravelSearchHistory<Entry extends { id: string }>(options: HistoryOptions = {}) {
  const key = getHistoryKey(options);
  const [stored] = useZelkObject<(Entry & Saved)[]>(key);
  const recentSearches = keepRecent(stored, useTimestamp({ every: DAY_MS }));
  // Read at the time of the change: another picker may have saved since this one was drawn.
  const read = () => zelkStorage.getObject<(Entry & Saved)[]>(key);
  return {
    recentSearches,
    hasRecentSearches: recentSearches.length > 0,
    saveToRecentHistory(entry: Entry): (Entry & Saved)[] {
      const savedAt = Date.now();
      const others = keepRecent(read(), savedAt).filter(({ id }) => id !== entry.id);
      const entries = [{ ...entry, savedAt }, ...others].slice(0, MAX_ENTRIES);
      zelkStorage.setObject(memberKey(key), entries);
      return entries;
    },
    removeFromRecentHistory: (id: string) =>
      zelkStorage.setObject(
        key,
        (read() ?? []).filter((entry) => entry.id !== id),
      ),
  };
}
