import { CarouselLabel } from '@app/shared/offers/CarouselLabel';
import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { useContentQuery } from '@core/services/content/use-content-query';
import { reportError } from '@core/services/errors/report-error';
import { toCurrency, toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GIFT_CARDS_CREDIT_CONTENT_QUERY } from '../content';
import { GiftCardTrackingEvents } from '../events';
import type { GiftCardCarouselItem } from '../types';
import { useActiveGiftCards, useInactiveGiftCardsData } from '../use-gift-cards';
import { GiftCardImage } from './frames';

const ON_CREDIT = 'action/foreground/content/on-context-container';
const CARD = { width: 200, height: 126 };

function trackFailure(error: unknown) {
  const metadata = { errorMessage: String((error as { message?: string })?.message ?? error) };
  const code = GiftCardTrackingEvents.GET_CARDS_QUERY_ERROR;
  trackEvent(ZelkEventType.ERROR, { code, metadata }).catch(reportError);
}

/** Explains on a press where the credit can be used. */
function CreditItem({ value }: { value: number }) {
  const { data } = useContentQuery(GIFT_CARDS_CREDIT_CONTENT_QUERY, { useCache: true });
  const [isExplained, setIsExplained] = useState(false);
  const { creditTitle, creditDescription } = data?.giftCardPage ?? {};
  const title = creditTitle ?? 'Gift card credit';
  return (
    <>
      <PressTarget role="button" onPress={() => setIsExplained(true)} style={styles.target}>
        <Box
          bg="action/background/context-container"
          p="padding-3xl"
          justifyContent="space-between"
          style={styles.credit}
        >
          <Icon token="gift-cards-regular" color={ON_CREDIT} />
          <View>
            <Strong.Md color={ON_CREDIT}>{toCurrencyString(value)}</Strong.Md>
            <Secondary.Xs color={ON_CREDIT}>{title}</Secondary.Xs>
          </View>
        </Box>
      </PressTarget>
      <ConfirmDialog
        show={isExplained}
        title={title}
        text={creditDescription ?? undefined}
        onClose={() => setIsExplained(false)}
      />
    </>
  );
}

type CardItem = Extract<GiftCardCarouselItem, { type: 'card' }>;

function CardItem({ cardId, brandName, brandFaceplateUrl, valueDollars, isSent }: CardItem) {
  const { navigateTo } = useZelkNavigation();
  return (
    <PressTarget role="button" onPress={() => navigateTo('OwnedGiftCard', { cardId })} style={styles.card}>
      <GiftCardImage url={brandFaceplateUrl} {...CARD} />
      <View>
        <Strong.Xxs numberOfLines={2}>{brandName}</Strong.Xxs>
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
  const { giftcards, isEmpty, isError } = useActiveGiftCards(trackFailure);
  const inactive = useInactiveGiftCardsData();
  if (isEmpty && inactive.isEmpty && !isError) return null;
  if (isEmpty) {
    // Cards that failed to load can be loaded again on their own page.
    const title = inactive.isEmpty ? 'Your gift cards' : 'Past gift cards';
    return (
      <RowGroup>
        <LinkRow icon="gift-cards-regular" title={title} onPress={() => navigateTo('YourGiftCards')} />
      </RowGroup>
    );
  }
  return (
    <Box gap="between-md">
      <CarouselLabel
        label="Your gift cards"
        skipViewAllButton={!inactive.hasFoundActiveGiftCard && inactive.isEmpty && !isError}
        onViewAll={() => navigateTo('YourGiftCards')}
      />
      <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.row}>
        {giftcards.map((item) =>
          item.type === 'credit' ? (
            <CreditItem key={item.cardId} value={item.value} />
          ) : (
            <CardItem key={item.cardId} {...item} />
          ),
        )}
      </HorizontalScroller>
    </Box>
  );
}

const styles = StyleSheet.create({
  target: { borderRadius: 12 },
  card: { width: CARD.width, gap: 8, borderRadius: 12 },
  credit: { width: CARD.width, minHeight: CARD.height, borderRadius: 12 },
  bleed: { marginHorizontal: -20 },
  row: { alignItems: 'flex-start', gap: 16, paddingHorizontal: 20, paddingVertical: 4 },
});
