import { ZelkCashToggleRow } from '@app/teams/platform/features/checkout-core/parts/ZelkCashToggleRow';
import { mostZelkCash } from '@core/features/payment-checkout/net-payment';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { COVERED_BY_REWARDS } from '@core/features/zelk-cash/messages';
import { calculateZelkCardlessPoints } from '@core/features/zelk-cash/points';
import { asCents, type Cents, formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';

/** Without it the card earns nothing on rent, so what it earns is the reason to turn it on. */
const describeOffer = (cash: Cents) =>
  `Use ${formatCents(cash)} to earn ${formatNumber(calculateZelkCardlessPoints(cash))} points`;

/** Whether Zelk Cash pays part of this rent. */
export function ZelkCashPreferenceV2({ overrideZelkCashAmount }: { overrideZelkCashAmount?: number }) {
  const { paymentMethod, paymentAmountInCents, dueAfterRewardsInCents } = usePaymentForm();
  const most = overrideZelkCashAmount ?? mostZelkCash(paymentAmountInCents);
  const isCovered = paymentAmountInCents > 0 && dueAfterRewardsInCents === 0;
  return (
    <ZelkCashToggleRow
      // The choice stays for when the member uses fewer points.
      amount={asCents(isCovered ? most : Math.min(most, dueAfterRewardsInCents))}
      creditCardId={paymentMethod?.id}
      disabledReason={isCovered ? COVERED_BY_REWARDS : undefined}
      describeOffer={describeOffer}
    />
  );
}
