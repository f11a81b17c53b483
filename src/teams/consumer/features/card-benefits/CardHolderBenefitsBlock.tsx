import { type FilledBenefit, getFeaturedCardHolderBenefitsScreenId } from '@core/features/zelk-card/benefits';
import type { ZelkCard } from '@core/features/zelk-card/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { drillInIdOf, useBenefitScreen } from './use-benefits';

export function BenefitRows({ cardId, benefits }: { cardId: string; benefits: FilledBenefit[] }) {
  const { navigateTo } = useZelkNavigation();
  return (
    <RowGroup>
      {benefits.map(({ id, icon, title, text, redeemedText }) => (
        <LinkRow
          key={id}
          icon={icon}
          title={title}
          note={redeemedText ?? text}
          onPress={() => navigateTo('CardBenefitScreen', { cardId, benefitId: id })}
        />
      ))}
    </RowGroup>
  );
}

export function CardHolderBenefitsBlock({ card }: { card: ZelkCard }) {
  const { navigateTo } = useZelkNavigation();
  const { cardId, cardProduct, role } = card;
  const { benefits } = useBenefitScreen(
    cardId,
    role === 'OWNER' ? getFeaturedCardHolderBenefitsScreenId(cardProduct) : drillInIdOf(card),
  );
  if (!benefits?.length) return null;
  return (
    <Box gap="between-sm" testID="card-benefits-block">
      <SectionHeading title="Benefits" onSeeAll={() => navigateTo('CardBenefitsScreen', { cardId })} />
      <BenefitRows cardId={cardId} benefits={benefits} />
    </Box>
  );
}
