import { mostZelkCash } from '@core/features/payment-checkout/net-payment';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { ZelkCashUseCase } from '@core/features/zelk-cash/use-cases';
import { useZelkCash } from '@core/features/zelk-cash/use-zelk-cash';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { calculateZelkCardlessPoints } from '../cardless-points';
import { expectedPoints } from '../use-earning-points';

interface Props {
  /** The chosen row. */
  account: WalletAccount;
  /** The member's Zelk Card, if it can pay this rent. */
  zelkCard?: WalletAccount;
}

/** The banner under a chosen row: what the Zelk Card earns on this very payment. Other rows hear of it only if that is more. */
export function PaymentCheckoutInfo({ account, zelkCard }: Props) {
  const { paymentAmountInCents } = usePaymentForm();
  const { usableCash, isFetching, isError } = useZelkCash({
    useCase: ZelkCashUseCase.RENT,
    amount: mostZelkCash(paymentAmountInCents),
    creditCardId: zelkCard?.id,
  });
  if (!zelkCard || isFetching || isError) return null;
  const points = calculateZelkCardlessPoints(usableCash);
  const offer = `${formatNumber(points)} points on this payment with ${formatCents(usableCash)} of your Zelk Cash`;

  function describe() {
    if (selectZelkV2Card(account)) {
      return points > 0 ? `Earn ${offer}.` : 'Points on rent come from Zelk Cash, and you have none to use right now.';
    }
    const earned = expectedPoints({ method: account, netPaymentAmount: paymentAmountInCents / 100 });
    // A card that earns miles has no points to compare.
    return earned > 0 && points > earned ? `Your Zelk Card earns ${offer}.` : undefined;
  }

  const text = describe();
  if (!text) return null;
  return (
    <Box bg="element/background/container" radius="radius-md" px="padding-xl" py="padding-md" mb="between-md">
      <Body.Xs>{text}</Body.Xs>
    </Box>
  );
}
