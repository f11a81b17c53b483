/*
 * Lists the experiences on offer, narrowed by the member's filters and sorted by distance from
 * their position. The filters are the state that drives the screen: they are the query's
 * arguments, they form the key of the list's content, and their category picks the texts above the
 * list and the teaser in an empty one. Results are held back for a short while if the position is
 * still being found, and the count, the footer and the empty slot all treat that time as loading.
 */
import { useAuth } from '@core/features/auth/selectors';
import { EXPERIENCE_TAB_QUERY, type ExperienceSection } from '@core/features/experiences/content';
import { useAuthAwareListExperiencesQuery } from '@core/features/experiences/requests';
import { mapVariantToCategory } from '@core/features/experiences/rules';
import { categoryDescriptionMap, categoryHeaderMap } from '@core/features/experiences/texts';
import { useEffectiveLocation } from '@core/features/location/use-effective-location';
import { useCurrentUnit } from '@core/features/residence/use-current-unit';
import { useContentQuery } from '@core/services/content/use-content-query';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ownValue } from '@core/services/utilities/own-value';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingState } from '@kit/screen/loading';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { pageColumn } from '@kit/screen/page-layout';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ExperienceCard } from '../parts/ExperienceCard';
import { type ExperienceFilterValues, ExperiencesFiltersContainer } from '../parts/ExperiencesFiltersContainer';
import { sortByDistance } from '../rules';
import { useTierType } from '../use-booking-check';

/**
 * Defined outside the screen so that it stays the same component between renders; one created
 * inline would be mounted anew each time.
 */
const Gap = () => <View style={styles.gap} />;

const Loading = () => (
  <LoadingState>
    {[0, 1].map((card) => (
      <Box key={card} gap="between-sm">
        <Skeleton height={220} borderRadius={16} />
        <Skeleton width="45%" height={12} />
        <Skeleton width="75%" height={20} />
      </Box>
    ))}
  </LoadingState>
);

/** What the chosen category is about. */
function CategoryIntroduction({ category, section }: { category: string; section?: ExperienceSection }) {
  // Header and description fall back separately: a section with a header but no description still
  // gets the built-in description. The category can come from the route, so it may match neither
  // source, and then nothing is drawn.
  const title = section?.header ?? ownValue(categoryHeaderMap, category);
  if (!title) return null;
  return (
    <Box gap="between-3xs" pb="padding-4xl">
      <Heading.Xl>{title}</Heading.Xl>
      <Secondary.Md>{section?.description ?? ownValue(categoryDescriptionMap, category)}</Secondary.Md>
    </Box>
  );
}

/** In place of the list while nothing is on in the chosen category. */
function Teaser({ section: { fallbackCampaigns } }: { section: ExperienceSection }) {
  // Only the first campaign is shown. An empty list leaves this undefined, and the teaser draws
  // nothing.
  const [campaign] = fallbackCampaigns;
  if (!campaign) return null;
  return (
    <Box gap="between-xs" pb="padding-3xl">
      <CoreImage source={{ uri: campaign.coverImageUrl ?? undefined }} alt="" style={styles.teaser} />
      <Strong.Sm>{campaign.title}</Strong.Sm>
      <Secondary.Sm>{campaign.description}</Secondary.Sm>
    </Box>
  );
}

/** Residents find what is on at home among the amenities. */
function BuildingLink() {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  // Guests skip this request. Until a unit in the network is known, the link stays away.
  const { unit } = useCurrentUnit({ skip: !isAuthenticated });
  if (!unit?.inNetwork) return null;
  return (
    <Box pt="padding-7xl">
      <RowGroup>
        <LinkRow
          icon="buildings-regular"
          title="At your building"
          note={categoryDescriptionMap.AMENITY}
          onPress={() => navigateTo('AmenitiesList')}
        />
      </RowGroup>
    </Box>
  );
}

export default function ExperiencesListScreen({ route: { params } }: ScreenProps<'ExperiencesList'>) {
  const { isAuthenticated } = useAuth();
  const { navigateTo } = useZelkNavigation();
  const { effectiveLocationCoordinates, isLocating } = useEffectiveLocation();
  // Once the member is found, the nearest come first: they would take another one's place under the finger.
  const isWaiting = useBriefWait(isLocating);
  const tier = useTierType();
  // The route's category is only the starting value, so later changes to the params don't touch
  // the filters. It is put in upper case to match the category keys: "amenity" becomes "AMENITY".
  const [filters, setFilters] = useState<ExperienceFilterValues>({ category: params?.category?.toUpperCase() });
  const query = useAuthAwareListExperiencesQuery({ ...filters }, { isAuthenticated });
  const { data: content } = useContentQuery(EXPERIENCE_TAB_QUERY, { useCache: true });

  // Undefined means not known yet, which keeps the count from reading as zero. currentData also
  // turns undefined while new filters load, so the cards of the old filters don't stand under the
  // new ones.
  const found = isWaiting ? undefined : query.currentData;
  // An error ends the waiting, so a failed load can still show the building link below its
  // message.
  const isAwaited = isWaiting || (!found && !query.isError);
  const { category = '' } = filters;
  // Content names its sections by variant, so each is mapped to a category before comparing. While
  // content is loading or has no match, this is undefined and the built-in texts serve.
  const section = content?.experiencesTab?.sections.find(({ variant }) => mapVariantToCategory(variant) === category);
  // Counts values, not keys: a filter that was cleared but left in the object as undefined doesn't
  // make the list filtered.
  const isFiltered = Object.values(filters).some(Boolean);
  // Decides whether the teaser may show. With AMENITY alone an empty list means the category has
  // nothing on; with a second filter set, that filter may be the cause, so this is false and the
  // teaser stays out. It is also true with no filters at all.
  const isOnlyCategory = Object.entries(filters).every(([key, value]) => key === 'category' || !value);
  // Text rather than the object, so equal filters give an equal key. JSON leaves out undefined
  // values: { category: undefined } and {} both become "{}".
  const search = JSON.stringify(filters);
  // Clears the category that came with the route as well.
  const showAll = { label: 'Show everything', onPress: () => setFilters({}) };
  const empty = (
    <>
      {section && isOnlyCategory && <Teaser section={section} />}
      <EmptyState
        icon="ticket-regular"
        title={isFiltered ? 'Nothing matches these filters' : 'Nothing is on right now'}
        text={isFiltered ? 'Try another day or neighborhood.' : 'New experiences open every week.'}
        action={isFiltered ? showAll : undefined}
      />
    </>
  );

  // While the position is awaited, the empty slot shows the skeleton directly instead of going
  // through QueryView. The query may already have succeeded by then, and the list is empty only
  // because its results are held back, so the query's own state would be misleading.
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <PageFrame
        title="Experiences"
        testID="experiences"
        action={
          isAuthenticated && (
            <ButtonIcon
              icon="ticket-regular"
              aria-label="Your bookings"
              treatment="ghost"
              onPress={() => navigateTo('ExperienceBookings')}
            />
          )
        }
      >
        <View style={styles.filters}>
          <ExperiencesFiltersContainer values={filters} onChange={setFilters} />
          <SearchCount search={search} count={found?.length} />
        </View>
        <PageList
          contentKey={search}
          data={sortByDistance(found ?? [], effectiveLocationCoordinates)}
          keyExtractor={({ id }) => id}
          ItemSeparatorComponent={Gap}
          onRefresh={query.refetch}
          ListHeaderComponent={<CategoryIntroduction category={category} section={section} />}
          // The experiences would take its place under the finger.
          ListFooterComponent={isFiltered || isAwaited ? undefined : <BuildingLink />}
          ListEmptyComponent={
            isWaiting ? (
              <Loading />
            ) : (
              <QueryView
                query={query}
                errorTitle="We couldn’t load the experiences"
                loading={<Loading />}
                empty={empty}
              />
            )
          }
          renderItem={({ item }) => (
            <ExperienceCard
              experience={item}
              tier={tier}
              onPress={() => navigateTo('ExperienceDetail', { id: item.id })}
            />
          )}
        />
      </PageFrame>
    </ThemeProvider>
  );
}

/**
 * The shared column comes first in filters, so the paddings after it win over any it brings.
 */
const styles = StyleSheet.create({
  filters: { ...pageColumn, paddingTop: 4, paddingBottom: 16 },
  gap: { height: 28 },
  teaser: { width: '100%', aspectRatio: 1.8, borderRadius: 16, marginBottom: 8 },
});
