import { PayWith } from '@app/shared/wallet/PayWith';
import { PointsPaymentOption } from '@app/shared/wallet/PointsPaymentOption';
import type { CardChoiceState } from '@app/shared/wallet/use-card-choice';
import { selectExperienceCheckout, setPaymentMethod, setPaysWithPoints } from '@core/features/experiences/state';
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
import { useSelector } from 'react-redux';
import { getPaymentType } from '../rules';
import { ExperienceZelkCashBanner, type ZelkCashBannerProps } from './ExperienceZelkCashBanner';

/** Pays for everything with points. */
function PointsSection({ pointCost, isOnlyWay }: { pointCost: Points; isOnlyWay: boolean }) {
  const dispatch = useAppDispatch();
  const { paysWithPoints } = useSelector(selectExperienceCheckout);
  const balance = useAvailablePoints();
  const isShort = balance !== undefined && balance < pointCost;

  // Another add-on may have made it too expensive. Beneath another checkout, the choice is that one's.
  const isInFront = useIsFocused();
  useEffect(() => {
    if (isInFront && paysWithPoints && isShort) dispatch(setPaysWithPoints(false));
  }, [dispatch, isInFront, paysWithPoints, isShort]);

  function describe() {
    if (balance === undefined) return 'Your points aren’t available yet';
    return isShort
      ? `You have ${formatNumber(balance)}, which isn’t enough for this booking`
      : `You have ${formatNumber(balance)}`;
  }

  return (
    <PointsPaymentOption
      isSelected={paysWithPoints || isOnlyWay}
      onSelect={(isSelected) => dispatch(setPaysWithPoints(isSelected))}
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
  const { paysWithPoints } = useSelector(selectExperienceCheckout);
  if (isFree || (totalCostCents === 0 && pointCost === 0)) return null;
  // An add-on that takes no points leaves only the card.
  const showsCard = totalCostCents > 0 && !(paysWithPoints && pointCost > 0);
  return (
    <Box gap="between-2xl">
      <Section token="1-item-even-flat" variant="none" header={<SectionHeading title="Pay with" />}>
        <RowGroup>
          {showsCard && <CreditCardSection card={card} payWith={payWith} />}
          {pointCost > 0 && <PointsSection pointCost={pointCost} isOnlyWay={totalCostCents === 0} />}
        </RowGroup>
      </Section>
      {showsCard && <ZelkCashSection {...banner} creditCardId={card?.id} totalCostCents={totalCostCents} />}
    </Box>
  );
}
