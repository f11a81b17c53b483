import type { PharmacyItem, ReceiptMerchant } from '@core/features/pharmacy/types';
import { asCents } from '@core/services/format/money';

export const totalOfItems = (items: readonly Pick<PharmacyItem, 'amountCents'>[]) =>
  asCents(items.reduce((total, { amountCents }) => total + amountCents, 0));

/** The stores that the member has an account at, those that need attention last. */
export const selectManagedMerchants = (merchants: readonly ReceiptMerchant[] = []) => [
  ...merchants.filter(({ status }) => status === 'linked'),
  // In a state that this version doesn't know, an account can still be unlinked.
  ...merchants.filter(({ status, accountId }) => !['linked', 'failed', 'unlinked'].includes(status) && accountId),
  ...merchants.filter(({ status }) => status === 'failed'),
];
