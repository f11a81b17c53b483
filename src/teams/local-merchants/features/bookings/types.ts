import type { DiningVisitRecord } from '@core/features/dining/types';
import type { ExperienceBooking } from '@core/features/experiences/types';
import type { MerchantRecord } from '@core/features/merchants/types';

export interface ClassBooking {
  id: string;
  class: { zelkClassId: string; title?: string; startDateTime?: string; locationTimezone?: string };
  /** A free member-day seat. */
  isVelloraSeat?: boolean;
  studioName?: string;
  imageUrl?: string;
}

export type TableBooking = DiningVisitRecord & { imageUrl?: string };

/** The service's response. A list that has nothing may be missing. */
export interface MerchantBookings {
  userId?: string;
  fitness?: ClassBooking[];
  soulcycle?: ClassBooking[];
  experience?: ExperienceBooking[];
  dining?: TableBooking[];
}

export interface SpecificBookings extends Required<Omit<MerchantBookings, 'dining'>> {
  dining: { visit: TableBooking; merchant: MerchantRecord }[];
}

export type GenericBooking =
  | { type: 'fitness' | 'soulcycle'; data: ClassBooking }
  | { type: 'experience'; data: ExperienceBooking }
  | { type: 'dining'; data: SpecificBookings['dining'][number] };
