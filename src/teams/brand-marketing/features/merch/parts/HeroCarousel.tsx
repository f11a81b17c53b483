import type { SwagFeaturedItem } from '@core/features/merch/types';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Image } from '@kit/images/Image';
import { Divider } from '@kit/layout/Divider';
import { PaginatedCarousel, PaginationPosition } from '@kit/layout/PaginatedCarousel';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ZelkTheme } from '@kit/theme/theme-object';
import { StyleSheet, View } from 'react-native';
import { getFeaturedTarget, optimizeCollectionImageUrl } from '../rules';
import { useOpenFeatured } from '../use-open-featured';
import { useStoreWidth } from './use-store-width';

export const HERO_CARD_ASPECT_RATIO = 1.5;
const TITLE_LINE_COUNT = 2;
export const DESCRIPTION_LINE_COUNT = 3;

export const getHeroCardHorizontalPadding = ({ newTheme }: ZelkTheme) => newTheme.space.padding['padding-5xl'];
export const getHeroIndicatorDotSize = ({ newTheme }: ZelkTheme) => newTheme.space.between['between-xs'];
export const getHeroCarouselIndicatorAreaHeight = ({ newTheme }: ZelkTheme) => newTheme.space.padding['padding-xs'];

export const getHeroCarouselTextBlockHeight = ({ newTheme: { dimensions, space } }: ZelkTheme) =>
  TITLE_LINE_COUNT * dimensions['content-sm'] +
  space.between['between-md'] +
  DESCRIPTION_LINE_COUNT * dimensions['content-xs'];

export const getHeroCarouselContentBlockHeight = (theme: ZelkTheme) =>
  getHeroCarouselTextBlockHeight(theme) +
  theme.newTheme.space.between['between-xl'] +
  theme.newTheme.dimensions['content-2xl'];

function getImageSize(theme: ZelkTheme, width: number) {
  const imageWidth = width - 2 * getHeroCardHorizontalPadding(theme);
  return { width: imageWidth, height: Math.round(imageWidth / HERO_CARD_ASPECT_RATIO) };
}

export const getHeroCarouselHeight = (theme: ZelkTheme, width: number) =>
  getImageSize(theme, width).height +
  theme.newTheme.space.between['between-2xl'] +
  getHeroCarouselContentBlockHeight(theme);

export function HeroCarouselItem({ item, width }: { item: SwagFeaturedItem; width: number }) {
  const theme = useZelkTheme();
  const { space, dimensions, radius } = theme.newTheme;
  const openFeatured = useOpenFeatured();
  const { title, subtitle, heroImageUrl } = item;
  const hasTarget = getFeaturedTarget(item) !== undefined;
  return (
    <PressTarget
      onPress={hasTarget ? () => openFeatured(item) : undefined}
      style={{
        width,
        minHeight: getHeroCarouselHeight(theme, width),
        paddingHorizontal: getHeroCardHorizontalPadding(theme),
        gap: space.between['between-2xl'],
      }}
    >
      <Image
        source={heroImageUrl ? optimizeCollectionImageUrl(heroImageUrl) : undefined}
        {...getImageSize(theme, width)}
        skeletonBorderRadius={radius['radius-2xl']}
      />
      <Box gap="between-xl">
        <View style={{ minHeight: getHeroCarouselTextBlockHeight(theme), gap: space.between['between-2xs'] }}>
          <Strong.Sm numberOfLines={TITLE_LINE_COUNT}>{title}</Strong.Sm>
          <Secondary.Sm numberOfLines={DESCRIPTION_LINE_COUNT}>{subtitle}</Secondary.Sm>
        </View>
        <View style={[styles.action, { minHeight: dimensions['content-2xl'] }]}>
          {hasTarget && <Button content="Shop now" size="small" isInteractive={false} />}
        </View>
      </Box>
    </PressTarget>
  );
}

interface HeroCarouselProps {
  items: SwagFeaturedItem[];
  onActiveIndexChange: (index: number) => void;
}

export function HeroCarousel({ items, onActiveIndexChange }: HeroCarouselProps) {
  const width = useStoreWidth();
  if (items.length === 0) return null;
  return (
    <PaginatedCarousel
      data={items}
      width={width}
      loops={items.length > 1}
      paginationPosition={PaginationPosition.NONE}
      onPageChange={onActiveIndexChange}
      renderItem={({ item }) => <HeroCarouselItem item={item} width={width} />}
    />
  );
}

/** The carousel's page dots, and the line between it and the grid. */
export function CollectionHomeDivider({ activeIndex, itemIds }: { activeIndex: number; itemIds: string[] }) {
  const theme = useZelkTheme();
  const size = getHeroIndicatorDotSize(theme);
  return (
    <Box px="padding-4xl" gap="between-2xl">
      {itemIds.length > 1 && (
        <Box
          flexDirection="row"
          justifyContent="center"
          gap="between-xs"
          accessible
          role="img"
          aria-label={`Page ${activeIndex + 1} of ${itemIds.length}`}
          style={{ minHeight: getHeroCarouselIndicatorAreaHeight(theme) }}
        >
          {itemIds.map((id, index) => (
            <Box
              key={id}
              bg="element/foreground/content/on-surface"
              radius="radius-max"
              style={{ width: size, height: size, opacity: index === activeIndex ? 1 : 0.3 }}
            />
          ))}
        </Box>
      )}
      <Divider />
    </Box>
  );
}

const styles = StyleSheet.create({ action: { alignItems: 'flex-start', justifyContent: 'center' } });
