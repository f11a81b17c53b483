/** One fee rule. Amounts are dollars; a percentage fee's value is a percent. */
export interface FeeScheduleItem {
  paymentMethod: string;
  paymentMethodReadable?: string;
  chargeType: 'FIXED_AMOUNT' | 'PERCENTAGE';
  feeValue: number;
  minimumFeeValue?: number;
  /** What the member pays on the amount that was asked for. */
  netFeeAmount?: number;
  grossFeeAmount?: number;
  feeSource?: 'ZELK_PLATFORM' | 'PARTNER';
  /** In the wallet's schedule: the item that the rule is for. */
  cardId?: number;
  cardUuid?: string;
  bankAccountId?: number;
  promotionalCampaign?: Record<string, unknown>;
}

/** What a rule for one item of the wallet may consist of. */
export interface StatedFee {
  netFeeAmount: number;
  grossFeeAmount?: number;
}

export interface FeeSchedule {
  feeSchedule: FeeScheduleItem[];
  walletFeeSchedule: FeeScheduleItem[];
}
