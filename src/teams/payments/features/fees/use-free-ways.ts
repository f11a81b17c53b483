import { selectAcceptablePaymentMethods } from '@core/features/pay-rent/selectors';
import type { FeeScheduleItem } from '@core/features/payment-fees/types';
import { acceptsZelkCard } from '@core/features/wallet/vocabulary';
import { useSelector } from 'react-redux';

/** Which ways to pay this rent cost nothing. */
export function useFreeWays(schedule: FeeScheduleItem[] = []) {
  const accepted = useSelector(selectAcceptablePaymentMethods);
  // A ledger may leave out what the property accepts. That refuses nothing.
  const takesAll = accepted.length === 0;
  const hasBankFee = schedule.some(({ paymentMethod, feeValue }) => paymentMethod === 'ACH' && feeValue > 0);
  return {
    zelkCard: takesAll || acceptsZelkCard(accepted),
    bankAccount: (takesAll || accepted.includes('ACH')) && !hasBankFee,
  };
}
