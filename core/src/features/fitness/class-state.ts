import { useVellora } from '@core/features/member-day/use-vellora';
import { toInstant } from '@core/services/time/date-time';
import { HOUR_MS, MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { getClassStart } from './class-times';
import { EQUINOX_BRAND, EQUINOX_REGISTRATION_WINDOW_HOURS } from './constants';
import { FitnessClassStateV2 } from './enums';
import { useGetFitnessClassBookingsV2Query, useGetSoulcycleClassBookingsQuery } from './requests';
import { getSoulcycleIdsFromZelkClassId, isSoulCycle } from './rules';
import type { FitnessBookingRecord, RawFitnessClassItem } from './types';

interface MemberState {
  isClassBooked: boolean;
  /** Whether member-day seats can be booked now, and the member has none yet. */
  canTakeVelloraSeat: boolean;
  now: number;
}

/** The booking state of a class, for every screen that shows one. */
export function getFitnessClassState(item: RawFitnessClassItem | undefined, member: MemberState): FitnessClassStateV2 {
  if (!item || !(item.zelkClassId ?? item.classId)) return FitnessClassStateV2.VELLORA_CLASS_NOT_BOOKABLE;
  if (member.isClassBooked) return FitnessClassStateV2.BOOKED;

  const start = getClassStart(item)?.getTime() ?? Number.POSITIVE_INFINITY;
  if (start <= member.now) return FitnessClassStateV2.NO_SPOTS_AVAILABLE;
  if (item.brand === EQUINOX_BRAND) {
    const isOpen = start - member.now <= EQUINOX_REGISTRATION_WINDOW_HOURS * HOUR_MS;
    return FitnessClassStateV2[isOpen ? 'EQUINOX_BOOKABLE' : 'EQUINOX_ADD_TO_CAL'];
  }

  // The cycling partner needn't say how many spots are left.
  const hasRegularSeat = item.canBook && (item.availableSpots ?? isSoulCycle(item.brand));
  if (!item.isVelloraClass) return FitnessClassStateV2[hasRegularSeat ? 'REGULAR_SEAT_BOOKABLE' : 'NO_SPOTS_AVAILABLE'];
  if (!member.canTakeVelloraSeat) return FitnessClassStateV2.VELLORA_CLASS_NOT_BOOKABLE;
  if (item.availableVelloraSpots) return FitnessClassStateV2.VELLORA_SEAT_BOOKABLE;
  return FitnessClassStateV2[hasRegularSeat ? 'VELLORA_CLASS_REGULAR_SEAT_BOOKABLE' : 'NO_SPOTS_AVAILABLE'];
}

interface BookingScope {
  /** Asks for the cycling partner's reservations as part of the others, not by themselves. */
  includeSoulcycle?: boolean;
}

const NONE: FitnessBookingRecord[] = [];
/** Tabs stay mounted for days, while booked classes pass or are changed on another phone. */
const KEEPS_UP = { refetchOnMountOrArgChange: 30, refetchOnFocus: true } as const;

function useBookings({ includeSoulcycle }: BookingScope) {
  const own = useGetFitnessClassBookingsV2Query(includeSoulcycle ? { includeSoulcycle } : undefined, KEEPS_UP);
  const partnerQuery = useGetSoulcycleClassBookingsQuery(undefined, { skip: includeSoulcycle, ...KEEPS_UP });
  const partner = includeSoulcycle ? undefined : partnerQuery;
  return {
    bookings: own.data ?? NONE,
    rides: partner?.data ?? [],
    isLoading: own.isLoading || Boolean(partner?.isLoading),
    isError: own.isError || Boolean(partner?.isError),
    refetch: own.refetch,
  };
}

export function useIsClassBooked({ zelkClassId, ...scope }: BookingScope & { zelkClassId?: string | null }) {
  const { bookings, rides, ...status } = useBookings(scope);
  const booking = zelkClassId ? bookings.find((candidate) => candidate.zelkClassId === zelkClassId) : undefined;
  const rideId = zelkClassId ? getSoulcycleIdsFromZelkClassId(zelkClassId)?.classId : undefined;
  const ride = rideId ? rides.find(({ classId }) => classId === rideId) : undefined;
  return {
    isClassBooked: Boolean(booking ?? ride),
    isBookedVelloraSeat: booking?.isVelloraSeat === true || ride?.isVelloraRide === true,
    ...status,
  };
}

/** Whether the member holds a member-day seat in any class. */
export function useIsVelloraClassBooked(scope: BookingScope = {}) {
  const { bookings, rides, ...status } = useBookings(scope);
  const isVelloraClassBooked =
    bookings.some(({ isVelloraSeat }) => isVelloraSeat === true) ||
    rides.some(({ isVelloraRide }) => isVelloraRide === true);
  return { isVelloraClassBooked, ...status };
}

/** When free member-day seats can be booked. */
export function useFitnessVelloraBookabilityTime() {
  const { velloraPeriodStart, velloraPeriodEnd } = useVellora().velloraPeriod ?? {};
  return { bookabilityStartTime: velloraPeriodStart, bookabilityEndTime: velloraPeriodEnd };
}

/** Whether the member day is on, and whether the member has had its one free seat. That is undefined until it is known. */
export function useMemberDaySeat(now: number) {
  const { isVelloraClassBooked } = useIsVelloraClassBooked({ includeSoulcycle: true });
  const { bookabilityStartTime: opens, bookabilityEndTime: closes } = useFitnessVelloraBookabilityTime();
  const isVelloraOpen = Boolean(opens && closes && toInstant(opens) <= now && now < toInstant(closes));
  // It is used up even when its class is over.
  const { data: allBookings } = useGetFitnessClassBookingsV2Query(
    { includeSoulcycle: true, timeframe: 'all' },
    { skip: !isVelloraOpen, ...KEEPS_UP },
  );
  const isOfThisMemberDay = ({ createdAt }: FitnessBookingRecord) =>
    Boolean(opens && createdAt && toInstant(createdAt) >= toInstant(opens));
  const hasVelloraSeat =
    isVelloraClassBooked || allBookings?.some((held) => held.isVelloraSeat && isOfThisMemberDay(held));
  return { opens, isVelloraOpen, hasVelloraSeat };
}

/** Reads once for a whole list what the booking states of its classes depend on. */
export function useFitnessClassStates() {
  const { bookings, isLoading, isError, refetch } = useBookings({ includeSoulcycle: true });
  const now = useTimestamp({ every: MINUTE_MS });
  const { opens, isVelloraOpen, hasVelloraSeat } = useMemberDaySeat(now);
  const canTakeVelloraSeat = isVelloraOpen && !hasVelloraSeat;
  const closedReason = isVelloraOpen ? 'Free class used' : 'Not available';
  const findBooking = (zelkClassId?: string | null) =>
    zelkClassId ? bookings.find((booking) => booking.zelkClassId === zelkClassId) : undefined;

  return {
    findBooking,
    /** Why a member-day class can't be booked now. */
    lockedReason: opens && now < toInstant(opens) ? 'Not open yet' : closedReason,
    getState: (item?: RawFitnessClassItem) =>
      getFitnessClassState(item, {
        isClassBooked: Boolean(findBooking(item?.zelkClassId ?? item?.classId)),
        canTakeVelloraSeat,
        now,
      }),
    isLoading,
    /** Set while nobody can say which classes the member has booked. */
    retryBookings: isError && bookings === NONE ? refetch : undefined,
  };
}

export function useFitnessClassState(item?: RawFitnessClassItem) {
  const { getState, findBooking, ...status } = useFitnessClassStates();
  return { bookingStatus: getState(item), booking: findBooking(item?.zelkClassId ?? item?.classId), ...status };
}
