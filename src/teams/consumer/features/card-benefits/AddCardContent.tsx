/*
 * Stacks the add-card benefits and their button above the upsell, which appears just while the
 * upsell hook says yes for the wallet; the caller handles the press.
 */
import { useShouldShowUpsell } from '@core/features/zelk-card/use-should-show-upsell';
import { Box } from '@kit/styles/Box';
import { InstantLinkEmptyState, UpsellBenefits } from './FeaturedBenefitsBlock';

/** What the wallet shows under its "Add a card" slide. */
export default function AddCardContent({ onAddCard }: { onAddCard: () => void }) {
  const showsUpsell = useShouldShowUpsell('WALLET');
  return (
    <Box gap="between-2xl">
      <InstantLinkEmptyState onAddCard={onAddCard} />
      {showsUpsell && <UpsellBenefits />}
    </Box>
  );
}
