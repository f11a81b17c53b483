import { formatPhoneNumberE164 } from '@core/services/format/phone';
import * as z from '@platform/validation/zod.ahead';
import { isValidLocation } from './places';
import type { BlacklaneFareEstimate, DiscountedCost, LyftFareEstimate, PassengerDetails, RidePlace } from './types';

type OptionalPassengerFields = Partial<Record<keyof PassengerDetails, boolean>>;

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

const isPhoneNumber = (text: string) => formatPhoneNumberE164(text, 'US') !== null;

/** The parameters of `createPassengerSchema` from the optional passenger fields of a configuration. */
export const toPassengerSchemaParams = (optionalFields?: OptionalPassengerFields) => ({ optionalFields });

export function createPassengerSchema({ optionalFields = {} }: { optionalFields?: OptionalPassengerFields } = {}) {
  const text = (field: keyof PassengerDetails, missing: string) =>
    z.string().refine((value) => optionalFields[field] === true || value.trim() !== '', missing);
  return z.object({
    firstName: text('firstName', 'First name is required'),
    lastName: text('lastName', 'Last name is required'),
    phoneNumber: z
      .string()
      .refine(
        (value) => (optionalFields.phoneNumber === true && value === '') || isPhoneNumber(value),
        'A valid phone number is required',
      )
      // As the ride partner takes it.
      .transform((value) => formatPhoneNumberE164(value, 'US') ?? value),
    email: z
      .string()
      .optional()
      .refine(
        (value) => (optionalFields.email === true && !value) || EMAIL.test(value ?? ''),
        'A valid email is required',
      ),
  });
}

/** A value that a form fills in as a whole; empty until then. */
const filled = <Value>(isFilled: (value: Partial<Value>) => boolean, message: string) =>
  z.unknown().refine((value) => isFilled((value ?? {}) as Partial<Value>), message) as unknown as z.ZodType<
    Value,
    Value | null | undefined
  >;

export const locationSchema = filled<RidePlace>(
  (place) => isValidLocation(place) && Boolean(place.address),
  'Choose a place',
);
export const lyftFareEstimateSchema = filled<LyftFareEstimate>(
  ({ rideType, costToken }) => Boolean(rideType && costToken),
  'Choose a car',
);
export const blacklaneFareEstimateSchema = filled<BlacklaneFareEstimate>(
  ({ rideType, costToken }) => Boolean(rideType && costToken),
  'Choose a car',
);
export const costSchema = filled<DiscountedCost>(
  ({ priceCents }) => Number.isInteger(priceCents) && (priceCents ?? -1) >= 0,
  'This ride has no price yet',
);

/** A share of the payment; whole and never negative. */
const amountSchema = <Value extends { amountCents: number }>() =>
  filled<Value>(
    ({ amountCents }) => Number.isInteger(amountCents) && (amountCents ?? -1) >= 0,
    'Choose how much to use',
  );
export const pointsPaymentSchema = amountSchema<{ points: number; amountCents: number }>();
export const zelkCashPaymentSchema = amountSchema<{ amountCents: number }>();

const EMPTY_VALUES = {
  passenger: { firstName: '', lastName: '', phoneNumber: '', email: '' },
  origin: null,
  destination: null,
  fareEstimate: null,
  cost: null,
  pickupTimeMs: null,
  selectedCard: null,
  card: null,
  points: { points: 0, amountCents: 0 },
  zelkCash: { amountCents: 0 },
  flightDetails: null,
};
type RideFormField = keyof typeof EMPTY_VALUES;

const pickInitialValues = <Field extends RideFormField>(fields: readonly Field[]) =>
  Object.fromEntries(fields.map((field) => [field, EMPTY_VALUES[field]])) as Pick<typeof EMPTY_VALUES, Field>;

export const getLyftInitialValues = pickInitialValues;
export const getBlacklaneInitialValues = pickInitialValues;
