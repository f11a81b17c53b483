import { ZelkCashToggleRow } from '@app/teams/platform/features/checkout-core/parts/ZelkCashToggleRow';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { asCents } from '@core/services/format/money';

/** Of the rent, the program's cash pays this part at most. */
export const ZELK_CASH_SHARE = 0.03;

/** Whether Zelk Cash pays part of this rent. */
export function ZelkCashPreferenceV2({ overrideZelkCashAmount }: { overrideZelkCashAmount?: number }) {
  const { paymentMethod, paymentAmountInCents } = usePaymentForm();
  const most = asCents(overrideZelkCashAmount ?? Math.round(paymentAmountInCents * ZELK_CASH_SHARE));
  return <ZelkCashToggleRow amount={most} creditCardId={paymentMethod?.id} />;
}
