import { useGetMerchantEntityQuery } from '@core/features/merchants/requests';
import type { MerchantArgs } from '@core/features/merchants/types';
import { useIsMarketplacePdpRedesign } from '@core/features/merchants/use-pdp-redesign';
import { getMerchantCoverImageUrl } from '@core/features/placements/merchant';
import type { PlxOffer } from '@core/features/placements/types';
import { isNotFound } from '@core/services/errors/error-checks';
import { pageColumn } from '@kit/screen/page-layout';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { FitnessPdp } from './fitness/FitnessPdp';
import { shouldRenderFitnessPdp } from './fitness/rules';
import { MerchantPdpSkeleton } from './parts/MerchantPdpSkeleton';
import { hasHero, PdpContent } from './parts/PdpContent';
import { getPageConfigKey, getThemeContextFromCategory, type PdpVariant } from './rules';

export interface MerchantPageArgs extends MerchantArgs {
  /** The offer that led here. */
  offer?: PlxOffer;
  variant?: PdpVariant;
}

/** Loads a merchant and gives the page in its current state. The host scrolls it and adds the way out. */
export function useMerchantPage({ merchantId, useCatalogId, offer, variant }: MerchantPageArgs, onExplore: () => void) {
  const query = useGetMerchantEntityQuery({ merchantId, useCatalogId }, { skip: !merchantId });
  const isRedesign = useIsMarketplacePdpRedesign();
  const merchant = query.currentData;

  if (merchant) {
    const isStudioPage = shouldRenderFitnessPdp(isRedesign, getPageConfigKey(merchant), merchant);
    const content = (
      <ThemeProvider
        key={merchant.id}
        colorOptions={{ context: getThemeContextFromCategory(merchant.entityData.category) }}
      >
        {isStudioPage ? (
          <FitnessPdp merchant={merchant} />
        ) : (
          <PdpContent merchant={merchant} offer={offer} variant={variant} />
        )}
      </ThemeProvider>
    );
    return { content, title: merchant.entityData.name, hasHeroImage: !isStudioPage && hasHero({ merchant }) };
  }

  if (merchantId && !query.isError) {
    const hasHeroImage = !offer || Boolean(getMerchantCoverImageUrl(offer));
    return { content: <MerchantPdpSkeleton hasHeroImage={hasHeroImage} variant={variant} />, hasHeroImage };
  }

  const content = (
    <Box flex={1} justifyContent="center" py="padding-10xl" mt="between-4xl" style={pageColumn}>
      {!merchantId || isNotFound(query.error) ? (
        <EmptyState
          icon="storefront-regular"
          title="We couldn’t find this place"
          text="It may have closed or left Zelk. There’s plenty more nearby."
          action={{ label: 'Explore nearby', onPress: onExplore }}
        />
      ) : (
        <ErrorState
          title="We couldn’t load this place"
          text="Check your connection and try again."
          onRetry={query.refetch}
          error={query.error}
          isRetrying={query.isFetching}
        />
      )}
    </Box>
  );
  return { content, hasHeroImage: false };
}
