import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { CardApplicationUpsellEvents } from '@core/features/zelk-card/application-events';
import { toCardProduct } from '@core/features/zelk-card/products';
import { useGetCardAccountAttributesQuery } from '@core/features/zelk-card/requests';
import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useEffect, useRef, useState } from 'react';
import { CARD_SELECTOR_QUERY, type CardSelectorProduct } from '../content';
import { CardFace } from '../parts/CardFace';
import { NoCreditImpactBadge } from '../parts/NoCreditImpactBadge';
import { SelectTierCarousel } from '../parts/SelectTierCarousel';
import type { SwipeDirection } from '../rules';

const CENTERED = { textAlign: 'center' } as const;

const Gallery = ({ cardName, imageUrl, mirrorCardDesignImage, mirrorCardDesignDescription }: CardSelectorProduct) => (
  <Box gap="between-md">
    <Heading.Md>{`${cardName} finishes`}</Heading.Md>
    <CardFace imageUrl={imageUrl} />
    <Secondary.Sm style={CENTERED}>Matte</Secondary.Sm>
    <CardFace imageUrl={mirrorCardDesignImage} />
    <Secondary.Sm style={CENTERED}>{['Mirror', mirrorCardDesignDescription].filter(Boolean).join(' · ')}</Secondary.Sm>
  </Box>
);

function ApplyButton({ product }: { product: CardSelectorProduct }) {
  const { navigateTo } = useZelkNavigation();
  const { currentData: attributes, isLoading } = useGetCardAccountAttributesQuery();
  const isWaiting = useBriefWait(isLoading);
  const { zelkCards } = useWallet();
  // The wallet knows as well, when the attributes can't be read.
  const isCardholder = attributes ? attributes.isActiveCardholder === true : zelkCards.length > 0;
  const usesOthersCard = zelkCards.length > 0 && zelkCards.every(isAuthorizedUsersCard);
  const tier = toCardProduct(product.tier ?? undefined);
  if (isCardholder && !usesOthersCard)
    return <Secondary.Sm style={CENTERED}>You already have a Zelk Card.</Secondary.Sm>;
  return (
    <>
      <NoCreditImpactBadge style={{ alignSelf: 'center' }} />
      <Button
        content={product.buttonText ?? 'Apply now'}
        size="large"
        behavior="fill"
        offReason={!tier && 'Update the app to apply for this card'}
        isLoading={isWaiting}
        onPress={() => navigateTo('CardApplicationScreen', { tier })}
      />
    </>
  );
}

export default function CardSelectorScreen() {
  const { data, error, loading, refetch } = useContentQuery(CARD_SELECTOR_QUERY, { useCache: true });
  const [activeIndex, setActiveIndex] = useState(0);
  const gallery = useRef<SheetHandle>(null);
  const products = data?.allZelkCardSelectorProducts;
  const active = products?.[activeIndex];
  useEffect(
    () => void trackEvent(ZelkEventType.SCREEN_VIEW, { code: CardApplicationUpsellEvents.SEEN_UPSSELL, metadata: {} }),
    [],
  );

  function handleCardSwipe(direction: SwipeDirection) {
    const next = activeIndex + (direction === 'left' ? 1 : -1);
    if (products?.[next]) setActiveIndex(next);
  }

  return (
    <Page title="Choose your card" testID="card-selector" footer={active && <ApplyButton product={active} />}>
      <QueryView
        query={{
          currentData: products,
          isError: error !== undefined,
          error,
          isFetching: loading,
          isSuccess: data !== undefined,
          refetch,
        }}
        errorTitle="We couldn’t load the cards"
        loading={
          <>
            <Skeleton height={270} borderRadius={24} />
            <LoadingRowGroup />
          </>
        }
        empty={<EmptyState icon="credit-card-regular" title="No cards right now" text="Please check back soon." />}
      >
        {(cardProducts) => (
          <Box gap="between-md">
            {cardProducts.length > 1 && (
              <ButtonSegmented
                accessibilityLabel="Card"
                choices={Math.min(cardProducts.length, 4) as 2 | 3 | 4}
                segmentContent={cardProducts.map(({ cardName }) => cardName)}
                position={activeIndex}
                onPositionChange={setActiveIndex}
              />
            )}
            <SelectTierCarousel
              cardProducts={cardProducts}
              activeIndex={activeIndex}
              hasGallery
              onOpenGallery={() => gallery.current?.present()}
              handleCardSwipe={handleCardSwipe}
            />
          </Box>
        )}
      </QueryView>
      <SheetPartial ref={gallery} accessibilityLabel="Card finishes">
        {active && <Gallery {...active} />}
      </SheetPartial>
    </Page>
  );
}
