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
import { StyleSheet } from 'react-native';
import { calculateZelkCardlessPoints } from '../cardless-points';
import { expectedPoints } from '../use-earning-points';

interface Props {
  /** The chosen row. */
  account: WalletAccount;
  /** The member's Zelk Card, if it can pay this rent. */
  zelkCard?: WalletAccount;
}

/** As high with its text as without: nearly all of them take two lines. */
const Banner = ({ text }: { text?: string }) => (
  <Box
    bg="element/background/container"
    radius="radius-md"
    px="padding-xl"
    py="padding-md"
    mb="between-md"
    style={styles.banner}
  >
    <Body.Xs>{text}</Body.Xs>
  </Box>
);

/** The banner under a chosen row: what the Zelk Card earns on this very payment. Other rows hear of it only if that is more. */
export function PaymentCheckoutInfo({ account, zelkCard }: Props) {
  const { paymentAmountInCents } = usePaymentForm();
  const { usableCash, isFetching, isError } = useZelkCash({
    useCase: ZelkCashUseCase.RENT,
    amount: mostZelkCash(paymentAmountInCents),
    creditCardId: zelkCard?.id,
  });
  if (!zelkCard || isError) return null;
  // The rows below would move away from under the finger when it arrives.
  if (isFetching) return <Banner />;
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
  return text ? <Banner text={text} /> : null;
}

const styles = StyleSheet.create({ banner: { minHeight: 52 } });
