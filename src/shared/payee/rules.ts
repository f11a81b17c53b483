import type { LandlordAddress } from '@core/features/residence/types';
import { normalizeState } from '@core/services/format/us-states';
import { type AddressType, validateStateField } from '@core/services/utilities/shipping-states';
import * as z from '@platform/validation/zod.ahead';
import type { SavedAddress } from './types';

function stateErrorOf(text: string, type: AddressType): string {
  let error = '';
  const errorSetter = (message: string) => {
    error = message;
  };
  validateStateField({ text, type, errorSetter, fieldSetter: () => {} });
  return error;
}

export const addressSchema = (type: AddressType) =>
  z.object({
    lineOne: z.string().trim().min(1, 'Enter a street address'),
    lineTwo: z.string(),
    city: z.string().trim().min(1, 'Enter a city'),
    state: z
      .string()
      .transform(normalizeState)
      .refine((state) => !stateErrorOf(state, type), { error: ({ input }) => stateErrorOf(String(input), type) }),
    zip: z.string().regex(/^\d{5}$/, 'Enter a 5-digit ZIP code'),
  });

export const NO_ADDRESS = { lineOne: '', lineTwo: '', city: '', state: '', zip: '' };

/** What the form starts with. A saved ZIP code may have four more digits, "11201-4805", or be a number. */
export const toAddressForm = (saved: Partial<LandlordAddress> = {}) => ({
  ...NO_ADDRESS,
  ...saved,
  zip: String(saved.zip ?? '').slice(0, 5),
});

export function toSavedAddress(
  { lineOne, lineTwo = '', city, state, zip }: Omit<LandlordAddress, 'zip'> & { zip: string | number },
  type: AddressType,
): SavedAddress {
  return {
    lineOne: lineOne.trim(),
    [type === 'residence' ? 'lineTwo' : 'unitName']: lineTwo.trim(),
    city: city.trim(),
    state: state.trim().toUpperCase(),
    zip: String(zip),
  };
}
