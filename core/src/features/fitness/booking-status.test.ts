/*
 * Puts each row's class through `getBookingStatus` twice: first with no booked classes, for the
 * state and seat that the row expects, then with a booking of the same class, which must win over
 * whatever the seats and flags say.
 */
import { getBookingStatus } from './booking-status';
import { FitnessClassState, SeatBookingType } from './enums';
import type { FitnessBooking, FitnessClassAvailability } from './types';

const { CanBeBooked, CanNotBeBooked, IsBooked } = FitnessClassState;
const { REGULAR_SEAT, VELLORA_CLASS_VELLORA_SEAT, VELLORA_CLASS_REGULAR_SEAT } = SeatBookingType;

/**
 * The id is a number here and the string "123" in the booking below, so the match depends on ids
 * being compared as strings.
 */
const classWith = (availability: FitnessClassAvailability, isOpen = false) =>
  ({ id: 123, isOpen, availability }) as FitnessBooking;

const open = { canBook: true, availableSpots: 3 };
const free = { ...open, velloraClass: true, availableVelloraSpots: 2 };
const memberDay = { isVelloraOpen: true, velloraBookingEnabled: true };

// A row names just the flags that it turns on; the seat type is undefined where the class can't be
// booked.
test.each<[string, FitnessBooking, string, Partial<typeof memberDay>, FitnessClassState, SeatBookingType | undefined]>([
  [
    'an open ride without the service’s word',
    classWith({ canBook: false }, true),
    'soulcycle',
    {},
    CanBeBooked,
    REGULAR_SEAT,
  ],
  ['a full class', classWith({ canBook: true, availableSpots: 0 }, true), 'barrys', {}, CanNotBeBooked, undefined],
  ['a member-day class outside the event', classWith(free), 'barrys', {}, CanBeBooked, REGULAR_SEAT],
  ['a free seat', classWith(free), 'barrys', memberDay, CanBeBooked, VELLORA_CLASS_VELLORA_SEAT],
  ['a free seat before booking is on', classWith(free), 'barrys', { isVelloraOpen: true }, CanNotBeBooked, undefined],
  [
    'no free seat left',
    classWith({ ...free, availableVelloraSpots: 0 }),
    'barrys',
    memberDay,
    CanBeBooked,
    VELLORA_CLASS_REGULAR_SEAT,
  ],
])('%s', (_, item, brand, flags, bookingStatus, seatType) => {
  const closed = { isVelloraOpen: false, velloraBookingEnabled: false };
  const status = getBookingStatus(item, brand, [], { ...closed, ...flags });
  expect(status).toEqual({ bookingStatus, ...(seatType && { seatType }) });
  // This booking has no `zelkClassId`, so its own `id` stands in as the class id.
  const booked = getBookingStatus(item, brand, [{ id: '123' } as FitnessBooking], { ...closed, ...flags });
  expect(booked).toEqual({ bookingStatus: IsBooked });
});
