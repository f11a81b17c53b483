/*
 * Supplies the Lyft ride form with its starting values, its validation and the types of its
 * entries. The starting values are worked out once, when the module loads, while the schema is
 * built per configuration, because `optionalFields.passenger` decides the passenger rules. The two
 * lists of fields have to match.
 */
import * as zod from '@platform/validation/zod.ahead';
import type { z } from 'zod';
import {
  costSchema,
  createPassengerSchema,
  getLyftInitialValues,
  locationSchema,
  lyftFareEstimateSchema,
  toPassengerSchemaParams,
} from './form-rules';
import type { CarServiceConfig } from './offer-data';

export const initialValues = getLyftInitialValues([
  'passenger',
  'origin',
  'destination',
  'fareEstimate',
  'cost',
  'pickupTimeMs',
]);

/** Without a pickup time the ride is for now. */
export const createLyftValidationSchema = ({ optionalFields }: Pick<CarServiceConfig, 'optionalFields'>) =>
  zod.object({
    passenger: createPassengerSchema(toPassengerSchemaParams(optionalFields?.passenger)),
    origin: locationSchema,
    destination: locationSchema,
    fareEstimate: lyftFareEstimateSchema,
    cost: costSchema,
    pickupTimeMs: zod.number().nullable().optional(),
  });

type Schema = ReturnType<typeof createLyftValidationSchema>;
/**
 * What the fields hold before validation; the type below is what parsing returns, and the two
 * differ wherever a rule converts or fills in a value.
 */
export type LyftRideFormEntry = z.input<Schema>;
export type LyftRideFormValues = z.output<Schema>;
