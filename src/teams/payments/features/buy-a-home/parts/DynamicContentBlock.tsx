import type { CollectionRecord } from '@app/teams/platform/features/content/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Icon } from '@kit/icons/Icon';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { use } from 'react';
import { BuyHomeTrackingEvents, trackHomeClick } from '../events';
import { narrowPreferences } from '../search';
import type { SearchPreferences } from '../types';
import { type HomeSearch, HomeSearchContext, useRowOfHomes } from '../use-home-search';
import { HomesCarousel, useCardWidths } from './HomesCarousel';

/** The service describes a collection by the preferences that find its homes. */
type HomeCollection = CollectionRecord & { preferences?: SearchPreferences };

function CollectionHomes({ search, collection }: { search: HomeSearch; collection: HomeCollection }) {
  const { navigateTo } = useZelkNavigation();
  const { wideWidth } = useCardWidths();
  const { id, title = 'More homes', description } = collection;
  const initPreferences = narrowPreferences(search.preferences, collection.preferences);
  const { homes, error, retry } = useRowOfHomes(search, initPreferences);

  function openMap() {
    trackHomeClick(BuyHomeTrackingEvents.CLICK_DYNAMIC_CONTENT_TAB, { contentId: id });
    navigateTo('HomesMap', { initPreferences });
  }

  if (homes?.length === 0) {
    return (
      <Box flex={1} gap="between-sm">
        <SectionHeading title={title} />
        <Box
          flex={1}
          alignItems="center"
          justifyContent="center"
          gap="between-xs"
          p="padding-4xl"
          bg="element/background/container"
          radius="radius-lg"
        >
          <Icon token="house-line-regular" size="content-lg" />
          <Strong.Xs>No matches right now</Strong.Xs>
          <Secondary.Sm>Try a higher monthly payment.</Secondary.Sm>
        </Box>
      </Box>
    );
  }
  return (
    <HomesCarousel
      title={title}
      description={description}
      trackingId={id ?? 'collection'}
      contentId={id}
      homes={homes ?? []}
      initialCardWidth={wideWidth}
      isLoading={!homes}
      error={error}
      onRetry={retry}
      showViewMore
      navToSearch={openMap}
    />
  );
}

/** The homes of one collection that fit the member's search. */
export function DynamicContentBlock({ data }: { data: HomeCollection }) {
  const search = use(HomeSearchContext);
  return search ? <CollectionHomes search={search} collection={data} /> : null;
}
