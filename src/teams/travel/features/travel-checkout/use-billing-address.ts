/*
 * Maps the member's current unit to address fields, with an empty string for each missing part,
 * also when there is no unit.
 */
import { useCurrentUnit } from '@core/features/residence/use-current-unit';

/** The member's address on file. */
export function useBillingAddress() {
  const { unit, loading } = useCurrentUnit();
  return {
    address: {
      addressLineOne: unit?.lineOne ?? '',
      addressLineTwo: unit?.name ?? '',
      city: unit?.city ?? '',
      state: unit?.state ?? '',
      zipCode: unit?.zip ?? '',
    },
    isAddressLoading: loading,
  };
}
