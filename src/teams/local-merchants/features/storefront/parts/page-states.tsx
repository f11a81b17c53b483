// What takes the place of a screen's content, inside the page's margins.

import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingRows, LoadingState } from '@kit/screen/loading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import type { ComponentProps } from 'react';
import { StorefrontSectionDrillInLoading } from './ProductTile';

export const PageLoading = () => (
  <Box px="padding-4xl">
    <LoadingRows />
  </Box>
);

export const ProductGridLoading = () => (
  <Box px="padding-4xl">
    <StorefrontSectionDrillInLoading />
  </Box>
);

/** The shape of a product: its picture over its name and price. */
export const ProductPageLoading = () => (
  <Box px="padding-4xl">
    <LoadingState>
      <Skeleton height={260} borderRadius={20} />
      <Skeleton height={28} width="70%" />
      <Skeleton height={18} width="35%" />
    </LoadingState>
  </Box>
);

export const PageError = (props: ComponentProps<typeof ErrorState>) => (
  <Box px="padding-4xl">
    <ErrorState {...props} />
  </Box>
);

/** What an old or a malformed link leads to. */
export function PageGone({ title = 'The store doesn’t have this anymore' }: { title?: string }) {
  const { navigateTo } = useZelkNavigation();
  return (
    <Box px="padding-4xl">
      <EmptyState
        icon="shopping-bag-regular"
        title={title}
        action={{ label: 'Go to the store', onPress: () => navigateTo('StorefrontHome') }}
      />
    </Box>
  );
}
