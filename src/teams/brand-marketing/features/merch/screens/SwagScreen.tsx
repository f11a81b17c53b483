import { CreditsCard } from '@app/shared/loyalty/CreditsCard';
import { useAuthEnforcer } from '@core/features/auth/selectors';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { useLoyaltyCredits } from '@core/features/loyalty-credits/use-loyalty-credits';
import type { SwagHome } from '@core/features/merch/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ChipFilter } from '@kit/controls/chips/ChipFilter';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CartButton } from '../parts/CartButton';
import { CollectionGrid } from '../parts/CollectionGrid';
import { CollectionHomeDivider, HeroCarousel } from '../parts/HeroCarousel';
import { OrderHistoryCta } from '../parts/OrderHistoryCta';
import { OrderNotice } from '../parts/OrderNotice';
import {
  CollectionHomeChipsSkeleton,
  CollectionHomeGridSkeleton,
  CollectionHomeHeroSkeleton,
} from '../parts/skeletons';
import { useGetSwagHomeQuery } from '../requests';

export default function SwagScreen() {
  const query = useGetSwagHomeQuery();
  const { isAuthenticated } = useAuthEnforcer();
  const credits = useLoyaltyCredits({ isAuthenticated, category: CreditCategory.Collection });
  // Their card would push another product under the finger.
  const isWaiting = useBriefWait(credits.isLoading);
  return (
    <Page title="Zelk Collection" action={<CartButton />} onRefresh={query.refetch}>
      <OrderNotice />
      {!isWaiting && <CreditsCard category={CreditCategory.Collection} />}
      <QueryView query={query} errorTitle="We couldn’t load the store" loading={<HomeLoading />}>
        {(home) => (isWaiting ? <HomeLoading /> : <Home {...home} />)}
      </QueryView>
    </Page>
  );
}

const HomeLoading = () => (
  <LoadingState>
    <View style={[styles.bleed, styles.column]}>
      <CollectionHomeChipsSkeleton />
      <CollectionHomeHeroSkeleton />
      <CollectionHomeGridSkeleton />
    </View>
  </LoadingState>
);

function Home({ featured, collections, products }: SwagHome) {
  const { navigateTo } = useZelkNavigation();
  const [activeIndex, setActiveIndex] = useState(0);
  return (
    <View style={[styles.bleed, styles.column]}>
      <HorizontalScroller role="group" aria-label="Collections" contentContainerStyle={styles.chips}>
        {collections.map(({ id, slug, title }) => (
          <ChipFilter
            key={id}
            content={title}
            onPress={() => navigateTo('SwagCapsule', { identifier: slug, featuredTitle: title })}
          />
        ))}
      </HorizontalScroller>
      <View>
        <HeroCarousel items={featured} onActiveIndexChange={setActiveIndex} />
        <CollectionHomeDivider activeIndex={activeIndex} itemIds={featured.map((_, index) => String(index))} />
      </View>
      <Box px="padding-5xl">
        <Heading.Md>Shop everything</Heading.Md>
      </Box>
      <CollectionGrid items={products} />
      <Box px="padding-4xl" pt="padding-md">
        <OrderHistoryCta />
      </Box>
    </View>
  );
}

const styles = StyleSheet.create({
  /** The carousel and the grid have margins of their own. */
  bleed: { marginHorizontal: -LAYOUT.body['margin-standard'] },
  column: { gap: 24 },
  chips: { gap: 8, paddingHorizontal: LAYOUT.body['margin-standard'], paddingVertical: 4 },
});
