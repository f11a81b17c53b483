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
import { groupByTab } from '../rules';
import { YourGiftCardsTabStatus } from '../texts';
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

interface CardItemProps extends CardItem {
  /** What there is to know besides the value. */
  note?: string;
  isPast?: boolean;
}

function CardItem({ cardId, brandName, brandFaceplateUrl, valueDollars, note, isPast = false }: CardItemProps) {
  const { navigateTo } = useZelkNavigation();
  return (
    <PressTarget role="button" onPress={() => navigateTo('OwnedGiftCard', { cardId })} style={styles.card}>
      <View style={isPast && styles.past}>
        <GiftCardImage url={brandFaceplateUrl} {...CARD} />
      </View>
      <View>
        <Strong.Xxs numberOfLines={2}>{brandName}</Strong.Xxs>
        <Secondary.Xs>
          {toCurrency(valueDollars, { round: true })}
          {note ? ` · ${note}` : ''}
        </Secondary.Xs>
      </View>
    </PressTarget>
  );
}

const MAX_PAST_CARDS = 10;

function getPastNote({ isSent, status }: CardItem) {
  if (isSent) return 'Sent';
  return status === 'SPENT' ? 'Spent' : undefined;
}

/** Cards that were spent, or sent and opened. */
function PastCards({ cards }: { cards: CardItem[] }) {
  const { navigateTo } = useZelkNavigation();
  const byTab = groupByTab(cards);
  const initialTab = [YourGiftCardsTabStatus.SPENT, YourGiftCardsTabStatus.SENT].find((tab) => byTab[tab].length > 0);
  return (
    <Box gap="between-md">
      <CarouselLabel label="Past gift cards" onViewAll={() => navigateTo('YourGiftCards', { initialTab })} />
      <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.row}>
        {cards.slice(0, MAX_PAST_CARDS).map((card) => (
          <CardItem key={card.cardId} {...card} note={getPastNote(card)} isPast />
        ))}
      </HorizontalScroller>
    </Box>
  );
}

/** The member's cards and credit on the gift card home. */
export function YourCardsCarousel() {
  const { navigateTo } = useZelkNavigation();
  const { giftcards, isEmpty, isError } = useActiveGiftCards(trackFailure);
  const inactive = useInactiveGiftCardsData();
  const openAll = () => navigateTo('YourGiftCards');
  if (isEmpty && inactive.isEmpty) {
    // Cards that failed to load can be loaded again on their own page.
    return isError ? (
      <RowGroup>
        <LinkRow icon="gift-cards-regular" title="Your gift cards" onPress={openAll} />
      </RowGroup>
    ) : null;
  }
  return (
    <>
      {!isEmpty && (
        <Box gap="between-md">
          <CarouselLabel
            label="Your gift cards"
            skipViewAllButton={!inactive.hasFoundActiveGiftCard && !isError}
            onViewAll={openAll}
          />
          <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.row}>
            {giftcards.map((item) =>
              item.type === 'credit' ? (
                <CreditItem key={item.cardId} value={item.value} />
              ) : (
                <CardItem key={item.cardId} {...item} note={item.isSent ? 'Ready to send' : undefined} />
              ),
            )}
          </HorizontalScroller>
        </Box>
      )}
      {!inactive.isEmpty && <PastCards cards={inactive.giftcards} />}
    </>
  );
}

const styles = StyleSheet.create({
  target: { borderRadius: 12 },
  card: { width: CARD.width, gap: 8, borderRadius: 12 },
  past: { opacity: 0.5 },
  credit: { width: CARD.width, minHeight: CARD.height, borderRadius: 12 },
  bleed: { marginHorizontal: -20 },
  row: { alignItems: 'flex-start', gap: 16, paddingHorizontal: 20, paddingVertical: 4 },
});
