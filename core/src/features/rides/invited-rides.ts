import { memberKey } from '@core/features/auth/member-keys';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';
import type { BookingHandle } from './types';

type InvitedRides = Partial<Record<string, BookingHandle>>;

const invitedRidesKey = () => memberKey('rides.invited');

/** The rides that were booked with invitations on this device, by the invitation's code. */
export const useInvitedRides = (): InvitedRides => useZelkObject<InvitedRides>(invitedRidesKey())[0] ?? {};

export function keepInvitedRide(rideshareOfferCode: string, { bookingId, bookingToken }: BookingHandle) {
  const others = zelkStorage.getObject<InvitedRides>(invitedRidesKey());
  zelkStorage.setObject(invitedRidesKey(), { ...others, [rideshareOfferCode]: { bookingId, bookingToken } });
}
