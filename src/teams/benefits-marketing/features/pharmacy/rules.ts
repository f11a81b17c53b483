import type { PharmacyItem, ReceiptMerchant } from '@core/features/pharmacy/types';
import { asCents } from '@core/services/format/money';

export const totalOfItems = (items: readonly Pick<PharmacyItem, 'amountCents'>[]) =>
  asCents(items.reduce((total, { amountCents }) => total + amountCents, 0));

const STATUS_ORDER = ['linked', 'failed'];

/** The stores that the member has an account at, those that need attention last. */
export const selectManagedMerchants = (merchants: readonly ReceiptMerchant[] = []) =>
  STATUS_ORDER.flatMap((status) => merchants.filter((merchant) => merchant.status === status));
