import { CarouselLabel } from '@app/shared/offers/CarouselLabel';
import { toCurrency } from '@core/services/format/shared-formatters';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { LoadingState } from '@kit/screen/loading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { GiftCardSectionRecord } from '../content';
import { toWholeDollars } from '../rules';
import type { GiftCardBrandItem } from '../types';
import { toContentBrandItem } from '../use-gift-card-content';
import { GiftCardImage, shadowStyles } from './frames';

const TILE = { width: 164, height: 106.6 };

/** Nothing for a brand whose amounts the content team left out. */
export function formatRange({ minAmount, maxAmount, isSoldOut }: Partial<GiftCardBrandItem>) {
  if (isSoldOut) return 'Sold out';
  if (!minAmount || !maxAmount) return '';
  const [lowest, highest] = toWholeDollars(minAmount, maxAmount).map((amount) => toCurrency(amount, { round: true }));
  return lowest === highest ? lowest : `${lowest} to ${highest}`;
}

interface TileProps {
  brand: GiftCardBrandItem;
  onPress: (brand: GiftCardBrandItem) => void;
}

interface TileFrameProps extends TileProps {
  width: number;
  children: ReactNode;
}

const TileFrame = ({ brand, width, onPress, children }: TileFrameProps) => (
  <PressTarget role="button" onPress={() => onPress(brand)} style={[styles.tile, { width }]}>
    <View style={brand.isSoldOut && styles.soldOut}>{children}</View>
    <View>
      <Strong.Xxs>{brand.name}</Strong.Xxs>
      <Secondary.Xs>{formatRange(brand)}</Secondary.Xs>
    </View>
  </PressTarget>
);

function GiftCardBrandTile({ brand, onPress }: TileProps) {
  const width = useCardWidth(TILE.width);
  return (
    <TileFrame brand={brand} width={width} onPress={onPress}>
      <GiftCardImage url={brand.imageUrl} width={width} height={(width * TILE.height) / TILE.width} />
    </TileFrame>
  );
}

const GRID_IMAGE_RATIO = 1.034375;

/** Nearly square, so the whole face lies on a ground of its own instead of losing its sides. */
export const GiftCardGridTile = ({ brand, width, onPress }: TileProps & { width: number }) => (
  <TileFrame brand={brand} width={width} onPress={onPress}>
    <Box
      bg="element/background/container"
      radius="radius-lg"
      style={[styles.ground, { height: width / GRID_IMAGE_RATIO }]}
    >
      <View style={[shadowStyles.soft, styles.face]}>
        <GiftCardImage url={brand.imageUrl} width={width * 0.84} height={width * 0.53} borderRadius={10} />
      </View>
    </Box>
  </TileFrame>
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
    <Box bg="element/background/container" py="padding-5xl" gap="between-lg" style={styles.banner}>
      <Box gap="between-sm" alignItems="flex-start">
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
  ground: { alignItems: 'center', justifyContent: 'center' },
  face: { borderRadius: 10 },
  /** Out to the screen's edges, where the next tile shows. */
  bleed: { marginHorizontal: -SIDE },
  row: { gap: 16, paddingHorizontal: SIDE, paddingVertical: 4 },
  banner: { marginHorizontal: -SIDE, paddingHorizontal: SIDE },
  loading: { height: 264, gap: 16, overflow: 'hidden' },
  columns: { flexDirection: 'row', gap: 20 },
});
