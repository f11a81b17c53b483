/*
 * Draws the landing page for gift cards: what the member can spend, the cards they own, and below
 * those a promoted brand, the categories and the brand sections. The member's data comes from API
 * queries and the rest from a content hook, and the two load independently. What stands below the
 * member's own cards waits a short while for them, so that it isn't pushed down later. A press on
 * a promoted or listed brand goes to one shared redemption modal, while categories and the search
 * button lead to the search screen.
 */
import { useRecordSheet } from '@app/shared/loyalty/use-record-sheet';
import { VelloraBanner } from '@app/shared/loyalty/VelloraBanner';
import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useAvailablePoints, useLoyaltyUser } from '@core/features/loyalty/requests';
import { ConvertPointsUseCase } from '@core/features/loyalty/types';
import { usePointsToCash } from '@core/features/points-to-cash/use-points-to-cash';
import { useAppDispatch } from '@core/features/store/hooks';
import { useContentQuery } from '@core/services/content/use-content-query';
import { formatPoints } from '@core/services/format/amounts';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { Page } from '@kit/screen/Page';
import { ErrorState } from '@kit/screen/states';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Amount } from '@kit/typography/Amount';
import { Heading, Label } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GIFT_CARDS_TERMS_QUERY, type GiftCardSectionRecord } from '../content';
import { GiftCardTrackingScreens } from '../events';
import { GiftCardCardContainer, GiftCardImage } from '../parts/frames';
import { GiftCardCategoryChips } from '../parts/GiftCardCategoryChips';
import { GiftCardRedeemOptionsModal, useGiftCardRedemptionModal } from '../parts/redemption-options';
import { GiftCardSections } from '../parts/sections';
import { YourCardsCarousel } from '../parts/YourCardsCarousel';
import { giftCardsApi, useGetCardsQuery, useGetGiftCardCreditQuery } from '../requests';
import { PURCHASE_NOTICE } from '../texts';
import type { GiftCardBrandItem } from '../types';
import { toContentBrandItem, useCmsGiftCardData } from '../use-gift-card-content';
import { useGiftCardValue } from '../use-gift-cards';
import { useGiftCardPurchase } from '../use-redeem-gift-card';

/**
 * Taken from what the hook returns, so the card's texts can't drift away from their source.
 */
type HeaderTexts = ReturnType<typeof useCmsGiftCardData>['giftCardHeaderContent'];

/**
 * Shows the value of what the member can spend, with the points behind it. It returns nothing if
 * that value can't be told, as a partial sum would mislead.
 */
function ValueCard({ texts }: { texts: HeaderTexts }) {
  const { dollarAmount, hasCreditValue, isLoadingValue } = useGiftCardValue();
  const points = useAvailablePoints();
  const { availableCredit: worth } = usePointsToCash({ useCase: ConvertPointsUseCase.GIFT_CARD });
  const { hasLoyaltyUserBasicError } = useLoyaltyUser();
  // Missing points count as loading until the request for them has failed; otherwise the skeleton
  // would stay for good. After that the worth of the points decides: a member with 0 points still
  // gets the card, while one with 4,000 points and no known worth gets none.
  const isLoading = isLoadingValue || (points === undefined && !hasLoyaltyUserBasicError);
  // Without the points, the gift card credit would read as all there is to spend.
  if (!isLoading && points !== 0 && !worth) return null;
  // The wording depends on whether credit is part of the amount, so that the text names what the
  // sum is made of.
  const [line1, line2] = hasCreditValue
    ? [texts.line1WithCredit, texts.line2WithCredit]
    : [texts.line1WithPoints, texts.line2WithPoints];
  // Either line of text may be absent. Filtering before joining keeps a stray space out of the
  // label. The big icon is decoration and is hidden from screen readers.
  return (
    <GiftCardCardContainer>
      <View aria-hidden style={styles.logo}>
        <Icon token="zelk-points-fill" size="content-9xl" />
      </View>
      <Label.Sm color={SECONDARY_COLOR}>{[line1, line2].filter(Boolean).join(' ')}</Label.Sm>
      {isLoading ? (
        <Skeleton width={180} height={62} />
      ) : (
        <View style={styles.value}>
          <Amount>{toCurrencyString(dollarAmount)}</Amount>
          <Secondary.Md>{texts.heroTitleLeftText}</Secondary.Md>
        </View>
      )}
      {points === undefined ? (
        <Skeleton width={90} height={16} />
      ) : (
        <Secondary.Sm>{formatPoints(points)} points</Secondary.Sm>
      )}
    </GiftCardCardContainer>
  );
}

interface PromotionProps {
  section: GiftCardSectionRecord;
  onPress: (brand: GiftCardBrandItem) => void;
}

function Promotion({ section, onPress }: PromotionProps) {
  const { width } = useWindowDimensions();
  const column = useTextColumn();
  // A section without brands leaves `first` undefined, and the promotion is dropped. The hooks
  // stand above that return because they have to run on every render.
  const [first] = section.brands;
  if (!first) return null;
  // Converts the content's brand to the shape that the press handler takes. The description is
  // read from the original record below.
  const brand = toContentBrandItem(first);
  // The picture takes 36% of the window's width, up to a window of 480. At 390 that gives 140.4 by
  // about 91.3; from 480 on the width stays at 172.8.
  const size = Math.min(width, 480) * 0.36;
  return (
    <PressTarget role="button" onPress={() => onPress(brand)} style={styles.promotionTarget}>
      <Box bg="element/background/surface" radius="radius-xl" p="padding-3xl" style={styles.promotion}>
        <GiftCardImage url={brand.imageUrl} width={size} height={size * 0.65} />
        <View style={column}>
          <Label.Xs color="visual/accent/accent-primary">{section.name}</Label.Xs>
          <Strong.Xs>{brand.name}</Strong.Xs>
          <Secondary.Xs numberOfLines={2}>{first.description}</Secondary.Xs>
        </View>
      </Box>
    </PressTarget>
  );
}

/**
 * Offers the terms once their record has loaded. Before that, or if the content has none, the link
 * would have nothing to open, so it isn't drawn.
 */
function Terms() {
  const { data } = useContentQuery(GIFT_CARDS_TERMS_QUERY, { useCache: true });
  const { sheet, openSheet } = useRecordSheet();
  const record = data?.giftCardPage?.termsSheet;
  if (!record) return null;
  return (
    <View style={styles.terms}>
      <ButtonLink content="Gift card terms" color="secondary" size="small" onPress={() => openSheet(record)} />
      {sheet}
    </View>
  );
}

export default function GiftCardHome() {
  const { navigateTo } = useZelkNavigation();
  const page = useCmsGiftCardData();
  // One modal serves the whole page. Its state is spread into the component at the end of the
  // page, and its `handleOnPress` goes to the promotion and the sections alike.
  const modal = useGiftCardRedemptionModal(GiftCardTrackingScreens.GIFT_CARD_LANDING_PAGE);
  const purchase = useGiftCardPurchase();
  const dispatch = useAppDispatch();
  const { handleOnPress } = modal;
  // Just the loading flags of these two queries are used here, to decide how long the lower part
  // of the page holds back.
  const [cards, credit] = [useGetCardsQuery(), useGetGiftCardCreditQuery()];
  // The member's own cards stand above the brands.
  const isWaiting = useBriefWait(cards.isLoading || credit.isLoading);
  // Loading content counts as long as there is no page yet. During a refresh the former page is
  // still there, so the sections stay instead of turning into skeletons.
  const isLoading = isWaiting || (page.loading && !page.giftCardPage);
  // The page has two sources, and both need a push. Invalidating the tags makes the queries in use
  // that carry them read again, while the content isn't covered by those tags and is refetched by
  // hand. What is returned stems from the content alone, so it says nothing about when the
  // member's data is back.
  function refresh() {
    const { LOYALTY_AVAILABLE_POINTS, LOYALTY_CREDITS } = ZelkApiSliceTags;
    dispatch(giftCardsApi.util.invalidateTags(['GiftCards', LOYALTY_AVAILABLE_POINTS, LOYALTY_CREDITS]));
    return page.refetch();
  }
  // The search screen compares this value with the `identifier` of its categories to preselect
  // one.
  const openCategory = (category: string) => navigateTo('GiftCardSearch', { category });
  // The error takes the place of the promotion, categories, sections and terms, and just when
  // there is no earlier page to show. The value card and the member's own cards stand outside that
  // choice, so failing content doesn't hide them. Retrying runs the same `refresh` as pulling the
  // page down. The blocks that check `isWaiting` are those that would otherwise appear first and
  // then move as the cards above them come in.
  return (
    <Page
      title="Gift cards"
      testID="gift-card-home"
      onRefresh={refresh}
      action={
        <ButtonIcon
          icon="magnifying-glass-regular"
          treatment="ghost"
          aria-label="Search gift cards"
          onPress={() => navigateTo('GiftCardSearch')}
        />
      }
    >
      <OpenAttemptNotice submission={purchase} {...PURCHASE_NOTICE} />
      <ValueCard texts={page.giftCardHeaderContent} />
      <YourCardsCarousel />
      {!isWaiting && <VelloraBanner velloraModule={page.velloraModule} />}
      {page.error && !page.giftCardPage ? (
        <ErrorState
          title="We couldn’t load the gift cards"
          onRetry={refresh}
          isRetrying={page.loading}
          error={page.error}
        />
      ) : (
        <>
          {!isWaiting && page.firstPromotedSection && (
            <Promotion section={page.firstPromotedSection} onPress={handleOnPress} />
          )}
          {!isWaiting && page.categories && (
            <Box gap="between-md">
              <Heading.Sm>Find a brand</Heading.Sm>
              <GiftCardCategoryChips
                categories={page.categories}
                onPress={({ identifier }) => openCategory(identifier)}
              />
            </Box>
          )}
          <GiftCardSections
            sections={page.bonusSections}
            isLoading={isLoading}
            onPress={handleOnPress}
            onViewAll={openCategory}
          />
          {!isLoading && <Terms />}
        </>
      )}
      <GiftCardRedeemOptionsModal {...modal} />
    </Page>
  );
}

/**
 * The negative offsets let the logo run past the corner of the card, and its low opacity keeps the
 * text over it readable. Value and caption share a baseline and wrap if larger text leaves no room
 * for both.
 */
const styles = StyleSheet.create({
  logo: { position: 'absolute', right: -20, bottom: -28, opacity: 0.06 },
  value: { flexDirection: 'row', alignItems: 'baseline', flexWrap: 'wrap', columnGap: 8 },
  promotionTarget: { borderRadius: 20 },
  promotion: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16 },
  terms: { alignSelf: 'center' },
});
