import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { selectZelkCashChoice } from '@core/features/payment-checkout/selectors';
import { usePaymentForm } from '@core/features/payment-checkout/use-payment-form';
import { selectZelkV2Card } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { COVERED_BY_REWARDS } from '@core/features/zelk-cash/messages';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { expectedPoints } from '../use-earning-points';
import { useZelkCardOffer } from '../use-zelk-card-offer';

const NO_CASH = 'Points on rent come from Zelk Cash, and you have none to use right now.';
const TURNED_OFF = 'Zelk Cash is off, so this payment earns nothing. You can turn it on before you pay.';
/** For a card that earns on housing without Zelk Cash, too, as the row above says, or that may. */
const TIER_CARD_NO_CASH = 'You have no Zelk Cash to use right now.';
const TIER_CARD_TURNED_OFF = 'Zelk Cash is off. You can turn it on before you pay.';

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

/** Under the chosen Zelk Card. */
export function PaymentCheckoutInfo({ zelkCard }: { zelkCard: WalletAccount }) {
  const { obstacle, isFetching, isError, isCovered, points, text } = useZelkCardOffer(zelkCard);
  // Until the member has chosen, it is on.
  const isTurnedOff = useSelector(selectZelkCashChoice)?.isEnabled === false;
  const { isTierCard, isKnown } = useIsTierCard(zelkCard);
  const earnsByCashAlone = isKnown && !isTierCard;
  if (isCovered) return <Banner text={`${COVERED_BY_REWARDS}, so this payment earns nothing.`} />;
  if (obstacle) return <Banner text={obstacle.text} />;
  if (isError) return null;
  // The rows below would move away from under the finger when it arrives.
  if (isFetching) return <Banner />;
  if (points === 0) return <Banner text={earnsByCashAlone ? NO_CASH : TIER_CARD_NO_CASH} />;
  if (isTurnedOff) return <Banner text={earnsByCashAlone ? TURNED_OFF : TIER_CARD_TURNED_OFF} />;
  return <Banner text={`Earn ${text}.`} />;
}

/**
 * For whoever pays with something that earns less than their Zelk Card would. Most never see it, so it stands below the
 * ways to pay, where it moves none of them when it arrives.
 */
export function ZelkCardReminder({ zelkCard }: { zelkCard?: WalletAccount }) {
  const { dueAfterRewardsInCents, paymentMethod } = usePaymentForm();
  const { obstacle, points, text } = useZelkCardOffer(zelkCard);
  if (!paymentMethod || selectZelkV2Card(paymentMethod) || obstacle) return null;
  const earned = expectedPoints({ method: paymentMethod, netPaymentAmount: dueAfterRewardsInCents / 100 });
  // A card that earns miles has no points to compare.
  return earned > 0 && points > earned ? <Banner text={`Your Zelk Card earns ${text}.`} /> : null;
}

const styles = StyleSheet.create({ banner: { minHeight: 52 } });
