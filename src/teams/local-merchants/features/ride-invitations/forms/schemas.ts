import { isAirport } from '@core/features/places/rules';
import {
  blacklaneFareEstimateSchema,
  costSchema,
  createPassengerSchema,
  locationSchema,
  lyftFareEstimateSchema,
  pointsPaymentSchema,
  toPassengerSchemaParams,
  zelkCashPaymentSchema,
} from '@core/features/rides/form-rules';
import type { CarServiceConfig } from '@core/features/rides/offer-data';
import { isValidLocation } from '@core/features/rides/places';
import type { RidePlace } from '@core/features/rides/types';
import * as z from '@platform/validation/zod.ahead';
import { parseFlightNumber } from '@travel/itinerary/flight-number';
import type { MemberRideFormValues } from './values';

type Values = MemberRideFormValues;
type Issue = [path: [keyof Values, ...string[]], message: string];

/** The flight matters at an airport; only a pickup there can't do without it. */
export function getFlightDetailsFormProps({ origin, destination }: Pick<Values, 'origin' | 'destination'>) {
  const places: (RidePlace | null)[] = [origin, destination];
  const isTransfer = places.every(isValidLocation) && places.some(isAirport);
  return { hidden: !isTransfer, required: isTransfer && isAirport(origin) };
}

type PaymentValues = Pick<Values, 'card' | 'points' | 'zelkCash' | 'cost'>;

/** Whether the parts don't make up the price yet, as after a change of either. */
export const isSplitPending = ({ card, points, zelkCash, cost }: PaymentValues) =>
  card?.amountCents === undefined ||
  !points.isSettled ||
  card.amountCents + points.amountCents + zelkCash.amountCents !== cost?.priceCents;

/** The card is needed only for what points and Zelk Cash leave to pay. */
function findPaymentIssue(values: Values): Issue | undefined {
  if (isSplitPending(values)) return [['card'], 'Checking your payment…'];
  const { card, selectedCard } = values;
  return (card.amountCents ?? 0) > 0 && !(selectedCard && card.cardUuid)
    ? [['selectedCard'], 'Choose a card']
    : undefined;
}

function findFlightIssue(values: Values): Issue | undefined {
  const { hidden, required } = getFlightDetailsFormProps(values);
  const flight = values.flightDetails.flightNumber.trim();
  if (hidden || (!required && !flight) || parseFlightNumber(flight)) return undefined;
  const message = flight
    ? 'Enter your flight number with its airline, like UA 1234'
    : 'Enter your flight number, so that your chauffeur can follow it';
  return [['flightDetails', 'flightNumber'], message];
}

interface Options {
  optionalFields?: CarServiceConfig['optionalFields'];
}

const any = z.unknown();

const createSchema = ({ optionalFields }: Options, own: Partial<Record<keyof Values, z.ZodType>>) =>
  z.object({
    cost: costSchema,
    passenger: createPassengerSchema(toPassengerSchemaParams(optionalFields?.passenger)),
    origin: locationSchema,
    destination: locationSchema,
    flightDetails: any,
    selectedCard: any,
    card: any,
    points: pointsPaymentSchema,
    zelkCash: zelkCashPaymentSchema,
    ...own,
  }) as unknown as z.ZodType<Values, Values>;

const withIssues = (schema: z.ZodType<Values, Values>, ...rules: ((values: Values) => Issue | undefined)[]) =>
  schema.superRefine((values, context) => {
    for (const [path, message] of rules.flatMap((find) => [find(values)].filter((issue) => issue !== undefined))) {
      context.addIssue({ code: 'custom', path, message });
    }
  });

export const createLyftMemberValidationSchema = (options: Options = {}) =>
  withIssues(
    createSchema(options, { fareEstimate: lyftFareEstimateSchema, pickupTimeMs: z.number().nullish() }),
    findPaymentIssue,
  );

export const createBlacklaneMemberValidationSchema = (options: Options = {}) =>
  withIssues(
    createSchema(options, {
      fareEstimate: blacklaneFareEstimateSchema,
      pickupTimeMs: z.number('Departure time is required'),
    }),
    findPaymentIssue,
    findFlightIssue,
  );
