/*
 * Shows the wallet as a carousel of cards and other slides, with the details of the active slide
 * below. The wallet, the gym status and the card offer decide which slides exist, and the page in
 * state decides which one is active. A newly added card or a request from elsewhere can move the
 * carousel, and a request can also ask for a sheet on its slide. That wish goes down through the
 * carousel context until the sheet reports that it was opened.
 */
import { HomeTabsScrollView } from '@app/shared/tabs/HomeTabsScrollView';
import { UpsellCard } from '@app/shared/tabs/UpsellCard';
import { CARD_RATIO } from '@app/shared/wallet/CardFace';
import { useWalletRequest, WalletCarouselProvider } from '@app/shared/wallet/carousel-context';
import { LoadingCardPage } from '@app/teams/consumer/parts/LoadingCardPage';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { useAuth } from '@core/features/auth/selectors';
import { useEquinoxMemberStatus } from '@core/features/gym/member-status';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useUser } from '@core/features/user/use-user';
import { CustomContentType } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useGetCardAccountAttributesQuery } from '@core/features/zelk-card/requests';
import { CardTreatment } from '@core/features/zelk-card/vocabulary';
import { trackCarouselView } from '@core/services/analytics/product-analytics';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { PaginatedCarousel } from '@kit/layout/PaginatedCarousel';
import { useRefresh } from '@kit/screen/use-refresh';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { Suspense, useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { type CarouselItem, carouselItems, findSlide, isCard } from './carousel';
import { CardInfo } from './parts/CardInfo';
import { CardInfoPager } from './parts/CardInfoPager';
import { CardSlide } from './parts/CardSlide';
import { KnownCardsBelowCard, KnownCardsBlock } from './parts/KnownCardsBlock';
import { useAddedCard } from './use-added-card';
import { useWalletMultipliers } from './use-wallet-multipliers';

const ZelkCashCardContent = lazyPart(() => import('@app/teams/member-loyalty/features/zelk-cash/ZelkCashCardContent'));

/**
 * The lazy loader takes a module's default export, so the named one is handed over under that
 * name.
 */
const UpsellBenefits = lazyPart<object>(() =>
  import('@app/teams/consumer/features/card-benefits/FeaturedBenefitsBlock').then((module) => ({
    default: module.UpsellBenefits,
  })),
);

const AddCardContent = lazyPart(() => import('@app/teams/consumer/features/card-benefits/AddCardContent'));

const EquinoxWalletContent = lazyPart(
  () => import('@app/teams/local-merchants/features/gym/wallet/EquinoxWalletContent'),
);

const PharmacyWalletContent = lazyPart(
  () => import('@app/teams/benefits-marketing/features/health-accounts/PharmacyWalletContent'),
);

const MARGIN = LAYOUT.body['margin-standard'];
const CARD_SCOPES = ['THIRD_PARTY_CREDIT_CARD', 'THIRD_PARTY_DEBIT_CARD'] as const;

/** The member's cards, one in sight with what belongs to it. */
function Cards() {
  const { navigateTo } = useZelkNavigation();
  const { fullName } = useUser();
  const window = useWindowDimensions();
  const { allCreditCards, loadingWallet, walletError, refetchZelkWallet } = useWallet();
  const { isRefreshing, refresh } = useRefresh(refetchZelkWallet);
  const { allWalletMultiplierListItems, loading } = useWalletMultipliers();
  const { isAuthenticated } = useAuth();
  const { linkStatusVariant } = useEquinoxMemberStatus(isAuthenticated);
  // Not asked before the member is signed in, and asked again when the app regains focus, so the
  // offer can change while the tab is open.
  const { currentData: attributes, isLoading: isOfferLoading } = useGetCardAccountAttributesQuery(undefined, {
    skip: !isAuthenticated,
    refetchOnFocus: true,
  });
  // The offer of a card stands above the cards and among them.
  const isWaiting = useBriefWait(isOfferLoading);
  const areRatesLoading = useBriefWait(loading);
  // Kept here, above the early return, so the chosen page outlasts the placeholder shown during a
  // refresh.
  const [page, setPage] = useState(0);
  const request = useWalletRequest();
  const added = useAddedCard();
  // Holds the request whose sheet was opened. It is compared by identity, so a new request object
  // counts as unanswered even if it asks for the same thing.
  const [answered, setAnswered] = useState<typeof request>();
  useEffect(() => void trackCarouselView(WalletTrackingEvents.VIEW_WALLET_CAROUSEL), []);
  // On wide windows the carousel stays at the compact width.
  const width = Math.min(window.width, LAYOUT.maxWidth.compact);

  // The placeholder has the size of a card: the width without both margins, divided by the card's
  // ratio. Hooks have to stay above this return, as React needs them in the same order on every
  // render.
  if (loadingWallet || isRefreshing || isWaiting) {
    return <Skeleton height={(width - 2 * MARGIN) / CARD_RATIO} borderRadius={16} />;
  }
  // A failed load gets its own slide only when there are no cards. If some are still known, they
  // are shown instead of the error.
  const items = carouselItems(allCreditCards, {
    hasFailed: walletError !== undefined && allCreditCards.length === 0,
    hasGymMembership: linkStatusVariant !== 'signup',
    isCardOffered: attributes?.wallet?.cardTreatment === CardTreatment.WALLET_UPSELL,
  });
  // The list can shrink while a later page is remembered: page 4 with 3 slides left gives index 2.
  // An empty list gives -1, which the optional access below turns into no active item.
  const activeIndex = Math.min(page, items.length - 1);

  const hasCards = items.some(isCard);
  const requestedPage = findSlide(items, request?.cardType);
  // A new card pushes on the slides behind it, and the member would find another one in place of theirs.
  const wantedPage = added ? items.findIndex(({ uuid }) => uuid === added.uuid) : requestedPage;
  // The sheet waits until the requested slide is the active one, so it doesn't open for another
  // card. Once it reports being opened, the request counts as answered and swiping back doesn't
  // open it again.
  const wantedSheet = request !== answered && requestedPage === activeIndex ? request?.sheet : undefined;

  // Acts for the error, upsell and add-card slides; a press on any other kind does nothing here.
  function press({ uuid }: CarouselItem) {
    if (uuid === CustomContentType.ERROR) void refresh();
    if (uuid === CustomContentType.UPSELL) navigateTo('CardSelectorScreen');
    if (uuid === CustomContentType.ADD_CARD) navigateTo('AddPaymentScreenV2', { scopes: CARD_SCOPES });
  }

  // Chooses what stands below a slide. The error slide has no details, since its press already
  // offers the retry. The parts for the other special slides load on demand, so they share one
  // fallback, and the add-card part reuses the slide's own press.
  function renderInfo(item: CarouselItem) {
    if (isCard(item)) return <CardInfo card={item} allMultipliers={allWalletMultiplierListItems} isLoading={loading} />;
    if (item.uuid === CustomContentType.ERROR) return null;
    return (
      <Suspense fallback={<LoadingCardPage />}>
        {item.uuid === CustomContentType.ADD_CARD && <AddCardContent onAddCard={() => press(item)} />}
        {item.uuid === CustomContentType.UPSELL && <UpsellBenefits />}
        {item.uuid === CustomContentType.ZELK_CASH && <ZelkCashCardContent />}
        {item.uuid === CustomContentType.EQUINOX && <EquinoxWalletContent />}
        {item.uuid === CustomContentType.ADD_HSA_FSA_CARD && <PharmacyWalletContent />}
      </Suspense>
    );
  }

  // The negative margin lets slides reach the screen's edges, and the padding inside each one puts
  // the card back in line with the page. Only the active slide can be pressed, so touching a
  // neighbour that peeks in doesn't trigger its action. The target carries the added card or the
  // request along with the page, which tells two wishes for the same page apart.
  return (
    <>
      <Box gap="between-md">
        <PaginatedCarousel
          data={items}
          width={width}
          style={{ marginHorizontal: -MARGIN }}
          onPageChange={setPage}
          target={wantedPage < 0 ? undefined : { page: wantedPage, request: added ?? request }}
          renderItem={({ item, index }) => (
            <Box style={{ paddingHorizontal: MARGIN }}>
              <CardSlide
                item={item}
                holder={fullName}
                onPress={index === activeIndex ? () => press(item) : undefined}
              />
            </Box>
          )}
        />
        {/* Members without a card mostly need these. Below the pager they would move whenever another slide loads. */}
        {!hasCards && <KnownCardsBlock />}
        <WalletCarouselProvider
          value={{ activeItemId: items[activeIndex]?.uuid, wantedSheet, onSheetOpened: () => setAnswered(request) }}
        >
          <CardInfoPager items={items} activeIndex={activeIndex} renderInfo={renderInfo} />
        </WalletCarouselProvider>
      </Box>
      {hasCards && <KnownCardsBelowCard isCardLoading={areRatesLoading} />}
    </>
  );
}

/** The wallet's page of cards. */
export default function CardsTab() {
  // This card leads to the same selector as the upsell slide in the carousel, but stands outside
  // it and so doesn't wait for the wallet to load.
  const { navigateTo } = useZelkNavigation();
  return (
    <HomeTabsScrollView tabId={TabIds.WALLET}>
      <UpsellCard onPress={() => navigateTo('CardSelectorScreen')} />
      <Cards />
    </HomeTabsScrollView>
  );
}
