import type { RidePayment } from '@core/features/rides/types';
import { z } from 'zod';
import { queryNumber } from '../town/query.ts';

const latitude = z.number().min(-90).max(90);
const longitude = z.number().min(-180).max(180);
const location = z.strictObject({ latitude, longitude, address: z.string().min(1) });
const cents = z.int().nonnegative();

const passenger = z.strictObject({
  firstName: z.string().min(1),
  lastName: z.string().min(1),
  phoneNumber: z.string().regex(/^\+\d{8,15}$/),
  email: z.string().optional(),
});

const booking = {
  costToken: z.string(),
  rideshareOfferCode: z.string().optional(),
  pickupLocation: location,
  dropoffLocation: location,
  passengerDetails: passenger,
  payment: z
    .strictObject({
      card: z.strictObject({ cardUuid: z.string(), isZelkCard: z.boolean(), amountCents: cents }).optional(),
      points: z.strictObject({ points: cents, amountCents: cents }).optional(),
      zelkCash: z.strictObject({ amountCents: cents }).optional(),
    })
    .optional(),
};

export const lyftBooking = z.strictObject({
  ...booking,
  rideType: z.string(),
  bookingType: z.enum(['on_demand', 'scheduled']).optional(),
  pickupTimeMs: z.int().positive().optional(),
  bookingContext: z.strictObject({
    source: z.enum(['DINING', 'RIDESHARE', 'CONCIERGE', 'TRAVEL', 'INVITE']),
    orderId: z.string().optional(),
  }),
});

export const blacklaneBooking = z.strictObject({
  ...booking,
  rideType: z.string(),
  scheduledPickupTime: z.iso.datetime({ offset: true }),
  pickupTimezone: z.string(),
  bookingDetails: z.strictObject({
    airlineCode: z
      .string()
      .regex(/^[A-Z\d]{2}$/)
      .optional(),
    flightNumber: z
      .string()
      .regex(/^\d{1,4}$/)
      .optional(),
  }),
});

/** What both partners' bookings come to. */
export type RideOrder = Omit<z.infer<typeof lyftBooking>, 'bookingContext' | 'payment'> & {
  bookingContext?: { source?: string; orderId?: string };
  payment?: RidePayment;
};

export const lyftFareQuery = z.strictObject({
  startLatitude: queryNumber(latitude),
  startLongitude: queryNumber(longitude),
  endLatitude: queryNumber(latitude),
  endLongitude: queryNumber(longitude),
  pickupTimeMs: queryNumber(z.number().positive()).optional(),
  rideshareOfferCode: z.string().optional(),
});

export const blacklaneFares = z.strictObject({
  serviceType: z.literal('transfer'),
  pickup: location,
  dropoff: location,
  scheduledPickupTime: z.iso.datetime({ offset: true }),
  pickupTimezone: z.string(),
  rideshareOfferCode: z.string().optional(),
});

export const offerQuery = z.strictObject({
  rideshareOfferCode: z.string().optional(),
  merchantId: z.string().optional(),
});
