import type { FitnessBookingPayment } from '@core/features/fitness/booking-types';
import type { FitnessAddOn } from '@core/features/fitness/types';
import { piece, type World } from '../../kit/world.ts';

export interface ClassBooking {
  id: string;
  memberId: string;
  zelkClassId: string;
  seat?: { id: string; label?: string };
  /** A free member-day seat. */
  isVelloraSeat: boolean;
  createdAt: string;
  addOns?: FitnessAddOn[];
  payment?: FitnessBookingPayment;
  /** The purchase in the member's books. */
  entryId?: string;
}

/** Of every member. A canceled booking is removed, which frees its spot. */
export const classBookings = piece('class-bookings', (): ClassBooking[] => []);

export const bookingsOfClass = (world: World, zelkClassId: string) =>
  classBookings(world).filter((booking) => booking.zelkClassId === zelkClassId);
