import { ProgressiveRows } from '@app/shared/offers/ProgressiveRows';
import { CardBrandIcon, markedBrandOf } from '@app/shared/wallet/CardBrandIcon';
import { useAmexCards } from '@app/teams/consumer/parts/amex-cards';
import { useRewardsOffer } from '@app/teams/qzt/features/dining-rewards/RewardsNetworkToggle';
import { InstantLinkTrackingEvents, WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { getMethodName } from '@core/features/wallet/method-names';
import { useRemovePreFetchedCreditCardMutation } from '@core/features/wallet/requests';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { maskLastFour } from '@core/services/format/account-number';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Row } from '@kit/layout/Row';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { useEffect } from 'react';

const SECTION = 'wallet-instant-link';

/** Cards that the card networks know to be the member's: a security code is enough to link one. */
export function KnownCardsBlock() {
  const { navigateTo } = useZelkNavigation();
  const { preFetchedCreditCards, preFetchedAmexCreditCards } = useWallet();
  const { filterDuplicateAmex, applyAmexAlias } = useAmexCards();
  const [removeKnownCard] = useRemovePreFetchedCreditCardMutation();
  const cards = filterDuplicateAmex(preFetchedCreditCards).map(applyAmexAlias);
  const hasCards = cards.length > 0;
  useEffect(() => {
    if (hasCards) void trackEvent(InstantLinkTrackingEvents.EMBEDDED_INSTANT_LINK_VIEWED, { section: SECTION });
  }, [hasCards]);
  if (!hasCards) return null;

  async function dismiss(card: WalletCreditCard) {
    void trackButtonClick(WalletTrackingEvents.CLICK_REMOVE_PREFETCHED_CARD);
    void trackEvent(InstantLinkTrackingEvents.EMBEDDED_INSTANT_LINK_DISMISSED, { section: SECTION });
    // One row stands for all American Express cards.
    const dismissed = card.brand === 'AMEX' ? preFetchedAmexCreditCards : [card];
    const answers = await Promise.all(dismissed.map(({ id }) => removeKnownCard(id)));
    const error = answers.find((answer) => answer.error)?.error;
    if (error) showErrorBanner(getErrorMessage(error, 'We couldn’t dismiss this card. Please try again.'));
  }

  return (
    <Box gap="between-xs" testID="known-cards">
      <SectionHeading title="Cards we found for you" />
      <Secondary.Sm>Link them in seconds to start earning points.</Secondary.Sm>
      <ProgressiveRows>
        {cards.map((card) => {
          const name = getMethodName(card);
          return (
            <InteractiveRow
              key={card.id}
              leading={<CardBrandIcon brand={markedBrandOf(card)} />}
              middle={
                <Box>
                  <Strong.Xs>{name}</Strong.Xs>
                  <Secondary.Sm mode="mono">{maskLastFour(card.cardNumberLastFour)}</Secondary.Sm>
                </Box>
              }
              trailing={
                <Row style={{ gap: 4 }}>
                  <Button
                    content="Link"
                    size="small"
                    accessibilityLabel={`Link ${name}`}
                    style={{ alignSelf: 'center' }}
                    onPress={() => navigateTo('InstantLinkVerifyScreen', { cardId: String(card.id) })}
                  />
                  <ButtonIcon
                    icon="x-regular"
                    treatment="ghost"
                    color="harmony"
                    size="medium"
                    accessibilityLabel={`Dismiss ${name}`}
                    // The cross stands at the edge; the room around it is for fingers.
                    style={{ marginRight: -14, alignSelf: 'center' }}
                    onPress={() => void dismiss(card)}
                  />
                </Row>
              }
            />
          );
        })}
      </ProgressiveRows>
    </Box>
  );
}

/** The same below what belongs to the card in sight, which may end in an offer of dining rewards. */
export function KnownCardsBelowCard({ isCardLoading }: { isCardLoading: boolean }) {
  const { isAwaited } = useRewardsOffer();
  // Their buttons would move away from under the finger, and the offer’s switch would take their place.
  return isCardLoading || isAwaited ? null : <KnownCardsBlock />;
}
