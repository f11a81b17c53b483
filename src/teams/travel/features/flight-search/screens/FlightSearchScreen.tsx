import { withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { FallbackScreen } from '@app/teams/platform/features/error-boundaries/FallbackScreen';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useEffect, useEffectEvent } from 'react';
import { AirlineCreditsProvider } from '../airline-credits';
import { FlightSearchProvider } from '../FlightSearchProvider';
import { FlightResults } from '../parts/FlightResults';
import { FlightSearchForm } from '../parts/FlightSearchForm';
import { readFlightSearch, toAddressParams } from '../search-params';

type Props = ScreenProps<'FlightSearch'>;

function FlightSearchScreenWithProvider({ route }: Props) {
  const { navigateTo, navigation } = useZelkNavigation();
  const search = readFlightSearch(route.params);

  const keepInAddress = useEffectEvent(() => {
    if (search && typeof route.params?.origin === 'object') navigation.setParams(toAddressParams(search));
  });
  useEffect(() => keepInAddress(), [route.params]);

  if (!search) {
    return (
      <Page title="Flights">
        <FlightSearchForm navigateTo={navigateTo} tripId={route.params?.tripId} />
      </Page>
    );
  }
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <AirlineCreditsProvider>
        <FlightSearchProvider search={search}>
          <FlightResults />
        </FlightSearchProvider>
      </AirlineCreditsProvider>
    </ThemeProvider>
  );
}

export default withErrorBoundary(FlightSearchScreenWithProvider, () => <FallbackScreen screen="FlightSearchScreen" />);
