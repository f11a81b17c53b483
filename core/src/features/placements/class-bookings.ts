import { FitnessClassStateV2 } from '@core/features/fitness/enums';
import { getSoulcycleIdsFromZelkClassId } from '@core/features/fitness/rules';
import type { RawFitnessClassItem } from '@core/features/fitness/types';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { PlxOffer } from './types';

export interface FitnessClassBooking {
  zelkClassId: string;
  isVelloraSeat?: boolean;
}

export interface SoulcycleClassBooking {
  /** The partner's own id. */
  classId: string;
  isVelloraRide?: boolean;
}

interface BookingScope {
  /** Asks for the cycling partner's bookings as part of the others, not by themselves. */
  includeSoulcycle?: boolean;
}

const request = {
  auth: true,
  method: 'get',
  svc: Svc.Fitness,
  schema: s.object({ bookings: s.array(s.object({})) }),
} as const;

// TODO(fitness): refresh these after a booking or a cancellation.
export const { useGetFitnessClassBookingsV2Query, useGetSoulcycleClassBookingsQuery } = zelkApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getFitnessClassBookingsV2: build.query<FitnessClassBooking[], BookingScope>({
      query: (params) => ({ ...request, url: '/fitness/v2/bookings', params: { ...params } }),
      transformResponse: ({ bookings }: { bookings: FitnessClassBooking[] }) => bookings,
    }),
    getSoulcycleClassBookings: build.query<SoulcycleClassBooking[], void>({
      query: () => ({ ...request, url: '/fitness/soulcycle/bookings' }),
      transformResponse: ({ bookings }: { bookings: SoulcycleClassBooking[] }) => bookings,
    }),
  }),
});

function useBookings({ includeSoulcycle }: BookingScope) {
  const own = useGetFitnessClassBookingsV2Query(includeSoulcycle ? { includeSoulcycle } : {});
  const partnerQuery = useGetSoulcycleClassBookingsQuery(undefined, { skip: includeSoulcycle });
  const partner = includeSoulcycle ? undefined : partnerQuery;
  return {
    classes: own.data ?? [],
    rides: partner?.data ?? [],
    isLoading: own.isLoading || Boolean(partner?.isLoading),
    isError: own.isError || Boolean(partner?.isError),
  };
}

export function useIsClassBooked({ zelkClassId, ...scope }: BookingScope & { zelkClassId?: string | null }) {
  const { classes, rides, ...status } = useBookings(scope);
  if (!zelkClassId) return { isClassBooked: false, ...status };
  const rideId = getSoulcycleIdsFromZelkClassId(zelkClassId)?.classId;
  const isClassBooked =
    classes.some((booking) => booking.zelkClassId === zelkClassId) ||
    (Boolean(rideId) && rides.some(({ classId }) => classId === rideId));
  return { isClassBooked, ...status };
}

/** Whether the member holds a member-day seat in any class. */
export function useIsVelloraClassBooked(scope: BookingScope = {}) {
  const { classes, rides, ...status } = useBookings(scope);
  const isVelloraClassBooked =
    classes.some(({ isVelloraSeat }) => isVelloraSeat) || rides.some(({ isVelloraRide }) => isVelloraRide);
  return { isVelloraClassBooked, ...status };
}

const classIdOf = (item?: RawFitnessClassItem) => item?.zelkClassId ?? item?.classId;

export function getFitnessBookingStatus(
  item: RawFitnessClassItem | undefined,
  member: { isClassBooked: boolean; canTakeVelloraSeat: boolean },
): FitnessClassStateV2 {
  if (!item || !classIdOf(item)) return FitnessClassStateV2.VELLORA_CLASS_NOT_BOOKABLE;
  if (member.isClassBooked) return FitnessClassStateV2.BOOKED;
  const hasRegularSeat = item.canBook && item.availableSpots;
  if (!item.isVelloraClass) return FitnessClassStateV2[hasRegularSeat ? 'REGULAR_SEAT_BOOKABLE' : 'NO_SPOTS_AVAILABLE'];
  if (!member.canTakeVelloraSeat) return FitnessClassStateV2.VELLORA_CLASS_NOT_BOOKABLE;
  if (item.availableVelloraSpots) return FitnessClassStateV2.VELLORA_SEAT_BOOKABLE;
  return FitnessClassStateV2[hasRegularSeat ? 'VELLORA_CLASS_REGULAR_SEAT_BOOKABLE' : 'NO_SPOTS_AVAILABLE'];
}

/** The booking state of the offer's class. `isVelloraOpen` says whether member-day seats can be booked now. */
export function usePlxFitnessBookingStatus(offer: PlxOffer, isVelloraOpen: boolean) {
  const item = [offer.categoryDetails?.fitness].flat()[0] ?? undefined;
  const { isClassBooked, ...booked } = useIsClassBooked({ zelkClassId: classIdOf(item) });
  const seat = useIsVelloraClassBooked();
  const canTakeVelloraSeat = isVelloraOpen && !seat.isVelloraClassBooked;
  return {
    bookingStatus: getFitnessBookingStatus(item, { isClassBooked, canTakeVelloraSeat }),
    isLoading: booked.isLoading || Boolean(item?.isVelloraClass && seat.isLoading),
    isError: booked.isError || Boolean(item?.isVelloraClass && seat.isError),
  };
}
