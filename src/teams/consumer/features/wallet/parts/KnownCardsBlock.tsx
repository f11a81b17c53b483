import { CardBrandIcon, markedBrandOf } from '@app/shared/wallet/CardBrandIcon';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { getMethodName } from '@core/features/wallet/method-names';
import { useRemovePreFetchedCreditCardMutation } from '@core/features/wallet/requests';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { maskLastFour } from '@core/services/format/account-number';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Row } from '@kit/layout/Row';
import { Rows } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';

/** Cards that the card networks know to be the member's: a security code is enough to link one. */
export function KnownCardsBlock() {
  const { navigateTo } = useZelkNavigation();
  const { preFetchedCreditCards } = useWallet();
  const [removeKnownCard] = useRemovePreFetchedCreditCardMutation();
  if (preFetchedCreditCards.length === 0) return null;

  async function dismiss({ id }: WalletCreditCard) {
    void trackButtonClick(WalletTrackingEvents.CLICK_REMOVE_PREFETCHED_CARD);
    const { error } = await removeKnownCard(id);
    if (error) showErrorBanner('We couldn’t dismiss this card. Please try again.');
  }

  return (
    <Box gap="between-xs" testID="known-cards">
      <SectionHeading title="Cards we found for you" />
      <Secondary.Sm>Link them in seconds to start earning points.</Secondary.Sm>
      <Rows>
        {preFetchedCreditCards.map((card) => {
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
      </Rows>
    </Box>
  );
}
