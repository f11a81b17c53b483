import { useZelkCardObstacle } from '@app/shared/wallet/delinquency';
import { mostZelkCash } from '@core/features/payment-checkout/net-payment';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import type { WalletAccount } from '@core/features/wallet/types';
import { calculateZelkCardlessPoints } from '@core/features/zelk-cash/points';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { asCents, formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';

/** What the member's Zelk Card earns on this very payment. */
export function useZelkCardOffer(zelkCard?: WalletAccount) {
  const { paymentAmountInCents, dueAfterRewardsInCents } = usePaymentForm();
  const { usableCash, isFetching, isError } = useZelkCash({
    useCase: ZelkCashUseCase.RENT,
    amount: asCents(Math.min(mostZelkCash(paymentAmountInCents), dueAfterRewardsInCents)),
    creditCardId: zelkCard?.id,
  });
  const points = calculateZelkCardlessPoints(usableCash);
  return {
    obstacle: useZelkCardObstacle(zelkCard),
    isFetching,
    isError,
    isCovered: paymentAmountInCents > 0 && dueAfterRewardsInCents === 0,
    points,
    text: `${formatNumber(points)} points on this payment with ${formatCents(usableCash)} of your Zelk Cash`,
  };
}
