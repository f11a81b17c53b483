import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { useMemberDaySeat } from './class-state';
import { FitnessClassState, SeatBookingType } from './enums';
import { useBookedClasses } from './partner-classes';
import { isSoulCycle } from './rules';
import type { FitnessBooking } from './types';

export interface ClassBookingStatus {
  bookingStatus: FitnessClassState;
  /** Only for a class that can be booked. */
  seatType?: SeatBookingType;
}

const CANNOT_BE_BOOKED: ClassBookingStatus = { bookingStatus: FitnessClassState.CanNotBeBooked };
const bookableAs = (seatType: SeatBookingType): ClassBookingStatus => ({
  bookingStatus: FitnessClassState.CanBeBooked,
  seatType,
});

interface Flags {
  /** The member may see the member day's free seats. */
  isVelloraOpen: boolean;
  velloraBookingEnabled: boolean;
}

/** A booking has an id of its own beside that of its class. */
const classIdOf = ({ zelkClassId, id }: FitnessBooking) => String(zelkClassId ?? id);

export function getBookingStatus(
  item: FitnessBooking | undefined,
  brand: string | undefined,
  bookedClasses: readonly FitnessBooking[],
  { isVelloraOpen, velloraBookingEnabled }: Flags,
): ClassBookingStatus {
  if (!item) return CANNOT_BE_BOOKED;
  const { velloraClass, canBook, availableSpots = 0, availableVelloraSpots = 0 } = item.availability ?? {};
  if (bookedClasses.some((booked) => classIdOf(booked) === classIdOf(item)))
    return { bookingStatus: FitnessClassState.IsBooked };

  const hasRegularSeat = isSoulCycle(brand) ? canBook || item.isOpen : canBook && availableSpots > 0;
  if (!velloraClass || !isVelloraOpen) {
    return hasRegularSeat ? bookableAs(SeatBookingType.REGULAR_SEAT) : CANNOT_BE_BOOKED;
  }
  if (!velloraBookingEnabled) return CANNOT_BE_BOOKED;
  if (availableVelloraSpots > 0) return bookableAs(SeatBookingType.VELLORA_CLASS_VELLORA_SEAT);
  return hasRegularSeat ? bookableAs(SeatBookingType.VELLORA_CLASS_REGULAR_SEAT) : CANNOT_BE_BOOKED;
}

/** Tells whether rows of the partner class lists can be booked, and with which kind of seat. */
export function useFitnessBookingStatuses(isVelloraContext = false) {
  const { webVelloraOverride, enableVelloraEmployeeeOverride, velloraBookingEnabled } = useFeatureFlags();
  const { opens, isVelloraOpen, hasVelloraSeat } = useMemberDaySeat(useTimestamp({ every: MINUTE_MS }));
  const booked = useBookedClasses();
  const flags: Flags = {
    isVelloraOpen: isVelloraContext && Boolean(opens || webVelloraOverride || enableVelloraEmployeeeOverride),
    velloraBookingEnabled: velloraBookingEnabled || (isVelloraOpen && !hasVelloraSeat),
  };
  return (item?: FitnessBooking, brand?: string) => getBookingStatus(item, brand, booked, flags);
}

export const useFitnessBookingStatus = (item?: FitnessBooking, brand?: string, isVelloraContext = false) =>
  useFitnessBookingStatuses(isVelloraContext)(item, brand);

/** Fitness experiences can't be booked, so there is never one to show. */
const NO_EXPERIENCE_BOOKING = {
  hasBookedExperience: false,
  redeemedEventName: undefined,
  getRedeemedItem: <Item extends { id: string }>(items: readonly Item[] | undefined, id: string) =>
    items?.find((item) => item.id === id),
  isLoadingExperienceState: false,
  handleBookingPress: () => {},
};

export const useFitnessExperiencesBookingInfo = (_experience?: unknown) => NO_EXPERIENCE_BOOKING;

/** The member's class of the member day, with a free or a paid seat. */
export function useVelloraClassBooking() {
  const velloraClassBooking = useBookedClasses().find(
    ({ isVelloraRide, availability }) => isVelloraRide || availability?.velloraClass,
  );
  const velloraClassBookingBrand = velloraClassBooking?.brand;
  return { velloraClassBooking, velloraClassBookingBrand, hasBookedVelloraClass: Boolean(velloraClassBookingBrand) };
}
