import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod, getVenmoFeeFundingInstrumentType } from '@core/features/wallet/venmo';

export const VENMO_UNLINKED_SUBTITLE = 'Earn 250 points · Easily split';
export const VENMO_RELINK_SUBTITLE = 'Reconnect your account';
export const VENMO_PAYMENT_POINTS = 250;
export const VENMO_CREDIT_POINT_RATE = 0.5;

/** `amount` is in dollars. */
export function getVenmoEstimatedPoints(method: WalletAccount | undefined, amount: number): number {
  if (!checkIsVenmoPaymentMethod(method) || amount <= 0) return 0;
  const isCredit = getVenmoFeeFundingInstrumentType(method, amount) === 'CREDIT';
  return isCredit ? Math.floor(amount * VENMO_CREDIT_POINT_RATE) : VENMO_PAYMENT_POINTS;
}
