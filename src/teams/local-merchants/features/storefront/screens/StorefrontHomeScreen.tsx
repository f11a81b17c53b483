import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { usePageEndPadding } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import {
  type StorefrontFeaturedSection,
  useStorefrontCategoriesQuery,
  useStorefrontFeaturedSections,
  useStorefrontHeadlines,
} from '../content';
import { ActiveOrders } from '../parts/ActiveOrders';
import { FreeDeliveryBanner, useFreeDelivery } from '../parts/banners';
import {
  StorefrontCreditBanner,
  useAnnouncedCredit,
  useIsMemberDay,
  VelloraFreeDeliveryCard,
} from '../parts/campaigns';
import { DeliveryInfo } from '../parts/DeliveryInfo';
import { PageError } from '../parts/page-states';
import { SearchField } from '../parts/SearchField';
import { StorefrontHeader, StorefrontPage } from '../parts/StorefrontPage';
import { StorefrontPromo } from '../parts/StorefrontPromo';
import { CategoriesView, LoadingStorefrontSections, StorefrontSection } from '../parts/sections';
import { useGetOrdersQuery } from '../requests';
import { useStorefrontDeliveryState } from '../state';
import { OPEN_ORDER_TEXTS, useOrderLookUp } from '../use-place-order';

function Intro({ isWaiting }: { isWaiting: boolean }) {
  const { city, locality } = useStorefrontDeliveryState().state;
  // The locality of an address without a neighborhood is empty.
  const { headline, subheadline, fallbackSubheadline } = useStorefrontHeadlines({ locality: locality || city });
  const freeDelivery = useFreeDelivery();
  const isMemberDay = useIsMemberDay();
  const orderLookUp = useOrderLookUp();
  return (
    <Box gap="between-xl" pb="padding-3xl">
      <Box px="padding-4xl" gap="between-lg">
        <StorefrontHeader />
        <SearchField />
        <OpenAttemptNotice submission={orderLookUp} {...OPEN_ORDER_TEXTS} />
        <ActiveOrders />
        <Box gap="between-2xs">
          <Heading.Lg>{headline}</Heading.Lg>
          <Secondary.Md>{city ? subheadline : fallbackSubheadline}</Secondary.Md>
        </Box>
        <DeliveryInfo />
        <StorefrontCreditBanner />
        {isMemberDay ? <VelloraFreeDeliveryCard /> : <FreeDeliveryBanner {...freeDelivery} />}
      </Box>
      {!isWaiting && (
        <>
          <CategoriesView />
          <Box px="padding-4xl">
            <StorefrontPromo />
          </Box>
        </>
      )}
    </Box>
  );
}

const LoadingSections = () => (
  <>
    <LoadingStorefrontSections />
    <LoadingStorefrontSections />
    <LoadingStorefrontSections />
  </>
);

/** One row a section, so that each loads as it comes into view. */
function StorefrontSections({ sections, isLoading }: { sections: StorefrontFeaturedSection[]; isLoading: boolean }) {
  const paddingBottom = usePageEndPadding();
  const orders = useGetOrdersQuery();
  const credits = useAnnouncedCredit();
  const categories = useStorefrontCategoriesQuery();
  const headlines = useStorefrontHeadlines();
  const areAislesAwaited = orders.isLoading || credits.isLoading || headlines.loading || categories.isLoading;
  // An order on its way, a credit, the headline and the aisles show above the products, and would push them from under
  // the finger.
  const isWaiting = useBriefWait(isLoading || areAislesAwaited);
  return (
    <PageList
      data={isWaiting ? [] : sections}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <StorefrontSection sectionInfo={item} />}
      ItemSeparatorComponent={null}
      ListHeaderComponent={<Intro isWaiting={isWaiting} />}
      ListEmptyComponent={isWaiting || isLoading ? <LoadingSections /> : null}
      contentContainerStyle={{ paddingBottom }}
    />
  );
}

export default function StorefrontHomeScreen() {
  const { navigateTo } = useZelkNavigation();
  const { featuredSections, isLoading, error, refetch } = useStorefrontFeaturedSections();
  const orders = (
    <ButtonIcon
      icon="receipt-regular"
      size="medium"
      treatment="ghost"
      color="secondary"
      accessibilityLabel="Your orders"
      onPress={() => navigateTo('StorefrontOrderHistory')}
    />
  );
  return (
    <StorefrontPage title="Delivery" action={orders} onRetry={refetch}>
      {error && featuredSections.length === 0 ? (
        <PageError title="We couldn’t load the store" onRetry={refetch} isRetrying={isLoading} error={error} />
      ) : (
        <StorefrontSections sections={featuredSections} isLoading={isLoading} />
      )}
    </StorefrontPage>
  );
}
