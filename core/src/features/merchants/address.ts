import type { MerchantEntity } from './types';
export type MerchantAddress = Partial<Record<'street1' | 'street2' | 'city' | 'state' | 'zip', unknown>>;

/** Catalog imports write a missing value as the text "null" or "undefined". */
function clean(field: unknown): string {
  const text = typeof field === 'string' ? field.trim() : '';
  return /^(null|undefined)$/i.test(text) ? '' : text;
}

const join = (separator: string, ...parts: unknown[]) => parts.map(clean).filter(Boolean).join(separator);

/** "12 Main St, Suite 4", and in full "12 Main St, Suite 4, Brooklyn, NY 11201". */
export function formatMerchantAddress(address: MerchantAddress, format: 'street' | 'full' = 'street'): string {
  const { street1, street2, city, state, zip } = address;
  const street = clean(street1) && join(', ', street1, street2);
  if (format === 'street') return street;
  return format === 'full' ? join(', ', street, city, join(' ', state, zip)) : '';
}

export const getFullAddress = ({ entityData: { streetAddress, city, state, zipCode } }: MerchantEntity) =>
  formatMerchantAddress({ street1: streetAddress, city, state, zip: zipCode }, 'full');
