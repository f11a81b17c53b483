import { BRAZE_DEEP_LINK, locationKeys, paymentKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';

const INDEX = 'auth.memberKeys';

/** The names that were given so far. Every screen asks, so a damaged list must not stop them. */
export function memberKeys(): string[] {
  const stored = zelkStorage.getObject(INDEX);
  return Array.isArray(stored) ? stored : [];
}

/**
 * Names a key of the key-value store that holds something of the member's: a recent search, a saved draft. Logout
 * removes it. The names are stored, since the feature may not have been opened in the run in which the member leaves.
 * Call it for each write, not once for the module: logout forgets the names as well.
 *
 *   zelkStorage.setObject(memberKey('travel.recentSearches'), searches);
 */
export function memberKey(name: string): string {
  const known = memberKeys();
  if (!known.includes(name)) zelkStorage.setObject(INDEX, [...known, name]);
  return name;
}

export function removeMemberKeys(): void {
  // Some of the names hold the number of an order, so the list of them goes as well.
  const keys = [
    ...memberKeys(),
    INDEX,
    paymentKeys.PAYMENT_METHOD,
    locationKeys.DEFAULT_HOME_LOCATION,
    BRAZE_DEEP_LINK,
  ];
  for (const key of keys) zelkStorage.remove(key);
}
