import { toCurrency } from '@core/services/format/shared-formatters';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LoadingState } from '@kit/screen/loading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { GiftCardSectionRecord } from '../content';
import type { GiftCardBrandItem } from '../types';
import { toContentBrandItem } from '../use-gift-card-content';
import { CarouselLabel, GiftCardImage } from './frames';

const TILE = { width: 164, height: 106.6 };

export const formatRange = ({ minAmount, maxAmount, isSoldOut }: GiftCardBrandItem) =>
  isSoldOut ? 'Sold out' : `${toCurrency(minAmount, { round: true })} to ${toCurrency(maxAmount, { round: true })}`;

interface TileProps {
  brand: GiftCardBrandItem;
  width?: number;
  height?: number;
  onPress: (brand: GiftCardBrandItem) => void;
}

export const GiftCardBrandTile = ({ brand, width = TILE.width, height = TILE.height, onPress }: TileProps) => (
  <PressTarget role="button" onPress={() => onPress(brand)} style={[styles.tile, { width }]}>
    <View style={brand.isSoldOut && styles.soldOut}>
      <GiftCardImage url={brand.imageUrl} width={width} height={height} />
    </View>
    <View>
      <Strong.Xxs numberOfLines={1}>{brand.name}</Strong.Xxs>
      <Secondary.Xs>{formatRange(brand)}</Secondary.Xs>
    </View>
  </PressTarget>
);

export const BrandCarousel = ({ brands, onPress }: { brands: GiftCardBrandItem[]; onPress: TileProps['onPress'] }) => (
  <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.row}>
    {brands.map((brand) => (
      <GiftCardBrandTile key={brand.id} brand={brand} onPress={onPress} />
    ))}
  </HorizontalScroller>
);

interface SectionProps {
  section: GiftCardSectionRecord;
  onPress: TileProps['onPress'];
  /** Opens the whole category. */
  onViewAll: (categoryId: string) => void;
}

function GiftCardSection({ section, onPress, onViewAll }: SectionProps) {
  const { sectionType, name, category, brands, bannerTitle, bannerBadgeLabel, bannerBadgeIcon } = section;
  const carousel = <BrandCarousel brands={brands.map(toContentBrandItem)} onPress={onPress} />;
  if (sectionType !== 'BANNER') {
    return (
      <Box gap="between-md">
        <CarouselLabel
          label={name}
          skipViewAllButton={!category}
          onViewAll={() => category && onViewAll(category.identifier)}
        />
        {carousel}
      </Box>
    );
  }
  return (
    <Box bg="element/background/container" radius="radius-xl" py="padding-4xl" gap="between-md" style={styles.banner}>
      <Box px="padding-4xl" gap="between-sm" alignItems="flex-start">
        {bannerBadgeLabel && (
          <Badge
            content={bannerBadgeLabel}
            leftIcon={bannerBadgeIcon?.name ?? undefined}
            color="secondary"
            shape="rounded"
            size="small"
          />
        )}
        <Strong.Md>{bannerTitle}</Strong.Md>
      </Box>
      {carousel}
    </Box>
  );
}

interface SectionsProps extends Pick<SectionProps, 'onPress' | 'onViewAll'> {
  sections: GiftCardSectionRecord[];
  isLoading: boolean;
}

export function GiftCardSections({ sections, isLoading, ...actions }: SectionsProps) {
  if (isLoading) return <LoadingGiftCardSections />;
  return sections.map((section) => <GiftCardSection key={section.id} section={section} {...actions} />);
}

const COLUMNS = [0, 1, 2, 3];

export function LoadingGiftCardSections() {
  const { width } = useWindowDimensions();
  return (
    <LoadingState>
      <View style={[styles.loading, { maxWidth: width }]}>
        <Skeleton width={160} height={20} />
        <View style={styles.columns}>
          {COLUMNS.map((column) => (
            <View key={column} style={styles.tile}>
              <Skeleton {...TILE} borderRadius={12} />
              <Skeleton width={96} height={12} />
            </View>
          ))}
        </View>
      </View>
    </LoadingState>
  );
}

const SIDE = 20;

const styles = StyleSheet.create({
  tile: { gap: 8, borderRadius: 12 },
  soldOut: { opacity: 0.45 },
  /** Out to the screen's edges, where the next tile shows. */
  bleed: { marginHorizontal: -SIDE },
  row: { gap: 16, paddingHorizontal: SIDE, paddingVertical: 4 },
  banner: { marginHorizontal: -SIDE / 2, paddingHorizontal: SIDE / 2, overflow: 'hidden' },
  loading: { height: 264, gap: 16, overflow: 'hidden' },
  columns: { flexDirection: 'row', gap: 20 },
});
