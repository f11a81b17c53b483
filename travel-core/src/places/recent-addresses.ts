import { memberKey } from '@core/features/auth/member-keys';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';
import type { PublicPlaceSuggestion, RecentAddress } from './types';

const MAX_ENTRIES = 5;

/** "from" is a pickup, "to" a drop-off. */
export type AddressSearchMode = 'from' | 'to' | (string & {});

const KEYS: Record<string, string> = {
  from: 'recent_pickup_address_searches',
  to: 'recent_dropoff_address_searches',
};

export function addRecentAddress(entries: RecentAddress[], place: PublicPlaceSuggestion): RecentAddress[] {
  const { locationProviderPlaceId: placeId, fullAddress, name } = place;
  const id = placeId ?? fullAddress ?? name;
  if (!id) return entries;
  const isSame = (entry: RecentAddress) =>
    entry.id === id ||
    (fullAddress && entry.fullAddress === fullAddress) ||
    (placeId && entry.locationProviderPlaceId === placeId);
  return [{ ...place, id }, ...entries.filter((entry) => !isSame(entry))].slice(0, MAX_ENTRIES);
}

/** The addresses that the member chose last, newest first. Logout removes them: homes are among them. */
export function useRecentAddressSearchHistory(mode?: AddressSearchMode) {
  const key = KEYS[mode ?? ''] ?? 'recent_address_searches';
  const [recentSearches = []] = useZelkObject<RecentAddress[]>(key);
  // Read at the time of the change: another field may have saved since this one was drawn.
  const update = (change: (entries: RecentAddress[]) => RecentAddress[]) =>
    zelkStorage.setObject(memberKey(key), change(zelkStorage.getObject<RecentAddress[]>(key) ?? []));
  return {
    recentSearches,
    hasRecentSearches: recentSearches.length > 0,
    saveToRecentHistory: (place: PublicPlaceSuggestion) => update((entries) => addRecentAddress(entries, place)),
    removeFromRecentHistory: (id: string) => update((entries) => entries.filter((entry) => entry.id !== id)),
  };
}
