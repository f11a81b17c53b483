import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { calculateZelkCardlessPoints } from '@core/features/zelk-cash/points';
import { roundTo } from '@core/services/format/decimals';
import { toCents } from '@core/services/format/money';
import { useFeeAmount, useNetPaymentAmount } from '../fees/use-fee-amount';
import { getVenmoEstimatedPoints } from '../venmo/rules';
import { earningConfigOf, ZELK_POINTS } from './rewards-config';

export interface EarningConfiguration {
  /** Points or miles a dollar. */
  multiplier: number;
  unit: string;
  /** A number of points in place of the rate. */
  feeValue?: number;
  /** The fee earns as well. */
  calculateIncludeFee?: boolean;
}

/** Rounded down: nobody is promised a point that doesn't come. */
export function earnedPoints(
  { feeValue, multiplier, calculateIncludeFee }: EarningConfiguration,
  net: number,
  fee = 0,
) {
  if (feeValue !== undefined) return feeValue;
  // Sums of dollars drift: 3,090 points must not become 3,089.
  return Math.floor(roundTo((net + (calculateIncludeFee ? fee : 0)) * multiplier, 6));
}

export interface ChargedPayment {
  method: WalletAccount;
  /** In dollars. */
  netPaymentAmount: number;
  feeAmount?: number;
  zelkCashAmount?: number;
}

/** The program's own points alone: miles go to a partner's account. */
export function expectedPoints({ method, netPaymentAmount, feeAmount, zelkCashAmount = 0 }: ChargedPayment): number {
  if (selectZelkV2Card(method)) return calculateZelkCardlessPoints(toCents(zelkCashAmount));
  if (checkIsVenmoPaymentMethod(method)) return getVenmoEstimatedPoints(method, netPaymentAmount);
  const configuration = earningConfigOf(method);
  if (configuration?.unit !== ZELK_POINTS || netPaymentAmount <= 0) return 0;
  return earnedPoints(configuration, netPaymentAmount, feeAmount);
}

/** Whether a payment earns anything, be it a partner's miles. */
export function earnsRewards(payment: ChargedPayment): boolean {
  const { unit = ZELK_POINTS } = earningConfigOf(payment.method) ?? {};
  return expectedPoints(payment) > 0 || (unit !== ZELK_POINTS && payment.netPaymentAmount > 0);
}

/** What the payment that is being put together earns under a configuration. */
export function useEarningPoints(configuration: EarningConfiguration) {
  const { paymentMethod, zelkCashAmountInCents } = usePaymentForm();
  const { netFeeAmount } = useFeeAmount();
  const { netPaymentAmount } = useNetPaymentAmount();
  const { unit, multiplier, feeValue } = configuration;
  return {
    points: earnedPoints(configuration, netPaymentAmount, netFeeAmount),
    unit,
    multiplier,
    feeValue,
    zelkCardConfig: { isZelkCardV2: selectZelkV2Card(paymentMethod), zelkCashEnabled: zelkCashAmountInCents > 0 },
  };
}
