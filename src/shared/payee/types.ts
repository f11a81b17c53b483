import type { LandlordAddress } from '@core/features/residence/types';
import type { AddressType } from '@core/services/utilities/shipping-states';

/** The second line is `lineTwo` for a residence and `unitName` for any other kind of address. */
export interface SavedAddress extends LandlordAddress {
  unitName?: string;
}

export interface AddressFormParams {
  /** Default: "residence". */
  type?: AddressType;
  address?: Partial<LandlordAddress>;
  recipient?: string;
  /** Without it, the address is saved as the landlord's. */
  onSave?: (address: SavedAddress, recipient?: string) => Promise<unknown> | unknown;
  isEditing?: boolean;
}
