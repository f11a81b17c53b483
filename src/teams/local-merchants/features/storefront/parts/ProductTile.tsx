import type { PartnerProduct } from '@core/features/storefront/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Image } from '@kit/images/Image';
import { Secondary, Strong } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { toCartItem } from '../cart';
import { formatStorefrontPrice, getPairedProducts } from '../rules';
import { storefrontStrings } from '../texts';
import { QuantitySelector } from './QuantitySelector';

interface Props {
  product: PartnerProduct;
  /** Without it, the tile fills its column. */
  width?: number;
  onPress?: (product: PartnerProduct) => void;
}

export function ProductTile({ product, width, onPress }: Props) {
  const { navigateTo } = useZelkNavigation();
  const { radius } = useZelkTheme().newTheme;
  const minWidth = useWordsWidth();
  const { zelkProductId, name, imageUrl, price, unitSize, available } = product;
  const open = () => (onPress ? onPress(product) : navigateTo('StorefrontProduct', { zelkProductId }));
  return (
    <View style={width ? { width } : [styles.fill, { minWidth }]}>
      <PressTarget onPress={open} style={styles.tile}>
        <View style={!available && styles.soldOut}>
          <Image
            source={imageUrl}
            behavior="fill-horizontal"
            variant="1:1"
            skeletonBorderRadius={radius['radius-lg']}
          />
        </View>
        {!available && (
          <Badge content={storefrontStrings.SOLD_OUT} color="secondary" size="small" style={styles.badge} />
        )}
        <View style={styles.texts}>
          <Strong.Xxs tabular>{formatStorefrontPrice(price)}</Strong.Xxs>
          {/* Longer words than "Strawberries" are rare, and it has to fit half a phone. */}
          <Body.Sm numberOfLines={2} maxFontSizeMultiplier={1.8}>
            {name}
          </Body.Sm>
          <Secondary.Xs numberOfLines={1}>{unitSize}</Secondary.Xs>
        </View>
      </PressTarget>
      {available && (
        // Beside the tile's own press area, not inside it: a control may not hold another.
        <View style={styles.corner} pointerEvents="box-none">
          <QuantitySelector item={toCartItem(product)} variant="grid" />
        </View>
      )}
    </View>
  );
}

/** A row of a two-column grid. In large text, one product stands below the other. */
export function ProductRow({ products }: { products: PartnerProduct[] }) {
  const minWidth = useWordsWidth();
  return (
    <View style={styles.row}>
      {products.map((product) => (
        <ProductTile key={product.zelkProductId} product={product} />
      ))}
      {products.length === 1 && <View style={[styles.fill, { minWidth }]} />}
    </View>
  );
}

export const toProductRows = (products: readonly PartnerProduct[]) =>
  getPairedProducts(products.map((product) => ({ ...product, productId: product.zelkProductId })));

/** Steady blocks: a shimmer in every tile of a grid would be too much. */
export function ProductItemShimmer() {
  const block = useZelkTheme().newTheme.color['element/background/container-highest'];
  const look = { colors: [block, block], enableTranslate: false };
  return (
    <View style={styles.placeholder}>
      <Skeleton {...look} height={135} />
      <Skeleton {...look} height={16} width="90%" borderRadius={4} />
      <Skeleton {...look} height={16} width="65%" borderRadius={4} />
      <Skeleton {...look} height={14} width="50%" borderRadius={4} />
    </View>
  );
}

export const SkeletonProductItem = () => (
  <View style={styles.fill}>
    <Skeleton height={150} borderRadius={12} />
    <Skeleton height={16} width="85%" style={styles.nameLine} />
    <Skeleton height={14} width="40%" borderRadius={7} style={styles.priceLine} />
  </View>
);

const PLACEHOLDERS = ['0', '1', '2', '3', '4', '5'];

/** A grid of products that is on its way. */
export const StorefrontSectionDrillInLoading = () => (
  <View accessible role="progressbar" aria-label="Loading" style={styles.grid}>
    {PLACEHOLDERS.map((id) => (
      <View key={id} style={styles.half}>
        <SkeletonProductItem />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  tile: { gap: 8, borderRadius: 16 },
  soldOut: { opacity: 0.45 },
  badge: { position: 'absolute', top: 8, left: 8 },
  texts: { gap: 1 },
  /** As tall as the square picture. */
  corner: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    aspectRatio: 1,
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    padding: 8,
  },
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12, rowGap: 20, paddingBottom: 20 },
  placeholder: { width: 144, gap: 6 },
  nameLine: { marginTop: 8 },
  priceLine: { marginTop: 4 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 20, paddingVertical: 12 },
  half: { width: '47%' },
});
