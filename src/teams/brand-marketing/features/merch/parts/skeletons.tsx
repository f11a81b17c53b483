import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ContentToken } from '@kit/tokens/sizes';
import { getHeroCarouselHeight } from './HeroCarousel';
import { useStoreWidth } from './use-store-width';

const CHIPS: { id: string; width: ContentToken }[] = [
  { id: 'chip-vellora', width: 'content-6xl' },
  { id: 'chip-essentials', width: 'content-6xl' },
  { id: 'chip-merch', width: 'content-5xl' },
  { id: 'chip-art', width: 'content-4xl' },
];

export function CollectionHomeChipsSkeleton() {
  const { dimensions, radius } = useZelkTheme().newTheme;
  return (
    <Box flexDirection="row" gap="between-sm" px="padding-4xl">
      {CHIPS.map(({ id, width }) => (
        <Skeleton
          key={id}
          width={dimensions[width]}
          height={dimensions['content-md']}
          borderRadius={radius['radius-max']}
        />
      ))}
    </Box>
  );
}

export function CollectionHomeHeroSkeleton() {
  const theme = useZelkTheme();
  return (
    <Box px="padding-5xl">
      <Skeleton
        height={getHeroCarouselHeight(theme, useStoreWidth())}
        borderRadius={theme.newTheme.radius['radius-2xl']}
      />
    </Box>
  );
}

export function CollectionHomeGridSkeleton() {
  const { space, radius } = useZelkTheme().newTheme;
  const side = (useStoreWidth() - 2 * space.padding['padding-5xl'] - space.between['between-xl']) / 2;
  return (
    <Box px="padding-5xl" gap="between-3xl">
      {['first', 'second'].map((row) => (
        <Box key={row} flexDirection="row" gap="between-xl">
          <Skeleton width={side} height={side} borderRadius={radius['radius-2xl']} />
          <Skeleton width={side} height={side} borderRadius={radius['radius-2xl']} />
        </Box>
      ))}
    </Box>
  );
}

export function SwagPdpSkeleton() {
  const { space, radius } = useZelkTheme().newTheme;
  const side = useStoreWidth() - 2 * space.padding['padding-4xl'];
  return (
    <LoadingState>
      <Box gap="between-lg">
        <Skeleton height={side} borderRadius={radius['radius-2xl']} />
        <Skeleton width="60%" height={28} />
        <Skeleton width="40%" height={20} />
        <Box flexDirection="row" gap="between-md">
          {['first', 'second', 'third'].map((swatch) => (
            <Skeleton key={swatch} width={40} height={40} borderRadius={radius['radius-max']} />
          ))}
        </Box>
        <Skeleton height={72} />
      </Box>
    </LoadingState>
  );
}
