import { CreditsCard } from '@app/shared/loyalty/CreditsCard';
import { useFlag } from '@core/features/flags/flag-client';
import { CreditCategory } from '@core/features/loyalty-credits/types';
import { openLink } from '@core/services/links/open-link';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { isCalendarDate } from '@core/services/time/calendar-date';
import { formatDate } from '@core/services/time/date-pattern';
import { Page } from '@kit/screen/Page';
import { buildBladeRegionNavParams } from '@travel/blade/search';
import { constructBladeSearchUrl } from '@travel/search/links';
import { openBladeSearch } from '../../travel-search/search-routing';
import { BladeSearchForm } from '../parts/BladeSearchForm';

/** The search by itself. While booking in the app is switched off, it leads to the partner's website. */
export default function BladeSearchScreen({ route }: ScreenProps<'BladeSearch'>) {
  const { navigateTo } = useZelkNavigation();
  const isOn = useFlag('appTravelBlade');
  const { from, to, date, time, numAdults } = route.params ?? {};
  return (
    <Page title="Helicopter transfer" testID="blade-search">
      <BladeSearchForm
        defaultOrigin={from}
        defaultDestination={to}
        defaultDate={typeof date === 'string' && isCalendarDate(date) ? date : undefined}
        defaultTime={time}
        defaultPassengers={numAdults}
        onBeforeSearch={() => true}
        onSearch={(search) => {
          const { departDate, arrivalTime, numAdults: passengers } = search;
          const region = buildBladeRegionNavParams(search.from, search.to, departDate, arrivalTime, passengers);
          if (!region) return;
          if (isOn) return openBladeSearch(navigateTo, search, { ...region });
          const url = constructBladeSearchUrl({
            airportCode: region.airport,
            direction: region.direction,
            date: departDate,
            time: formatDate(arrivalTime, 'H:mm'),
            flightType: 'by-seat',
            numberOfAdults: passengers,
          });
          void openLink(url);
        }}
      />
      {isOn && <CreditsCard category={CreditCategory.Blade} />}
    </Page>
  );
}
