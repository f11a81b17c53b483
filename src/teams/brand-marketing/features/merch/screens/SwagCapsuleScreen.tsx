import { isNotFound } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { Image } from '@kit/images/Image';
import { Page, PageFrame } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { CartButton } from '../parts/CartButton';
import { CollectionGrid } from '../parts/CollectionGrid';
import { SwagPdpErrorState } from '../parts/SwagPdpErrorState';
import { CollectionHomeGridSkeleton } from '../parts/skeletons';
import { useGetSwagCollectionQuery } from '../requests';
import { optimizeCollectionImageUrl } from '../rules';

export default function SwagCapsuleScreen({ route: { params } }: ScreenProps<'SwagCapsule'>) {
  const query = useGetSwagCollectionQuery(params.identifier);
  const { radius } = useZelkTheme().newTheme;
  const goBack = useNavigationGoBack();
  const collection = query.currentData;
  const imageUrl = collection?.heroImageUrl ?? params.featuredHeroImageUrl;
  if (!collection && isNotFound(query.error)) {
    return (
      <PageFrame>
        <SwagPdpErrorState message="This collection isn’t available anymore." onGoBack={goBack} />
      </PageFrame>
    );
  }
  return (
    <Page action={<CartButton />} onRefresh={query.refetch}>
      {(collection || !query.isError) && (
        <Image
          source={imageUrl && optimizeCollectionImageUrl(imageUrl)}
          behavior="fill-horizontal"
          variant="3:2"
          skeletonBorderRadius={radius['radius-2xl']}
        />
      )}
      <Box gap="between-xs">
        <Heading.Xl>{collection?.title ?? params.featuredTitle}</Heading.Xl>
        <Secondary.Md>{collection?.description ?? params.featuredDescription}</Secondary.Md>
      </Box>
      <QueryView
        query={query}
        errorTitle="We couldn’t load this collection"
        loading={
          <View style={styles.bleed}>
            <CollectionHomeGridSkeleton />
          </View>
        }
        isEmpty={({ products }) => products.length === 0}
        empty={<EmptyState icon="shopping-bag-regular" title="Nothing here right now" text="Check back soon." />}
      >
        {({ products }) => (
          <View style={styles.bleed}>
            <CollectionGrid items={products} />
          </View>
        )}
      </QueryView>
    </Page>
  );
}

const styles = StyleSheet.create({ bleed: { marginHorizontal: -LAYOUT.body['margin-standard'] } });
