// What takes the place of a screen's content, inside the page's margins.

import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LoadingRows } from '@kit/screen/loading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import type { ComponentProps } from 'react';

export const PageLoading = () => (
  <Box px="padding-4xl">
    <LoadingRows />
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
