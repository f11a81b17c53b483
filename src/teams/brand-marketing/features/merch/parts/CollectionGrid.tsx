import type { SwagGridProduct } from '@core/features/merch/types';
import { formatPoints } from '@core/services/format/amounts';
import { asCents, formatCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Image } from '@kit/images/Image';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { optimizeCollectionImageUrl } from '../rules';

export function CollectionGridItem({ item }: { item: SwagGridProduct }) {
  const { navigateTo } = useZelkNavigation();
  const { radius } = useZelkTheme().newTheme;
  const { slug, title, imageUrl, priceCents, pricePoints, hasSeveralPrices, isSoldOut } = item;
  const from = hasSeveralPrices ? 'From ' : '';
  const price = priceCents === undefined ? '' : from + formatCents(asCents(priceCents));
  const points = pricePoints === undefined ? '' : `${from}${formatPoints(pricePoints)} pts`;
  return (
    <PressTarget
      onPress={() => navigateTo('SwagProductDetail', { identifier: slug })}
      style={[styles.item, { minWidth: useWordsWidth() }]}
    >
      <View>
        <Image
          source={imageUrl && optimizeCollectionImageUrl(imageUrl)}
          behavior="fill-horizontal"
          variant="1:1"
          skeletonBorderRadius={radius['radius-2xl']}
        />
        {isSoldOut && <Badge content="Sold out" color="secondary" size="small" style={styles.badge} />}
      </View>
      <View style={styles.texts}>
        <Strong.Xxs>{title}</Strong.Xxs>
        <Secondary.Sm tabular>{price}</Secondary.Sm>
        {points !== '' && (
          <Label.Sm color="visual/accent/accent-primary" tabular>
            {points}
          </Label.Sm>
        )}
      </View>
    </PressTarget>
  );
}

const toRows = <Item,>(items: Item[]) =>
  Array.from({ length: Math.ceil(items.length / 2) }, (_, row) => items.slice(row * 2, row * 2 + 2));

/** Two columns of products. */
export function CollectionGrid({ items }: { items: SwagGridProduct[] }) {
  const minWidth = useWordsWidth();
  if (items.length === 0) return null;
  return (
    <Box px="padding-5xl" gap="between-3xl">
      {toRows(items).map((row) => (
        <Box key={row[0]?.id} flexDirection="row" flexWrap="wrap" gap="between-xl">
          {row.map((item) => (
            <CollectionGridItem key={item.id} item={item} />
          ))}
          {row.length === 1 && <View style={[styles.item, { minWidth }]} />}
        </Box>
      ))}
    </Box>
  );
}

const styles = StyleSheet.create({
  item: { flex: 1, gap: 10 },
  texts: { gap: 2 },
  badge: { position: 'absolute', top: 10, left: 10 },
});
