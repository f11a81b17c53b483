import { memberKey } from '@core/features/auth/member-keys';
import { useZelkObject, zelkStorage } from '@platform/key-value/zelk-storage';
import { hasCalledCarKey } from './ride-orders';
import type { BookingHandle } from './types';

interface InvitedRide extends BookingHandle {
  /** Until the ride is over. Chauffeurs are in no list of the member's rides. */
  isChauffeur?: boolean;
}

type InvitedRides = Partial<Record<string, InvitedRide>>;

const invitedRidesKey = () => memberKey('rides.invited');

/** The rides booked with invitations that this device has learned of, by the invitation's code. */
export const useInvitedRides = (): InvitedRides => useZelkObject<InvitedRides>(invitedRidesKey())[0] ?? {};

/** Also has the home feed look for it. */
export function keepInvitedRide(rideshareOfferCode: string, { bookingId, bookingToken, isChauffeur }: InvitedRide) {
  const others = zelkStorage.getObject<InvitedRides>(invitedRidesKey());
  const ride: InvitedRide = { bookingId, bookingToken, ...(isChauffeur && { isChauffeur }) };
  zelkStorage.setObject(invitedRidesKey(), { ...others, [rideshareOfferCode]: ride });
  zelkStorage.setBoolean(hasCalledCarKey(), true);
}
