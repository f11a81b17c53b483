import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { LoadingState } from '@kit/screen/loading';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { TravelApiPattern } from '@travel/errors/codes';
import { TravelTrackingEvents, type TravelTrackingScreens } from '@travel/events';
import { type ComponentProps, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { TravelErrorState } from '../../../parts/TravelErrorState';
import { LIST_IMAGE_HEIGHT, LIST_PADDING_HORIZONTAL, travelStyles } from './card-sizes';

const LoadingHotelCard = () => (
  <Box
    bg="element/background/container-lowest"
    radius="radius-lg"
    style={[styles.card, travelStyles.loadingCardShadow]}
  >
    <Skeleton height={LIST_IMAGE_HEIGHT} borderRadius={0} />
    <View style={styles.cardText}>
      <View style={styles.cardTitle}>
        <Skeleton height={28} borderRadius={8} />
        <Skeleton width="60%" height={16} borderRadius={4} />
      </View>
      <Skeleton width={100} height={56} borderRadius={10} />
    </View>
  </Box>
);

const CARDS = [1, 2, 3];

export const HotelLoadingView = () => (
  <LoadingState label="Searching for hotels">
    <View style={styles.loading}>
      {CARDS.map((card) => (
        <LoadingHotelCard key={card} />
      ))}
    </View>
  </LoadingState>
);

/** With `onClearFilters`, the filters may be what leaves no hotel. */
export const HotelNoResultsView = ({ onClearFilters }: { onClearFilters?: () => void }) => (
  <View style={styles.message}>
    <Icon token="hotel-bed-regular" size="content-4xl" color="element/foreground/contour/outline-alternate" />
    <Heading.Sm color={SECONDARY_COLOR}>No hotels found</Heading.Sm>
    <Secondary.Sm style={styles.centered}>Try changing your filters, dates or destination to see results.</Secondary.Sm>
    {onClearFilters && <Button content="Clear filters" size="small" onPress={onClearFilters} style={styles.button} />}
  </View>
);

/** Takes the place of hotels that couldn't be searched for, and says why: a stay may be too long. */
export const HotelsNotLoadedView = (
  failure: Pick<ComponentProps<typeof TravelErrorState>, 'error' | 'onRetry' | 'isRetrying'>,
) => <TravelErrorState {...failure} apiPattern={TravelApiPattern.HOTELS} title="We couldn’t load hotels" />;

/** Takes the place of travel results that failed to draw. */
export function TravelErrorView({ screen }: { screen: TravelTrackingScreens }) {
  useEffect(() => {
    void trackEvent(ZelkEventType.ERROR_BOUNDARY, {
      code: TravelTrackingEvents.TRAVEL_GENERIC_ERROR,
      metadata: { screen, context: 'Travel' },
    });
  }, [screen]);
  return (
    <Box role="alert" style={styles.message}>
      <Icon token="warning-circle-regular" size="content-3xl" color="element/foreground/contour/outline-alternate" />
      <Secondary.Md style={styles.centered}>
        Whoops! Something went wrong. Please come back later or try again.
      </Secondary.Md>
    </Box>
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1, gap: 16, paddingTop: 8, marginHorizontal: LIST_PADDING_HORIZONTAL },
  card: { height: 296, overflow: 'hidden' },
  cardText: { flexDirection: 'row', justifyContent: 'space-between', gap: 20, height: 96, padding: 20 },
  cardTitle: { flex: 1, justifyContent: 'space-between' },
  message: { alignItems: 'center', gap: 16, padding: 40 },
  centered: { textAlign: 'center' },
  button: { alignSelf: 'center' },
});
