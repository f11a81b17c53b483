import { PlxScreenPlacements } from '@app/teams/member-rewards/features/placements/PlxScreenPlacements';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { TravelSearchTab } from '@travel/search/enums';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { FlightSearchForm } from '../flight-search/parts/FlightSearchForm';
import { TravelTabBar } from '../travel-search/parts/TravelTabBar';
import { AwardPricingSection } from './AwardPricingSection';
import { HomeTabsSectionList } from './HomeTabsSectionList';
import { PointsTiles } from './PointsTiles';
import { useWantedTab } from './wanted-tab';

/** Open to guests, who sign in when they choose a flight. */
const FlightSearchTab = () => <FlightSearchForm navigateTo={useZelkNavigation().navigateTo} />;

interface SearchTab {
  id: TravelSearchTab;
  label: string;
  icon: IconToken;
  Search: ComponentType;
}

/**
 * The kinds of travel that can be searched, in the order of `TravelSearchTab`. A form that needs a signed-in member
 * gets `useSignInGate`; `search-routing.ts` knows where helicopter and chauffeur searches lead.
 *
 * TODO(hotels): HotelSearchTab. TODO(trips): BladeSearchTab, TripPlannerTab. TODO(chauffeur): CarServiceSearchTab.
 */
const SEARCH_TABS: readonly SearchTab[] = [
  { id: TravelSearchTab.Flights, label: 'Flights', icon: 'airplane-tilt-regular', Search: FlightSearchTab },
];

function TravelSearch() {
  const [selected, select] = useWantedTab(SEARCH_TABS, TravelSearchTab.Flights);
  const Search = SEARCH_TABS.find(({ id }) => id === selected)?.Search ?? FlightSearchTab;
  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <Card layout="dense">
        <Box gap="between-md">
          {SEARCH_TABS.length > 1 && (
            <TravelTabBar label="Search for" tabs={SEARCH_TABS} selected={selected} onSelect={select} inset={0} />
          )}
          <Search />
        </Box>
      </Card>
    </ThemeProvider>
  );
}

const Highlights = () => <PlxScreenPlacements screenId={TabIds.BOOK_TRAVEL} />;

/**
 * The blocks of the page. One that fails leaves the others in place.
 *
 * TODO(trips): the member's trips go below the search. TODO(hotels): the featured hotels follow them.
 */
const SECTIONS = [
  { key: 'search', Block: TravelSearch },
  { key: 'awards', Block: AwardPricingSection },
  { key: 'points', Block: PointsTiles },
  { key: 'highlights', Block: Highlights },
].map(({ key, Block }) => ({ key, data: [withWidgetBoundary(Block as ComponentType)] }));

/** Every travel search starts here. */
export function TravelTab() {
  return (
    <Box flex={1} bg="element/background/section">
      <HomeTabsSectionList
        tabId={TabIds.BOOK_TRAVEL}
        sections={SECTIONS}
        keyExtractor={(_, index) => String(index)}
        renderItem={({ item: Block }) => (
          <View style={styles.section}>
            <Block />
          </View>
        )}
        stickySectionHeadersEnabled={false}
      />
    </Box>
  );
}

const styles = StyleSheet.create({ section: { paddingTop: 12, paddingBottom: 12 } });
