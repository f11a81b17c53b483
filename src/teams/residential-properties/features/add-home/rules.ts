import { getAddressObject } from '@core/features/residence/address';
import type { BuildingInfo } from '@core/features/residence/types';

/** "Apt. 2c", "#2C" and "2 C" all name unit "2C". */
export const cleanUnitName = (typed: string) =>
  typed
    .trim()
    .replace(/^(apartment|apt|unit|suite)(?![a-z])\.?/i, '')
    .replace(/[#\s]/g, '')
    .toUpperCase();

export const findUnit = ({ units = [] }: BuildingInfo, typed = '') =>
  units.find(({ unitName }) => cleanUnitName(unitName) === cleanUnitName(typed));

export function addressOf({ address }: BuildingInfo) {
  const { lineOne, city, state, zip } = getAddressObject(address?.address_components ?? []);
  return { street: lineOne.trim(), cityLine: `${city}, ${state} ${zip}` };
}
