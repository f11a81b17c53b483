/*
 * Lets the member choose between card and points, and offers Zelk Cash next to the card. The
 * choices aren't kept here: the points option and the card row dispatch to the checkout state, and
 * `useIsInPoints` reads that state back together with the balance to decide which parts appear.
 * The footer of the checkout works from the same state and the same hook, so both agree on how the
 * booking is paid.
 */
import { PayWith } from '@app/shared/wallet/PayWith';
import { PointsPaymentOption } from '@app/shared/wallet/PointsPaymentOption';
import type { CardChoiceState } from '@app/shared/wallet/use-card-choice';
import { setPaymentMethod, setPaysWithPoints } from '@core/features/experiences/state';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import type { Cents, Points } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Section } from '@kit/layout/Section';
import { RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { getPaymentType } from '../rules';
import { ExperienceZelkCashBanner, type ZelkCashBannerProps } from './ExperienceZelkCashBanner';
import { useIsInPoints } from './use-is-in-points';

/** Pays for everything with points. */
function PointsSection({ pointCost, isSelected }: { pointCost: Points; isSelected: boolean }) {
  const dispatch = useAppDispatch();
  const balance = useAvailablePoints();
  // Strictly less, so a balance equal to the cost can pay. An unknown balance isn't short, but it
  // disables the option by its own check below.
  const isShort = balance !== undefined && balance < pointCost;

  function describe() {
    if (balance === undefined) return 'Your points aren’t available yet';
    return isShort
      ? `You have ${formatNumber(balance)}, which isn’t enough for this booking`
      : `You have ${formatNumber(balance)}`;
  }

  return (
    <PointsPaymentOption
      isSelected={isSelected}
      onSelect={(isChosen) => dispatch(setPaysWithPoints(isChosen))}
      priceInPoints={pointCost}
      disabled={balance === undefined || isShort}
      note={describe()}
    />
  );
}

/** Keeps the checkout's payment method at the card that the row shows. */
function CreditCardSection({ card, payWith }: Pick<CardChoiceState, 'card' | 'payWith'>) {
  const dispatch = useAppDispatch();
  const isInFront = useIsFocused();
  // Dispatches while this screen has the focus, and again when the focus returns, so a checkout
  // behind another screen doesn't write its card over the current one. The dependencies are the
  // two card fields in use, so a new card object with the same values doesn't dispatch again.
  useEffect(() => {
    if (isInFront && card) dispatch(setPaymentMethod({ paymentType: getPaymentType(card.issuer), cardId: card.uuid }));
  }, [dispatch, isInFront, card?.issuer, card?.uuid]);
  return <PayWith {...payWith} />;
}

interface ZelkCashProps extends Omit<ZelkCashBannerProps, 'amount' | 'onToggle'> {
  totalCostCents: Cents;
}

const ZelkCashSection = ({ totalCostCents, ...banner }: ZelkCashProps) => (
  <Section token="1-item-even-flat" variant="none" header={<SectionHeading title="Available rewards" />}>
    <RowGroup>
      <ExperienceZelkCashBanner {...banner} amount={totalCostCents} />
    </RowGroup>
  </Section>
);

interface Props {
  pointCost: Points;
  totalCostCents: Cents;
  isFree: boolean;
  cardChoice: Pick<CardChoiceState, 'card' | 'payWith'>;
  bannerTitle?: string;
  bannerDescription?: string;
}

/** The ways to pay; nothing for a booking that is free or has no price. */
export function ExperiencePaymentMethodSection({
  pointCost,
  totalCostCents,
  isFree,
  cardChoice: { card, payWith },
  ...banner
}: Props) {
  // True only if points really pay now. With a price of 4000 cents or 5000 points and a balance of
  // 3200, it is false even if the member chose points earlier, so the card comes back and the
  // points option is disabled.
  const isInPoints = useIsInPoints({ totalCostPoints: pointCost, totalCostCents });
  if (isFree || (totalCostCents === 0 && pointCost === 0)) return null;
  // An add-on that takes no points leaves only the card.
  const showsCard = totalCostCents > 0 && !isInPoints;
  return (
    <Box gap="between-2xl">
      <Section token="1-item-even-flat" variant="none" header={<SectionHeading title="Pay with" />}>
        <RowGroup>
          {showsCard && <CreditCardSection card={card} payWith={payWith} />}
          {pointCost > 0 && <PointsSection pointCost={pointCost} isSelected={isInPoints} />}
        </RowGroup>
      </Section>
      {showsCard && <ZelkCashSection {...banner} creditCardId={card?.id} totalCostCents={totalCostCents} />}
    </Box>
  );
}
