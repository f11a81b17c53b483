import { path } from '@core/services/network/path';
import type { ConnectionTarget, MaskedUnit, SwitcherUnit, UserUnit } from './types';

/** Fills a template's `{name}` placeholders. Values are encoded, and one that could lead to another path throws. */
export const inPathParam = (template: string, values: Record<string, string | number | null | undefined>): string =>
  Object.entries(values).reduce((filled, [key, value]) => filled.replace(`{${key}}`, path`${value}`), template);

export const getKnownUnitsStorageKey = (memberId?: string | null) =>
  `residential-known-units-${memberId || 'unknown-member'}`;

export function getConnectUnitEndpoint({ unitUuid, isOON, isMortgage, residentId }: ConnectionTarget): string {
  if (isOON || isMortgage) return path`/unit/out-of-network/${unitUuid}/connect`;
  return residentId ? path`/resident/${residentId}/connect` : path`/unit/${unitUuid}/connect`;
}

export const isMaskedUnit = (entry: UserUnit): entry is MaskedUnit =>
  'maskedAddress' in entry || 'maskedUnitContactData' in entry;

export const isConnectedUnit = (entry: UserUnit): entry is SwitcherUnit => !isMaskedUnit(entry);

export const numberMaskedUnits = (units: MaskedUnit[]): MaskedUnit[] =>
  units.map((unit, index) => ({ ...unit, index, masked: true }));

/** The member's record of their current home. One unit may be listed with the records of several residents. */
export function findCurrentUnit(
  units: SwitcherUnit[],
  home?: { uuid?: string; residentId?: string },
): SwitcherUnit | undefined {
  // After a link, the list may arrive before the current home.
  if (!home?.uuid) return units.find(({ defaultConnection }) => defaultConnection);
  const records = units.filter(({ uuid }) => uuid === home.uuid);
  return records.find(({ residentId }) => residentId === home.residentId) ?? records[0];
}

/** The presence of the key decides, not its value. */
export const isPropertyManagerUnit = (entry?: UserUnit | null): boolean =>
  Boolean(entry && ('leaseId' in entry || 'connectionCreateTime' in entry));

const isSame = (one?: string | null, other?: string | null) => one !== undefined && one !== null && one === other;

export function hasDuplicateDefaultUnits(entries: UserUnit[], entry: SwitcherUnit): boolean {
  if (!isPropertyManagerUnit(entry) || entry.inNetworkUnit !== true) return false;
  const managed = entries.filter(isConnectedUnit).filter(isPropertyManagerUnit);
  if (managed.filter(({ uuid }) => uuid === entry.uuid).length > 1) return true;
  return managed.some(
    (other) =>
      other.uuid !== entry.uuid &&
      ((isSame(other.address, entry.address) && isSame(other.unitName, entry.unitName)) ||
        isSame(other.leaseId, entry.leaseId)),
  );
}

/** Numbers the units of a look-up and marks those that occur twice. */
export const modifyUnitsResponse = (units: SwitcherUnit[], ignoreAddressMatch = false): SwitcherUnit[] =>
  units.map((unit, index) => {
    const twins = units.filter(
      ({ uuid, address, unitName }) =>
        uuid === unit.uuid || (!ignoreAddressMatch && address === unit.address && unitName === unit.unitName),
    );
    return twins.length > 1 ? { isDuplicate: true, ...unit, index } : { ...unit, index };
  });

/** Links carry "0" where there is no property manager. */
export const nonZeroPmuuid = (value?: string) => (value === '0' ? undefined : value);

export const hideResidentTokenDuplicates = (tokenUnits: SwitcherUnit[], units: SwitcherUnit[]): SwitcherUnit[] => [
  ...units.filter(
    (unit) => !tokenUnits.some(({ uuid, residentCode }) => uuid === unit.uuid && residentCode === unit.residentCode),
  ),
  ...tokenUnits,
];
