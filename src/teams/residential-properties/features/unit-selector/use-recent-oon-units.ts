import { useFeatureFlags } from '@core/features/flags/use-feature-flags';
import type { AddressSearchFlags } from '@core/features/places/requests';
import { getAddressObject } from '@core/features/residence/address';
import { getAddressDetails } from '@core/features/residence/place-details';
import type { SwitcherUnit } from '@core/features/unit-connection/types';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { crashReporting } from '@platform/crash-reporting';

function drop({ uuid, propertyId, googlePlaceId }: SwitcherUnit, warning: string): [] {
  const extras = {
    feature: 'unit-switcher-mobile',
    unitUuid: uuid,
    propertyId,
    ...(googlePlaceId && { googlePlaceId }),
  };
  crashReporting.captureMessage(warning, { level: 'warning', extras });
  return [];
}

async function resolveAddress(unit: SwitcherUnit, flags: AddressSearchFlags): Promise<SwitcherUnit[]> {
  if (!unit.googlePlaceId) return unit.address ? [unit] : drop(unit, 'OON unit missing address and googlePlaceId');
  try {
    const useV2 = Boolean(flags.appUseV2AddressAutocomplete);
    const usePlaces = Boolean(flags.appUsePlacesAutocomplete);
    const { result } = await getAddressDetails(unit.googlePlaceId, undefined, useV2, false, usePlaces);
    const address = getAddressObject(result.address_components ?? []).lineOne.trim() || unit.address?.trim();
    return address ? [{ ...unit, address }] : drop(unit, 'OON unit has no resolvable address');
  } catch {
    return unit.address ? [unit] : drop(unit, 'OON unit getAddressDetails failed and no fallback address');
  }
}

/** Gives each home outside the network its display address, and leaves out those that have none. */
export const updateRecentOONUnits = async (units: SwitcherUnit[], flags: AddressSearchFlags) =>
  (await Promise.all(units.map((unit) => resolveAddress(unit, flags)))).flat();

export function useRecentOONUnits(units: SwitcherUnit[]): SwitcherUnit[] {
  const { appUsePlacesAutocomplete, appUseV2AddressAutocomplete } = useFeatureFlags();
  const { answer } = useLatestAnswer(units.length > 0 && { units }, (question) =>
    updateRecentOONUnits(question.units, { appUsePlacesAutocomplete, appUseV2AddressAutocomplete }),
  );
  // The stored addresses show meanwhile, so the list doesn't shift under the member's finger.
  return (units.length > 0 && answer) || units.filter(({ address }) => address);
}
