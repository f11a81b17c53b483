import { getAddressObject } from '@core/features/residence/address';
import type { BuildingInfo, BuildingUnit } from '@core/features/residence/types';
import * as z from '@platform/validation/zod.ahead';

/** "Apt. 2c", "#2C" and "2 C" all name unit "2C". */
export const cleanUnitName = (typed: string) =>
  typed
    .trim()
    .replace(/^(apartment|apt|unit|suite)(?![a-z])\.?/i, '')
    .replace(/[#\s]/g, '')
    .toUpperCase();

const MAX_UNIT_LENGTH = 10;

export const unitSchema = z.object({
  unit: z
    .string()
    .refine((typed) => cleanUnitName(typed) !== '', 'Enter your unit number')
    .refine((typed) => cleanUnitName(typed).length <= MAX_UNIT_LENGTH, 'That unit number is too long'),
});

/** Without `typed`, the unit that has no number: a house. */
export const findUnit = ({ units = [] }: BuildingInfo, typed = '') =>
  units.find(({ unitName }) => cleanUnitName(unitName) === cleanUnitName(typed));

export const titleOf = ({ unitName }: BuildingUnit) => (unitName ? `Unit ${unitName}` : 'Entire home');

export function addressOf({ address }: BuildingInfo) {
  const { lineOne, city, state, zip } = getAddressObject(address?.address_components ?? []);
  return {
    street: lineOne.trim() || (address?.formatted_address ?? ''),
    cityLine: [city, `${state} ${zip}`.trim()].filter(Boolean).join(', '),
  };
}
