import { CreditsCard } from '@app/shared/loyalty/CreditsCard';
import { withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { FallbackScreen } from '@app/teams/platform/features/error-boundaries/FallbackScreen';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { Page } from '@kit/screen/Page';
import { SearchCount } from '@kit/screen/SearchCount';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useEffect, useEffectEvent } from 'react';
import { useHotelsVelloraModule } from '../../hotel/content';
import { useSignInGate } from '../../travel-search/search-routing';
import { HotelSearchProvider, useHotelSearchContext } from '../HotelSearchProvider';
import { HotelListView } from '../parts/HotelListView';
import { HotelMapView } from '../parts/HotelMapView';
import { HotelSearchForm } from '../parts/HotelSearchForm';
import { HotelSearchHeader } from '../parts/HotelSearchHeader';
import { readHotelSearch, toStayAddress } from '../search-params';

function HotelSearchScreenContent() {
  const { stay, locationName, filters, setFilters, availableAmenities, view, ...found } = useHotelSearchContext();
  // Read before a hotel is opened: its page shows no rooms until it is known.
  useHotelsVelloraModule();
  return (
    <Box flex={1} bg="element/background/section" style={{ paddingTop: useZelkSafeInsets().top }}>
      <ZelkSystemBars />
      <HotelSearchHeader
        locationName={locationName}
        numGuests={stay.numGuestAdults + stay.childrenAges.length}
        arrivalDate={stay.checkInDate}
        departureDate={stay.checkOutDate}
        filters={filters}
        onChangeFilter={setFilters}
        filterDetails={{ availableAmenities }}
      />
      <SpokenMessage id={view} text={view === 'map' ? 'Map of hotels' : 'List of hotels'} />
      <SearchCount
        search={JSON.stringify([filters, found.region])}
        count={found.isLoading || found.error ? undefined : found.hotels.length}
      />
      {view === 'list' ? <HotelListView /> : <HotelMapView />}
    </Box>
  );
}

function HotelSearchScreen({ route }: ScreenProps<'HotelSearch'>) {
  const { navigateTo, navigation } = useZelkNavigation();
  const checkSignedIn = useSignInGate();
  const { params } = route;
  const search = readHotelSearch(params, toLocalDay(useToday()));

  // An address holds texts only, and a reload has to find the same stay.
  const keepInAddress = useEffectEvent(() => {
    if (search && typeof params?.numGuestAdults !== 'string') navigation.setParams(toStayAddress(search.stay));
  });
  useEffect(() => keepInAddress(), [params]);

  if (!search) {
    return (
      <Page title="Hotels">
        <HotelSearchForm navigateTo={navigateTo} onBeforeSearch={checkSignedIn} tripId={params?.tripId} />
        <CreditsCard category={CreditCategory.Hotel} />
      </Page>
    );
  }
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <HotelSearchProvider search={search}>
        <HotelSearchScreenContent />
      </HotelSearchProvider>
    </ThemeProvider>
  );
}

export default withErrorBoundary(HotelSearchScreen, () => <FallbackScreen screen="HotelSearchScreen" />);
