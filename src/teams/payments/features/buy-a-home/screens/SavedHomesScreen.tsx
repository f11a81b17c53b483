import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { HomeCard } from '../parts/HomeCard';
import { useCardWidths } from '../parts/HomesCarousel';
import { useGetSavedHomesQuery } from '../requests';

const Gap = () => <Box h="content-xs" />;

export default function SavedHomesScreen() {
  const { navigateTo } = useZelkNavigation();
  const { fullWidth } = useCardWidths();
  // The hearts on the Rent tab keep an older answer for days.
  const query = useGetSavedHomesQuery(undefined, { refetchOnMountOrArgChange: true });
  const saved = query.currentData;
  const homes = saved?.homes.filter(({ listingId }) => saved.favorited[listingId]);
  const count = homes && pluralizeUnit({ count: homes.length, singularUnitName: 'saved home', showCount: true });
  return (
    <PageFrame title="Saved homes" testID="saved-homes">
      {/* A home that is no longer saved is gone from the list, with the heart that was pressed. */}
      {count && <SpokenMessage text={count} />}
      <PageList
        data={homes}
        keyExtractor={({ listingId }) => listingId}
        renderItem={({ item }) => <HomeCard home={item} width={fullWidth} trackingId="saved-homes" />}
        ItemSeparatorComponent={Gap}
        ListHeaderComponent={<Box pt="padding-md" />}
        onRefresh={query.refetch}
        ListEmptyComponent={
          <QueryView
            query={{ ...query, currentData: homes }}
            errorTitle="We couldn’t load your saved homes"
            empty={
              <EmptyState
                icon="heart-regular"
                title="No saved homes yet"
                text="Tap the heart on any home to keep it here."
                action={{ label: 'Browse homes', onPress: () => navigateTo('HomesMap') }}
              />
            }
          />
        }
      />
    </PageFrame>
  );
}
