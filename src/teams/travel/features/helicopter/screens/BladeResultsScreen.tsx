import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { CommonActions } from '@react-navigation/native';
import type { BladeRegionSearch } from '@travel/blade/types';
import { useEffect, useEffectEvent } from 'react';
import { UnfinishedBooking } from '../../travel-checkout/parts/UnfinishedBooking';
import { useBladeLocations } from '../parts/BladeSearchForm';
import { BladeFareClassSheet } from '../parts/FareSheet';
import { BladeResultCard, BladeSearchSummary, NoBladeResults } from '../parts/results';
import { useSearchBladeFlightsQuery } from '../requests';
import { readBladeSearch } from '../search-params';
import { useBladeBookingLookUp } from '../use-book-blade';
import { useFareChoice } from '../use-fare-choice';
import BladeSearchScreen from './BladeSearchScreen';

const Gap = () => <Box pb="padding-xl" />;

/** The names of both ends, also for a search that a link names by code. */
function useEndNames({ regionName, airport, direction }: BladeRegionSearch) {
  const { currentData = [] } = useBladeLocations();
  const region = currentData.find(({ name }) => name === regionName)?.name ?? 'City';
  const airportName = currentData.find(({ airportCode }) => airportCode === airport)?.name ?? airport;
  return direction === 'CITY' ? [region, airportName] : [airportName, region];
}

function Results({ search }: { search: BladeRegionSearch }) {
  const { navigation, navigateTo } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const [originName = '', destinationName = ''] = useEndNames(search);
  const query = useSearchBladeFlightsQuery(search, { refetchOnFocus: true });
  const results = query.currentData ?? [];
  const choice = useFareChoice(results);
  const lookUp = useBladeBookingLookUp();
  function change() {
    const form = {
      from: { name: originName },
      to: { name: destinationName },
      date: search.date,
      time: search.time,
      numAdults: search.passengers,
    };
    // The form may still be open below, and each search would leave another one there.
    navigation.dispatch(CommonActions.navigate('BladeSearch', form, { pop: true }));
  }
  return (
    <PageFrame title={`${originName} to ${destinationName}`} onLeave={goBack} testID="blade-results">
      <PageList
        data={results}
        keyExtractor={({ product }) => product.id}
        ItemSeparatorComponent={Gap}
        ListHeaderComponent={
          <Box pb="padding-xl" gap="between-md">
            {/* Whoever goes back from a lost booking may choose another flight, which has passengers of its own. */}
            <UnfinishedBooking submission={lookUp} noun="flight" />
            <BladeSearchSummary {...search} action={{ label: 'Edit search', onPress: change }} />
          </Box>
        }
        ListEmptyComponent={
          <NoBladeResults
            query={query}
            empty={
              <EmptyState
                icon="helicopter-regular"
                title="No flights at that time"
                text="Try an earlier time, another day or fewer passengers."
                action={{ label: 'Edit search', onPress: change }}
              />
            }
          />
        }
        renderItem={({ item: { product } }) => (
          <BladeResultCard flight={product} onPress={() => choice.pick(product)} />
        )}
      />
      <BladeFareClassSheet
        ref={choice.sheet}
        selection={choice.selection}
        passengers={search.passengers}
        onClose={choice.close}
        onSelect={(flight, fare) => {
          choice.close();
          navigateTo('BladeCheckout', {
            publishedFareId: flight.id,
            fareClassId: fare.id,
            passengers: String(search.passengers),
          });
        }}
      />
    </PageFrame>
  );
}

/** The helicopter flights of a search. */
export default function BladeResultsScreen({ route }: ScreenProps<'BladeResults'>) {
  const { navigation } = useZelkNavigation();
  const search = readBladeSearch(route.params);
  const keepInAddress = useEffectEvent(() => {
    // An address holds texts only, and a reload reads it.
    if (typeof route.params?.passengers === 'number') navigation.setParams({ passengers: String(search?.passengers) });
  });
  useEffect(() => keepInAddress(), [route.params]);

  if (!search) return <BladeSearchScreen route={{}} />;
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Results search={search} />
    </ThemeProvider>
  );
}
