import { useCurrentUnit } from '@core/features/residence/use-current-unit';

/** The member's address on file. */
export function useBillingAddress() {
  const { unit } = useCurrentUnit();
  return {
    addressLineOne: unit?.lineOne ?? '',
    addressLineTwo: unit?.name ?? '',
    city: unit?.city ?? '',
    state: unit?.state ?? '',
    zipCode: unit?.zip ?? '',
  };
}
