import { CalendarSheet } from '@app/shared/sheets/CalendarSheet';
import { useAuth } from '@core/features/auth/selectors';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate, toCalendarDate, toLocalDay } from '@core/services/time/calendar-date';
import { useToday } from '@core/services/time/use-time';
import { Badge } from '@kit/controls/badges/Badge';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ChipMenu } from '@kit/controls/chips/ChipMenu';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { LoadingState } from '@kit/screen/loading';
import { QueryView } from '@kit/screen/QueryView';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { type AwardPricing, getOriginLabel } from '@travel/flights/award-pricing';
import { AirportItemType, CabinClass } from '@travel/flights/enums';
import { addDays } from 'date-fns/addDays';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAwardPricing } from '../flight-search/award-pricing';
import { useAwardPricingBanner } from '../flight-search/content';
import { AwardPriceInfoSheet, useAwardCountdown } from '../flight-search/parts/awards';
import { useGetAwardPricingSuggestionsQuery } from '../flight-search/requests';
import { CABIN_SECTIONS } from '../flight-search/search-params';
import { AWARD_CARD_WIDTH, AwardPricingCard } from './AwardPricingCard';

export function AwardPricingCountdownBadge({ isVellora, hasBonus }: Pick<AwardPricing, 'isVellora' | 'hasBonus'>) {
  const { countdownText } = useAwardCountdown();
  const badges = [
    isVellora && { key: 'vellora-benefit-badge', content: 'Vellora Benefit', leftIcon: 'vellora-fill' },
    hasBonus && countdownText !== '' && { key: 'countdown-badge', content: countdownText, leftIcon: 'lock-fill' },
  ].filter((badge) => badge !== false);
  if (badges.length === 0) return null;
  return (
    <View style={styles.badges}>
      {badges.map(({ key, ...badge }) => (
        <Badge key={key} {...badge} color="context" />
      ))}
    </View>
  );
}

const DEFAULT_ORIGIN = 'JFK';
const DAYS_AHEAD = 21;
const BADGE_HEIGHT = 26;
const DAYS_ON_SALE = 330;
const CABIN_OPTIONS = CABIN_SECTIONS.map((section) => ({ ...section, variant: 'select-check' as const }));

const toAirport = ({ iataCode, city }: { iataCode: string; city: string }) => ({
  id: iataCode,
  iataCode,
  name: city,
  city,
  country: '',
  type: AirportItemType.airport,
});

const LoadingCards = () => (
  <LoadingState label="Loading award flights">
    <View style={styles.row}>
      <Skeleton width={AWARD_CARD_WIDTH} height={132} borderRadius={16} />
      <Skeleton width={AWARD_CARD_WIDTH} height={132} borderRadius={16} />
    </View>
  </LoadingState>
);

/** Flights that transferred points pay for. */
export function AwardPricingSection() {
  const { navigateTo } = useZelkNavigation();
  const { data: awardPricing, isLoading } = useAwardPricing();
  const { data: info } = useAwardPricingBanner();
  const today = useToday();
  const inDays = (days: number) => toCalendarDate(addDays(toLocalDay(today), days));
  const [origin, setOrigin] = useState(DEFAULT_ORIGIN);
  const [chosenDate, setDepartureDate] = useState('');
  const departureDate = chosenDate < today ? inDays(DAYS_AHEAD) : chosenDate;
  const [cabinClass, setCabinClass] = useState<CabinClass>(CabinClass.ECONOMY);
  const infoSheet = useRef<SheetHandle>(null);
  const datesSheet = useRef<SheetHandle>(null);
  const query = useGetAwardPricingSuggestionsQuery({
    isMember: useAuth().isAuthenticated,
    origin,
    departureDate,
    cabinClass,
  });
  // The other airports can be chosen also when the flights from one can't be loaded.
  const [origins, setOrigins] = useState(query.data?.origins);
  if (query.data && query.data.origins !== origins) setOrigins(query.data.origins);
  const originOptions = (origins ?? []).map((entry) => ({
    id: entry.origin.airportCode ?? '',
    label: getOriginLabel(entry.origin),
    variant: 'select-check' as const,
  }));

  const openFlightSearch = (from: { iataCode: string; city: string }, to: { iataCode: string; city: string }) =>
    navigateTo('FlightSearch', {
      origin: toAirport(from),
      destination: toAirport(to),
      departureDate,
      adults: 1,
      children: 0,
      infants: 0,
      showAwardPrice: true,
      awardPriceCabinClass: cabinClass,
    });

  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <Box gap="between-md">
        <View>
          <SectionHeading
            title="Fly with points"
            action={<ButtonLink content="How it works" onPress={() => infoSheet.current?.open()} />}
          />
          <Secondary.Sm>Turn your points into miles for an award seat.</Secondary.Sm>
        </View>
        {awardPricing && <AwardPricingCountdownBadge {...awardPricing} />}
        {isLoading && <Skeleton width={180} height={BADGE_HEIGHT} borderRadius={BADGE_HEIGHT / 2} />}
        <HorizontalScroller contentContainerStyle={styles.row}>
          <ChipMenu
            content={`From ${origin}`}
            menuData={originOptions}
            selectedIds={[origin]}
            onMenuSelect={(id) => setOrigin(String(id))}
          />
          <ChipMenu
            content={formatCalendarDate(departureDate, 'ddd, MMM D')}
            onPress={() => datesSheet.current?.open()}
          />
          <ChipMenu
            content={CABIN_SECTIONS.find(({ id }) => id === cabinClass)?.label ?? 'Cabin'}
            menuData={CABIN_OPTIONS}
            selectedIds={[cabinClass]}
            onMenuSelect={(id) => setCabinClass(id as CabinClass)}
          />
        </HorizontalScroller>
        <SearchCount
          search={[origin, departureDate, cabinClass].join()}
          count={query.currentData?.suggestions.length}
        />
        <QueryView
          query={query}
          errorTitle="We couldn’t load award flights"
          loading={<LoadingCards />}
          isEmpty={({ suggestions }) => suggestions.length === 0}
          empty={
            <EmptyState
              icon="airplane-tilt-regular"
              title="No award flights found"
              text="Try another airport, day or cabin."
            />
          }
        >
          {({ suggestions }) =>
            // A transfer bonus can nearly halve the prices.
            isLoading ? (
              <LoadingCards />
            ) : (
              <HorizontalScroller contentContainerStyle={styles.row}>
                {suggestions.map((suggestion) => (
                  <AwardPricingCard
                    key={suggestion.id}
                    suggestion={suggestion}
                    awardPricing={awardPricing}
                    navigateToFlightSearch={openFlightSearch}
                  />
                ))}
              </HorizontalScroller>
            )
          }
        </QueryView>
      </Box>
      <AwardPriceInfoSheet ref={infoSheet} info={info} />
      <CalendarSheet
        ref={datesSheet}
        selectionType="single"
        startDate={departureDate}
        startDateLabel="Depart"
        minDay={today}
        maxDay={inDays(DAYS_ON_SALE)}
        onSelectStartDate={(day) => {
          setDepartureDate(day);
          datesSheet.current?.close();
        }}
        closeCalendar={() => datesSheet.current?.close()}
      />
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
