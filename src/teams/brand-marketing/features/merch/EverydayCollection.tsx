import { CarouselLabel } from '@app/shared/offers/CarouselLabel';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { StyleSheet, View } from 'react-native';
import { CollectionGridItem } from './parts/CollectionGrid';
import { useGetSwagHomeQuery } from './requests';

const SHOWN_PRODUCTS = 6;
const TILE_WIDTH = 164;

/** The store's first products, for a page outside the store. Guests see them, too. */
export function EverydayCollection() {
  const { navigateTo } = useZelkNavigation();
  const { data } = useGetSwagHomeQuery();
  const width = useCardWidth(TILE_WIDTH);
  if (!data?.products.length) return null;
  return (
    <Box gap="between-md">
      <CarouselLabel label="Zelk Collection" onViewAll={() => navigateTo('Swag')} />
      <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.row}>
        {data.products.slice(0, SHOWN_PRODUCTS).map((item) => (
          <View key={item.id} style={[styles.tile, { width }]}>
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
  tile: { flexDirection: 'row' },
});
