import { sumDollars, sumFees, useMortgageRewardPoints } from '@core/features/mortgage/amounts';
import { isProcessingFee } from '@core/features/mortgage/restrictions';
import type { MortgagePaymentRecord } from '@core/features/mortgage/types';
import { hasNoCharge, rewardMethodOfPayment } from './rules';
import { useLoanPayableStatus, useWalletAccount } from './use-loan';

/** The points that a payment earned, or will: an estimate until the service says. */
export function usePaymentPoints(payment: MortgagePaymentRecord): number {
  const { total, fees, isZelk, pointsEarned, paymentAccountId } = payment;
  const estimate = useMortgageRewardPoints({
    ...rewardMethodOfPayment(payment, useWalletAccount(paymentAccountId)),
    paymentAmount: sumDollars(total.amount, -sumFees(fees.filter(isProcessingFee))),
  });
  // A loan that isn't in good standing earns none, which its notice says.
  const { isLoanNotPayable } = useLoanPayableStatus();
  if (!isZelk || total.amount <= 0 || hasNoCharge(payment)) return 0;
  return pointsEarned ?? (isLoanNotPayable ? 0 : estimate.points);
}
