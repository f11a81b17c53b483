import { withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { FallbackScreen } from '@app/teams/platform/features/error-boundaries/FallbackScreen';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import type { PartnerProduct, StorefrontBundle } from '@core/features/storefront/types';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { isNotFound } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Image } from '@kit/images/Image';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRowGroup } from '@kit/screen/loading';
import { usePageEndPadding } from '@kit/screen/Page';
import { pageColumn } from '@kit/screen/page-layout';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { useEffect, useState } from 'react';
import { ScrollView } from 'react-native';
import { useSelector } from 'react-redux';
import { useAddBundleToCart } from '../add-bundle';
import { selectCartItems } from '../cart';
import { useGoPuffBundleById } from '../catalog';
import { BRAND, ClickEventName, ComponentName, FsEvent, StorefrontTrackingEvents } from '../events';
import { ClearingCartWarningSheet } from '../parts/ClearingCartWarningSheet';
import { PageError, PageGone } from '../parts/page-states';
import { StorefrontHeader, StorefrontPage } from '../parts/StorefrontPage';
import { calculateBundleInfo, calculateStockedBundle, formatStorefrontPrice, isInStock, subtotalOf } from '../rules';
import { useStorefrontDeliveryState } from '../state';
import { StorefrontErrorMessages, storefrontStrings } from '../texts';
import { useStoreCart } from '../use-store-cart';

const log = FsEvent.for('storefront', ComponentName.FeaturedBundle);

const StorefrontBundlesShimmer = () => (
  <Box px="padding-4xl" gap="between-xl">
    <Skeleton height={197} borderRadius={20} />
    <LoadingRowGroup count={4} />
  </Box>
);

interface FooterButtonProps {
  disabled: boolean;
  isLoading: boolean;
  onPress: () => void;
}

export const RenderFooterButton = ({ disabled, isLoading, onPress }: FooterButtonProps) => (
  <Button
    content={disabled ? storefrontStrings.ITEM_UNAVAILABLE : storefrontStrings.ADD_TO_CART}
    color="context"
    size="large"
    behavior="fill"
    offReason={disabled && storefrontStrings.ITEM_UNAVAILABLE}
    isLoading={isLoading}
    onPress={onPress}
  />
);

function describeItem(product: PartnerProduct, quantity: number): string {
  if (isInStock(product)) return [product.unitSize, quantity > 1 && `× ${quantity}`].filter(Boolean).join(' ');
  // A bundle adds only what the store has counted.
  return product.amount === undefined ? storefrontStrings.ITEM_UNAVAILABLE : storefrontStrings.SOLD_OUT;
}

function StorefrontBundles({ bundle }: { bundle: StorefrontBundle }) {
  const { navigateTo } = useZelkNavigation();
  const paddingBottom = usePageEndPadding();
  const { totalUnits } = calculateBundleInfo(bundle);
  const stocked = calculateStockedBundle(bundle);
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={[pageColumn, { paddingBottom, gap: 20 }]}>
      <StorefrontHeader />
      <Image source={bundle.imageUrl} behavior="fill-horizontal" variant="16:9" skeletonBorderRadius={20} />
      <Box gap="between-xs">
        <Heading.Lg>{bundle.title}</Heading.Lg>
        <Secondary.Md>{bundle.description}</Secondary.Md>
        {stocked.totalUnits > 0 && (
          <Secondary.Md tabular>
            {`${stocked.formattedTotalPriceInCash} or ${stocked.formattedTotalPriceInPoints} pts`}
          </Secondary.Md>
        )}
      </Box>
      <RowGroup title={pluralizeUnit({ count: totalUnits, singularUnitName: 'item', showCount: true })}>
        {bundle.bundleItems.map(({ product, quantity }) => (
          <ItemRow
            key={product.zelkProductId}
            title={product.name}
            note={describeItem(product, quantity)}
            leading={<Image source={product.imageUrl} width={48} height={48} skeletonBorderRadius={10} />}
            trailing={
              <Secondary.Sm tabular>
                {formatStorefrontPrice(subtotalOf([{ price: product.price, quantity }]))}
              </Secondary.Sm>
            }
            onPress={() => navigateTo('StorefrontProduct', { zelkProductId: product.zelkProductId })}
          />
        ))}
      </RowGroup>
    </ScrollView>
  );
}

function StorefrontBundlesScreen({ route }: ScreenProps<'StorefrontBundles'>) {
  const { bundleId } = route.params;
  const { navigateTo } = useZelkNavigation();
  const hasCart = useSelector(selectCartItems).length > 0;
  const { fulfillmentLocation, isAddressSet } = useStorefrontDeliveryState().state;
  const { foundBundle, isError, error, refetch } = useGoPuffBundleById({ bundleId, locationId: fulfillmentLocation });
  const { addBundleToCart, isLoading } = useAddBundleToCart({ fulfillmentLocation, isAddressSet });
  const [problem, setProblem] = useState<string>();
  const showRefusal = useRefusalNotice();

  useEffect(() => {
    const code = StorefrontTrackingEvents.VIEWING_STOREFRONT_BUNDLES;
    trackEvent(ZelkEventType.SCREEN_VIEW, { code, metadata: {} }).catch(() => {});
  }, []);

  function fail(reason: string) {
    if (!showRefusal(reason)) setProblem(reason);
  }

  async function add(bundle: StorefrontBundle) {
    setProblem(undefined);
    const result = await addBundleToCart(bundle);
    if (!result?.added) return fail(StorefrontErrorMessages.CART_ACTION);
    if (result.missing.length > 0) {
      return fail(`Everything else is in your cart. We couldn’t add ${result.missing.join(', ')}.`);
    }
    showToast({ type: 'positive', title: `${bundle.title} is in your cart`, id: 'storefront-bundle' });
  }

  const { addToCart, clearing } = useStoreCart((bundle: StorefrontBundle) => void add(bundle));

  function getContent() {
    if (foundBundle) return <StorefrontBundles bundle={foundBundle} />;
    // A malformed link has an empty id.
    if (!bundleId || isNotFound(error)) return <PageGone />;
    if (!isError) return <StorefrontBundlesShimmer />;
    return <PageError title="This bundle didn’t load" onRetry={refetch} error={error} />;
  }

  const isUnavailable = foundBundle?.bundleItems.every(({ product }) => !isInStock(product)) ?? false;
  return (
    <StorefrontPage
      title="Bundle"
      loading={<StorefrontBundlesShimmer />}
      footer={
        foundBundle && (
          <>
            <ErrorText>{problem}</ErrorText>
            <RenderFooterButton
              disabled={isUnavailable}
              isLoading={isLoading}
              onPress={() => {
                log.click(ClickEventName.AddBundleToCart, { ...BRAND, bundleId });
                addToCart(foundBundle);
              }}
            />
            {hasCart && (
              <Button
                content="View cart"
                color="secondary"
                size="large"
                behavior="fill"
                onPress={() => navigateTo('StorefrontCart')}
              />
            )}
            {clearing.isOpen && <ClearingCartWarningSheet {...clearing} confirmText="Start a new cart" />}
          </>
        )
      }
    >
      {getContent()}
    </StorefrontPage>
  );
}

export default withErrorBoundary(StorefrontBundlesScreen, () => <FallbackScreen screen="StorefrontBundlesScreen" />);
