import type { SwagProduct } from '@core/features/merch/types';
import { isNotFound } from '@core/services/errors/error-checks';
import { formatPoints } from '@core/services/format/amounts';
import { asCents, formatCents } from '@core/services/format/money';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Image } from '@kit/images/Image';
import { PaginatedCarousel } from '@kit/layout/PaginatedCarousel';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading, Label, Paragraph } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { useState } from 'react';
import { View } from 'react-native';
import { ArtistNoteCard } from '../parts/ArtistNoteCard';
import { CartButton } from '../parts/CartButton';
import { SpecRow } from '../parts/SpecRow';
import { getSwagPdpRailScrollPadding, SwagPdpActionBar } from '../parts/SwagPdpActionBar';
import { SwagPdpErrorState } from '../parts/SwagPdpErrorState';
import { SwagPdpSkeleton } from '../parts/skeletons';
import { useStoreWidth } from '../parts/use-store-width';
import { VariantPicker } from '../parts/VariantPicker';
import { useGetSwagProductQuery } from '../requests';
import { optimizeCollectionImageUrl } from '../rules';

export default function SwagProductDetailScreen({ route }: ScreenProps<'SwagProductDetail'>) {
  const goBack = useNavigationGoBack();
  // Whoever waits for a size gets an email when it is back.
  const query = useGetSwagProductQuery(route.params.identifier, { refetchOnFocus: true });
  const { currentData: product, isError, error, refetch } = query;
  if (product && product.variants.length > 0) {
    return <ProductPage key={product.id} product={product} firstVariantId={route.params.variantId} />;
  }
  if (!isError && !product) {
    return (
      <PageFrame action={<CartButton />}>
        <PageContent>
          <SwagPdpSkeleton />
        </PageContent>
      </PageFrame>
    );
  }
  const isGone = !isError || isNotFound(error);
  const message = isGone ? 'This product isn’t available anymore.' : 'We couldn’t load this product. Please try again.';
  return (
    <PageFrame>
      <SwagPdpErrorState message={message} onRetry={isGone ? undefined : refetch} onGoBack={goBack} />
    </PageFrame>
  );
}

function ProductPage({ product, firstVariantId }: { product: SwagProduct; firstVariantId?: string }) {
  const theme = useZelkTheme();
  const { title, description, variants, specs, artistNote } = product;
  const [variantId, setVariantId] = useState(firstVariantId ?? variants.find(({ isSoldOut }) => !isSoldOut)?.id);
  const variant = variants.find(({ id }) => id === variantId) ?? variants[0];
  if (!variant) return null;
  const { priceCents, pricePoints } = variant;
  return (
    <PageFrame action={<CartButton />} footer={<SwagPdpActionBar product={product} variant={variant} />}>
      <PageContent>
        <ProductGallery product={product} variantId={variant.id} />
        <Box gap="between-xs">
          <ScreenTitleContext value={true}>
            <Heading.Xl>{title}</Heading.Xl>
          </ScreenTitleContext>
          <Box flexDirection="row" flexWrap="wrap" alignItems="baseline" gap="between-sm">
            {priceCents !== undefined && (
              <Label.Lg tabular aria-live="polite">
                {formatCents(asCents(priceCents))}
              </Label.Lg>
            )}
            {pricePoints !== undefined && (
              <Label.Md color="visual/accent/accent-primary" tabular>
                {priceCents !== undefined && 'or '}
                {formatPoints(pricePoints)} pts
              </Label.Md>
            )}
          </Box>
        </Box>
        <VariantPicker product={product} variant={variant} onChange={({ id }) => setVariantId(id)} />
        {variant.limitPerMember !== undefined && (
          <Secondary.Sm>Limit of {variant.limitPerMember} per member</Secondary.Sm>
        )}
        <Paragraph.Md>{description}</Paragraph.Md>
        {specs.length > 0 && (
          <Box gap="between-lg">
            {specs.map((spec) => (
              <SpecRow key={spec.label} spec={spec} />
            ))}
          </Box>
        )}
        {artistNote && <ArtistNoteCard note={artistNote} />}
        <View style={{ height: getSwagPdpRailScrollPadding(theme) }} />
      </PageContent>
    </PageFrame>
  );
}

/** Each picture once, though several sizes share it. It turns to the chosen variant. */
function ProductGallery({ product: { title, media }, variantId }: { product: SwagProduct; variantId: string }) {
  const width = useStoreWidth() - 2 * LAYOUT.body['margin-standard'];
  const { radius } = useZelkTheme().newTheme;
  const urls = [...new Set(media.map(({ url }) => url))];
  const chosen = media.find((picture) => picture.variantId === variantId)?.url;
  if (urls.length === 0) return null;
  return (
    <PaginatedCarousel
      data={urls}
      width={width}
      target={chosen ? { page: urls.indexOf(chosen), request: chosen } : undefined}
      renderItem={({ item, index }) => (
        <Image
          source={optimizeCollectionImageUrl(item)}
          width={width}
          height={width}
          skeletonBorderRadius={radius['radius-2xl']}
          accessibilityLabel={`${title}, picture ${index + 1}`}
        />
      )}
    />
  );
}
