import type { FeeScheduleItem } from '@core/features/payment-fees/types';

/** What a row of the sheet shows of a fee rule. */
export type FeeEntry = Pick<
  FeeScheduleItem,
  'paymentMethod' | 'paymentMethodReadable' | 'feeValue' | 'chargeType' | 'minimumFeeValue' | 'feeSource'
>;

export interface FeeGroup {
  key: string;
  feeCollection: FeeEntry[];
  /** Who sets the fee, where it isn't the program. */
  disclosure?: string;
}

/** A property's fees as the sheet's tabs show them. A family without a group has no fee rule of its own. */
export interface FeeGroups {
  creditCardFees?: FeeGroup;
  internationalCardFees?: FeeGroup;
  zelkCardFees?: FeeGroup;
  debitCardFees?: FeeGroup;
  discoverAmexDebitFees?: FeeGroup;
  bankFees?: FeeGroup;
}
