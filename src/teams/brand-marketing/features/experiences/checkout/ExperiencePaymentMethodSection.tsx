import { CardPaymentOption } from '@app/shared/wallet/CardPaymentOption';
import { PointsPaymentOption } from '@app/teams/local-merchants/features/fitness-booking/checkout/PointsPaymentOption';
import { getPreferredCreditCardForCheckout } from '@core/features/checkout/preferred-card';
import { selectExperienceCheckout, setPaymentMethod, setPaysWithPoints } from '@core/features/experiences/state';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import type { Cents, Points } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Section } from '@kit/layout/Section';
import { RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { getPaymentType } from '../rules';
import { ExperienceZelkCashBanner, type ZelkCashBannerProps } from './ExperienceZelkCashBanner';

/** Pays for everything with points. */
function PointsSection({ pointCost, isOnlyWay }: { pointCost: Points; isOnlyWay: boolean }) {
  const dispatch = useAppDispatch();
  const { paysWithPoints } = useSelector(selectExperienceCheckout);
  const balance = useAvailablePoints();
  const isShort = balance !== undefined && balance < pointCost;

  // Another add-on may have made it too expensive.
  useEffect(() => {
    if (paysWithPoints && isShort) dispatch(setPaysWithPoints(false));
  }, [dispatch, paysWithPoints, isShort]);

  function describe() {
    if (balance === undefined) return undefined;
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

interface CreditCardProps {
  localSelectedCard?: WalletCreditCard;
  setLocalSelectedCard: (card: WalletCreditCard) => void;
}

function CreditCardSection({ localSelectedCard, setLocalSelectedCard }: CreditCardProps) {
  const dispatch = useAppDispatch();
  const { creditCards, loadingWallet } = useWallet();

  function choose(card: WalletCreditCard) {
    setLocalSelectedCard(card);
    dispatch(setPaymentMethod({ paymentType: getPaymentType(card.issuer), cardId: card.uuid }));
  }

  const preferred = loadingWallet || localSelectedCard ? undefined : getPreferredCreditCardForCheckout(creditCards);
  useEffect(() => {
    if (preferred) choose(preferred);
  }, [preferred]);

  return <CardPaymentOption cardId={localSelectedCard?.id ?? 0} onChoose={choose} />;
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
  bannerTitle?: string;
  bannerDescription?: string;
}

/** The ways to pay; nothing for a free booking. */
export function ExperiencePaymentMethodSection({ pointCost, totalCostCents, isFree, ...banner }: Props) {
  const [card, setCard] = useState<WalletCreditCard>();
  const { paysWithPoints } = useSelector(selectExperienceCheckout);
  if (isFree) return null;
  // An add-on that takes no points leaves only the card.
  const showsCard = totalCostCents > 0 && !(paysWithPoints && pointCost > 0);
  return (
    <Box gap="between-2xl">
      <Section token="1-item-even-flat" variant="none" header={<SectionHeading title="Pay with" />}>
        <RowGroup>
          {showsCard && <CreditCardSection localSelectedCard={card} setLocalSelectedCard={setCard} />}
          {pointCost > 0 && <PointsSection pointCost={pointCost} isOnlyWay={totalCostCents === 0} />}
        </RowGroup>
      </Section>
      {showsCard && <ZelkCashSection {...banner} creditCardId={card?.id} totalCostCents={totalCostCents} />}
    </Box>
  );
}
