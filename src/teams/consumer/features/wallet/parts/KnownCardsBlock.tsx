import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useRemovePreFetchedCreditCardMutation } from '@core/services-query/wallet';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { Box } from '@kit/styles/Box';
import { showErrorBanner } from '@kit/toasts/banners';
import { Body, Heading, Paragraph } from '@kit/typography/families';
import { Fragment } from 'react';
import { CardBrandIcon, markedBrandOf } from './CardBrandIcon';
import { SectionHead } from './SectionHead';

const quiet = 'element/foreground/content/on-surface-alternate';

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
      <SectionHead title="Cards we found for you" />
      <Paragraph.Sm color={quiet}>Link them in seconds and earn points with them.</Paragraph.Sm>
      {preFetchedCreditCards.map((card, index) => {
        const name = card.alias || card.brand;
        return (
          <Fragment key={card.id}>
            {index > 0 && <Divider />}
            <InteractiveRow
              leading={<CardBrandIcon brand={markedBrandOf(card)} />}
              middle={
                <Box>
                  <Heading.Xs>{name}</Heading.Xs>
                  <Body.Sm mode="mono" color={quiet}>
                    ··{card.cardNumberLastFour}
                  </Body.Sm>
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
          </Fragment>
        );
      })}
    </Box>
  );
}
