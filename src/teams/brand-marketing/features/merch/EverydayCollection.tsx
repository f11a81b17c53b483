import { CarouselLabel } from '@app/shared/offers/CarouselLabel';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { StyleSheet, View } from 'react-native';
import { CollectionGridItem } from './parts/CollectionGrid';
import { useGetSwagHomeQuery } from './requests';

const SHOWN_PRODUCTS = 6;

/** The store's first products, for a page outside the store. Guests see them, too. */
export function EverydayCollection() {
  const { navigateTo } = useZelkNavigation();
  const { data } = useGetSwagHomeQuery();
  if (!data?.products.length) return null;
  return (
    <Box gap="between-md">
      <CarouselLabel label="Zelk Collection" onViewAll={() => navigateTo('Swag')} />
      <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.row}>
        {data.products.slice(0, SHOWN_PRODUCTS).map((item) => (
          <View key={item.id} style={styles.tile}>
            <CollectionGridItem item={item} />
          </View>
        ))}
      </HorizontalScroller>
    </Box>
  );
}

const SIDE = LAYOUT.body['margin-standard'];

const styles = StyleSheet.create({
  /** Out to the screen's edges, where the next product shows. */
  bleed: { marginHorizontal: -SIDE },
  row: { gap: 16, paddingHorizontal: SIDE, paddingVertical: 4 },
  tile: { width: 164, flexDirection: 'row' },
});
