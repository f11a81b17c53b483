import { PlxScreenPlacements } from '@app/teams/member-rewards/features/placements/PlxScreenPlacements';
import { withWidgetBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { useAuth } from '@core/features/auth/selectors';
import { TabIds } from '@core/features/navigation-tabs/tab-ids';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Box } from '@kit/styles/Box';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import DVRAHighlights from '../hotel-search/parts/DVRAHighlights';
import { PriorityPassEntryPoint } from '../lounges/parts/PriorityPassEntryPoint';
import { useTrips } from '../trips/use-trips';
import { AwardPricingSection } from './AwardPricingSection';
import { HomeTabsSectionList } from './HomeTabsSectionList';
import { PointsTiles } from './PointsTiles';
import TravelSearch from './TravelSearch';
import TripsSection from './TripsSection';

const Highlights = () => <PlxScreenPlacements screenId={TabIds.BOOK_TRAVEL} />;

/** The blocks of the page. One that fails leaves the others in place. */
const SECTIONS = [
  { key: 'search', Block: TravelSearch },
  { key: 'trips', Block: TripsSection },
  { key: 'awards', Block: AwardPricingSection },
  { key: 'points', Block: PointsTiles },
  { key: 'lounges', Block: PriorityPassEntryPoint },
  { key: 'hotels', Block: DVRAHighlights },
  { key: 'highlights', Block: Highlights },
].map(({ key, Block }) => ({ key, data: [withWidgetBoundary(Block as ComponentType)] }));

/** Every travel search starts here. */
export function TravelTab() {
  const { isKnown, isLoading } = useTrips(useAuth());
  // The member's trips may be taller or lower than their placeholder.
  const isWaiting = useBriefWait(!isKnown && isLoading);
  return (
    <Box flex={1} bg="element/background/section">
      <HomeTabsSectionList
        tabId={TabIds.BOOK_TRAVEL}
        sections={isWaiting ? SECTIONS.slice(0, 2) : SECTIONS}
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
