/*
 * Shows a card's benefits inside another page as a short section, whose heading opens the full
 * list and whose rows open one benefit each. The block picks a content screen by who holds the
 * card, loads it through useBenefitScreen and hands the result to BenefitRows, which takes plain
 * data and so also serves the full list screen.
 */
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { type FilledBenefit, getFeaturedCardHolderBenefitsScreenId } from '@core/features/zelk-card/benefits';
import type { ZelkCard } from '@core/features/zelk-card/types';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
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
          onPress={() => {
            // Tracking isn't awaited, so a slow analytics call can't hold up the navigation.
            void trackButtonClick(WalletTrackingEvents.CLICK_VIEW_DRILL_IN);
            navigateTo('CardBenefitScreen', { cardId, benefitId: id });
          }}
        />
      ))}
    </RowGroup>
  );
}

export function CardHolderBenefitsBlock({ card }: { card: ZelkCard }) {
  const { navigateTo } = useZelkNavigation();
  const { cardId, cardProduct } = card;
  // Authorized users get their drill-in list here too, in place of the product's featured
  // selection.
  const { benefits } = useBenefitScreen(
    cardId,
    isAuthorizedUsersCard(card) ? drillInIdOf(card) : getFeaturedCardHolderBenefitsScreenId(cardProduct),
  );
  // Benefits are undefined while loading and after a content error, so in both cases, as with an
  // empty list, the section is left out without a message.
  if (!benefits?.length) return null;

  function openAll() {
    void trackButtonClick(WalletTrackingEvents.CLICK_BENEFITS_LIST);
    navigateTo('CardBenefitsScreen', { cardId });
  }

  return (
    <Box gap="between-sm" testID="card-benefits-block">
      <SectionHeading title="Benefits" onSeeAll={openAll} />
      <BenefitRows cardId={cardId} benefits={benefits} />
    </Box>
  );
}
