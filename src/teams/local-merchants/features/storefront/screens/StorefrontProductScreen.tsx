import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ReachByKeys } from '@kit/layout/ReachByKeys';
import { usePageEndPadding } from '@kit/screen/Page';
import { pageColumn } from '@kit/screen/page-layout';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSelector } from 'react-redux';
import { useGoPuffProductQuery } from '../catalog';
import { PageError, PageGone, ProductPageLoading } from '../parts/page-states';
import {
  StorefrontMemberBenefits,
  StorefrontProductDetails,
  StorefrontProductFooter,
  StorefrontSuggestedProducts,
} from '../parts/product';
import { StorefrontPage } from '../parts/StorefrontPage';
import { getSimplifiedStorefrontProduct } from '../rules';
import { fulfillmentLocationSelector } from '../state';

export default function StorefrontProductScreen({ route }: ScreenProps<'StorefrontProduct'>) {
  const { zelkProductId } = route.params;
  const locationId = useSelector(fulfillmentLocationSelector);
  const { product, productApi } = useGoPuffProductQuery({ locationId, query: { zelkProductIds: [zelkProductId] } });
  const { navigateTo } = useZelkNavigation();

  function getContent() {
    if (productApi.isError)
      return <PageError title="This product didn’t load" onRetry={productApi.refetch} error={productApi.error} />;
    // A malformed link has an empty id.
    if (!zelkProductId || (productApi.currentData && !product)) return <PageGone />;
    return <ProductPageLoading />;
  }

  return (
    <StorefrontPage
      hasCartBar={false}
      loading={<ProductPageLoading />}
      footer={product && <StorefrontProductFooter product={product} />}
    >
      {product ? (
        <ProductPage>
          <StorefrontProductDetails product={getSimplifiedStorefrontProduct(product)} />
          <StorefrontMemberBenefits />
          {product.zelkCategory && (
            <StorefrontSuggestedProducts
              query={{ zelkCategory: product.zelkCategory, limit: 10, productIdToFilterOut: zelkProductId }}
              onProductPress={(similar) => navigateTo('StorefrontProduct', { zelkProductId: similar.zelkProductId })}
            />
          )}
        </ProductPage>
      ) : (
        getContent()
      )}
    </StorefrontPage>
  );
}

function ProductPage({ children }: { children: ReactNode }) {
  const paddingBottom = usePageEndPadding();
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[pageColumn, { paddingBottom, paddingHorizontal: 0 }]}
    >
      <ReachByKeys />
      {children}
    </ScrollView>
  );
}
