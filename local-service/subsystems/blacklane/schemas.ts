/*
 * Describes and checks the request bodies for chauffeur rides, and derives their TypeScript types
 * from the same zod schemas. Small field rules build up the ride ends, which in turn build the
 * search and booking bodies. One shared rule ties the service type to a drop-off or a duration in
 * both bodies.
 */
import { z } from 'zod';

const latitude = z.number().min(-90).max(90);
const longitude = z.number().min(-180).max(180);
const address = z.string().trim().min(1);
const airportIata = z.string().regex(/^[A-Z]{3}$/);
const placeId = z.string().optional();
/**
 * A time without Z or an offset is refused, because it would not name one instant.
 */
const instant = z.iso.datetime({ offset: true });
const cents = z.int().nonnegative();
const seconds = z.int().positive();

/**
 * Both shapes are strict, so an end with an airport code and an address together matches neither.
 */
const end = z.union([
  z.strictObject({ airportIata, placeId }),
  z.strictObject({ address, latitude, longitude, placeId }),
]);
export type RideRequestEnd = z.infer<typeof end>;

/**
 * An hourly ride needs a duration and no drop-off; a transfer needs the reverse. So hourly with
 * 7200 seconds passes, and a transfer that also sends a duration fails.
 */
const hasDropoffOrDuration = (ride: { serviceType: string; duration?: number }, dropoff: unknown) =>
  ride.serviceType === 'hourly' ? ride.duration !== undefined && !dropoff : ride.duration === undefined && !!dropoff;

export const searchBody = z
  .strictObject({
    serviceType: z.enum(['transfer', 'hourly']),
    scheduledPickupTime: instant,
    pickupTimezone: z.string().optional(),
    pickup: end,
    dropoff: end.optional(),
    duration: seconds.optional(),
    voucherCode: z.string().optional(),
    rideshareOfferCode: z.string().optional(),
  })
  .refine((ride) => hasDropoffOrDuration(ride, ride.dropoff));
export type SearchBody = z.infer<typeof searchBody>;

/** What a price depends on. */
export type RideRequest = Pick<SearchBody, 'pickup' | 'dropoff' | 'duration'>;

/**
 * Unlike the ends of a search, these take no placeId, and the strict objects refuse one that is
 * sent.
 */
const bookedEnd = z.union([z.strictObject({ airportIata }), z.strictObject({ address, latitude, longitude })]);

export const bookingBody = z
  .strictObject({
    serviceType: z.enum(['transfer', 'hourly']),
    rideType: z.string(),
    passengerDetails: z.strictObject({
      title: z.string(),
      firstName: z.string().min(1),
      lastName: z.string().min(1),
      phoneNumber: z.string().regex(/^\+\d{8,15}$/),
    }),
    pickupLocation: bookedEnd,
    dropoffLocation: bookedEnd.optional(),
    scheduledPickupTime: instant,
    pickupTimezone: z.string().optional(),
    bookingDetails: z.strictObject({ airlineCode: z.string().optional(), flightNumber: z.string().optional() }),
    duration: seconds.optional(),
    payment: z.strictObject({
      card: z.strictObject({ cardUuid: z.string(), isZelkCard: z.boolean(), amountCents: cents }).optional(),
      points: z.strictObject({ points: cents, amountCents: cents }).optional(),
      zelkCash: z.strictObject({ amountCents: cents }).optional(),
    }),
  })
  .refine((ride) => hasDropoffOrDuration(ride, ride.dropoffLocation));
export type BookingBody = z.infer<typeof bookingBody>;

/**
 * All fields are optional so that a test can change one setting alone. A percent of 0 is refused.
 */
export const marketBody = z.strictObject({
  percent: z.int().positive().optional(),
  soldOut: z.array(z.string()).optional(),
  rejectsRides: z.boolean().optional(),
});
