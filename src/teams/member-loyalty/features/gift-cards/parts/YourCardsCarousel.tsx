import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { reportError } from '@core/services/errors/report-error';
import { toCurrency, toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet, View } from 'react-native';
import { GiftCardTrackingEvents } from '../events';
import type { GiftCardCarouselItem } from '../types';
import { useActiveGiftCards, useInactiveGiftCardsData } from '../use-gift-cards';
import { CarouselLabel, GiftCardImage } from './frames';

const CARD = { width: 200, height: 126 };

function trackFailure(error: unknown) {
  const metadata = { errorMessage: String((error as { message?: string })?.message ?? error) };
  const code = GiftCardTrackingEvents.GET_CARDS_QUERY_ERROR;
  trackEvent(ZelkEventType.ERROR, { code, metadata }).catch(reportError);
}

function CarouselItem({ item }: { item: GiftCardCarouselItem }) {
  const { navigateTo } = useZelkNavigation();
  if (item.type === 'credit') {
    return (
      <Box
        bg="action/background/context-container"
        p="padding-3xl"
        justifyContent="space-between"
        style={styles.credit}
      >
        <Icon token="gift-cards-regular" color="action/foreground/content/on-context-container" />
        <View>
          <Strong.Md color="action/foreground/content/on-context-container">{toCurrencyString(item.value)}</Strong.Md>
          <Secondary.Xs color="action/foreground/content/on-context-container">Gift card credit</Secondary.Xs>
        </View>
      </Box>
    );
  }
  const { cardId, brandName, brandFaceplateUrl, valueDollars, isSent } = item;
  return (
    <PressTarget role="button" onPress={() => navigateTo('OwnedGiftCard', { cardId })} style={styles.card}>
      <GiftCardImage url={brandFaceplateUrl} {...CARD} />
      <View>
        <Strong.Xxs numberOfLines={1}>{brandName}</Strong.Xxs>
        <Secondary.Xs>
          {toCurrency(valueDollars, { round: true })}
          {isSent ? ' · Ready to send' : ''}
        </Secondary.Xs>
      </View>
    </PressTarget>
  );
}

/** The member's usable cards and credit on the gift card home. */
export function YourCardsCarousel() {
  const { navigateTo } = useZelkNavigation();
  const { giftcards, isEmpty } = useActiveGiftCards(trackFailure);
  const inactive = useInactiveGiftCardsData();
  if (isEmpty && inactive.isEmpty) return null;
  if (isEmpty) {
    return (
      <RowGroup>
        <LinkRow icon="gift-cards-regular" title="Past gift cards" onPress={() => navigateTo('YourGiftCards')} />
      </RowGroup>
    );
  }
  return (
    <Box gap="between-md">
      <CarouselLabel
        label="Your gift cards"
        skipViewAllButton={!inactive.hasFoundActiveGiftCard && inactive.isEmpty}
        onViewAll={() => navigateTo('YourGiftCards')}
      />
      <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.row}>
        {giftcards.map((item) => (
          <CarouselItem key={item.cardId} item={item} />
        ))}
      </HorizontalScroller>
    </Box>
  );
}

const styles = StyleSheet.create({
  card: { width: CARD.width, gap: 8, borderRadius: 12 },
  credit: { ...CARD, borderRadius: 12 },
  bleed: { marginHorizontal: -20 },
  row: { gap: 16, paddingHorizontal: 20, paddingVertical: 4 },
});
