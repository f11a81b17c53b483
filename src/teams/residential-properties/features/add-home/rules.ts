import { formatHome, getAddressObject, titleUnit } from '@core/features/residence/address';
import type { BuildingInfo, BuildingUnit, ResidentUnit } from '@core/features/residence/types';
import * as z from '@platform/validation/zod.ahead';

/** "apt. 2c" and "no. 2c" are written "2C", and "2nd floor" stays two words. */
export const formatUnitName = (typed: string) =>
  typed
    .trim()
    .replace(/^((apartment|apt|unit|suite|ste|no)(?![a-z])[.:\s-]*)+/i, '')
    .replace(/[#\s]+/g, ' ')
    .trim()
    .toUpperCase();

/** What people write where their home has no unit. */
export const isNoUnit = (typed: string) => /^(n\/?a|none|no unit|house|-+)\.?$/i.test(typed.trim());

/** For comparing: "2-C" and "02 C" name unit "2C", too. */
const cleanUnitName = (typed: string) =>
  formatUnitName(typed)
    .replace(/\b0+(?=\d)/g, '')
    .replace(/[^\p{L}\p{N}]/gu, '');

const MAX_UNIT_LENGTH = 20;

export const unitSchema = z.object({
  unit: z
    .string()
    .refine((typed) => formatUnitName(typed) !== '', 'Enter your unit number')
    .refine((typed) => formatUnitName(typed).length <= MAX_UNIT_LENGTH, 'That unit number is too long'),
});

/** Without `typed`, the unit that has no number: a house. */
export function findUnit({ units = [] }: BuildingInfo, typed = ''): BuildingUnit | undefined {
  const [similar, another] = units.filter(({ unitName }) => cleanUnitName(unitName) === cleanUnitName(typed));
  // "1-12" and "11-2" are two units.
  return (
    units.find(({ unitName }) => formatUnitName(unitName) === formatUnitName(typed)) ?? (another ? undefined : similar)
  );
}

/** Whether it is the home that would be added. Beside one whose loan is with the partner servicer, that is a second one. */
export const isOutsideHomeAt = ({ address }: BuildingInfo, unitName = '', home: ResidentUnit = {}) =>
  home.googlePlaceId !== undefined &&
  home.googlePlaceId === address?.place_id &&
  (home.name ?? '') === unitName &&
  !home.isMortgage;

export const titleOf = ({ unitName }: BuildingUnit) => (unitName ? titleUnit(unitName) : 'Entire home');

export function addressOf({ address }: BuildingInfo) {
  const { lineOne, city, state, zip } = getAddressObject(address?.address_components ?? []);
  return {
    street: lineOne.trim() || (address?.formatted_address ?? ''),
    cityLine: [city, `${state} ${zip}`.trim()].filter(Boolean).join(', '),
  };
}

/** "163 Mill Street, 2C, Brooklyn, NY 11201" */
export function writeOutHome(building: BuildingInfo, unitName?: string | null): string {
  const { street, cityLine } = addressOf(building);
  return [formatHome(street, unitName ?? undefined), cityLine].filter(Boolean).join(', ');
}
