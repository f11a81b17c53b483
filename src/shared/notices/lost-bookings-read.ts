import { memberKey } from '@core/features/auth/member-keys';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';

const readKey = () => memberKey('bookings.lost-read');

/**
 * The bookings of which the member knows that they won't take place: they have canceled them, or opened them since a
 * partner did. Until then, the tabs say it.
 */
export const useLostBookingsRead = (): string[] => useZelkObject<string[]>(readKey())[0] ?? [];

export function keepLostBookingRead(id: string) {
  zelkStorage.setObject(readKey(), [...(zelkStorage.getObject<string[]>(readKey()) ?? []), id]);
}
