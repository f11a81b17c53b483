import { memberKey } from '@core/features/auth/member-keys';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';

const readKey = () => memberKey('bookings.lost-read');

/**
 * The bookings of which the member knows that they won't take place: they have canceled them, or opened them since a
 * partner did. Until then, the tabs say it.
 */
export const useLostBookingsRead = (): string[] => useZelkObject<string[]>(readKey())[0] ?? [];

export function keepLostBookingsRead(ids: readonly string[]) {
  const known = zelkStorage.getObject<string[]>(readKey()) ?? [];
  const added = ids.filter((id) => !known.includes(id));
  if (added.length > 0) zelkStorage.setObject(readKey(), [...known, ...added]);
}

export const keepLostBookingRead = (id: string) => keepLostBookingsRead([id]);
