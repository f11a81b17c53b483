import type { PaymentMethodPayload } from '@core/features/gym/types';
import type { DollarAmount } from '@core/services/format/money';
import type { CalendarDate } from '@core/services/time/calendar-date';

/** One length of a treatment with one kind of practitioner. It is what the service books, so its id goes with requests. */
export interface SpaDurationOption {
  id: number;
  minutes: number;
  price: DollarAmount;
}

export interface SpaTier {
  name: string;
  options: SpaDurationOption[];
}

export interface SpaEnhancement {
  id: number;
  name: string;
  description?: string;
  price: DollarAmount;
}

/** Prices are before tax. */
export interface SpaService extends SpaDurationOption {
  name: string;
  description: string;
  category: string;
  imageUrl?: string;
  /** 0.045 for 4.5%. */
  taxRate?: number;
  /** Absent when the treatment comes in one length only. */
  tiers?: SpaTier[];
  enhancements?: SpaEnhancement[];
}

/** The treatments of one club, in display order. */
export interface SpaCatalog {
  services: SpaService[];
  /** The sign-up bonus: pays for one treatment without its extras. */
  hasComplimentarySession?: boolean;
}

export interface SpaServiceGroup {
  title: string;
  services: SpaService[];
}

/** "14:30", on the club's clock. */
export type SpaTime = string;

export interface SpaPractitioner {
  id: string;
  name: string;
  timeSlots: SpaTime[];
}

/** A treatment as the member configured it. */
export interface SelectedSpaService {
  service: SpaService;
  /** The treatment itself when it has no tiers. */
  option: SpaDurationOption;
  tierName?: string;
  enhancements: SpaEnhancement[];
  taxRate?: number;
  /** The member's complimentary session pays for it. */
  isComplimentary?: boolean;
}

export interface SpaAppointmentRequest {
  locationId: string;
  serviceId: number;
  enhancementIds: number[];
  date: CalendarDate;
  time: SpaTime;
  /** Absent for any practitioner. */
  practitionerId?: string;
  paymentMethod: PaymentMethodPayload;
  address: { street: string; lineTwo?: string; city: string; state: string; zip: string; country: 'US' };
  terms: { cancellationPolicy: boolean };
  /** What the member agreed to pay. The service refuses the booking if its price differs. */
  totalAmount: DollarAmount;
}

/** What was booked, when and at what price is as requested: the service refuses everything else. */
export interface SpaAppointment {
  id: string;
  status: 'CONFIRMED' | 'CANCELED';
  /** Also for a member who asked for any practitioner. */
  practitionerName?: string;
}
