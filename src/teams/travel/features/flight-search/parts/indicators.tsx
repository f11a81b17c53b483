import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import type { DollarAmount } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { LoadingState } from '@kit/screen/loading';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { TravelTrackingEvents, TravelTrackingScreens } from '@travel/events';
import { travelStrings } from '@travel/texts/travel';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

const CONTEXT_COLOR = 'action/foreground/content/context';

/** Says that a flight's legs have different cabins, and which. */
export function MixedCabinIndicator({ mixedCabinSegments }: { mixedCabinSegments?: string[] | null }) {
  const lines = mixedCabinSegments ?? [];
  const color = lines.length > 1 ? 'action/foreground/content/secondary' : CONTEXT_COLOR;
  return (
    <View>
      <View style={styles.mixed}>
        <Icon token="shuffle-regular" size="content-2xs" color={color} />
        <Body.Xs color={color}>{travelStrings.MIXED_CABIN}</Body.Xs>
      </View>
      {lines.map((line) => (
        <Body.Xs key={line} color={color}>
          {line}
        </Body.Xs>
      ))}
    </View>
  );
}

interface AirlineCreditBadgeProps {
  availableAirlineCreditIds: string[];
  discountAmount?: DollarAmount;
}

/** Marks an offer that one of the member's airline credits pays for. */
export function AirlineCreditBadge({ availableAirlineCreditIds, discountAmount }: AirlineCreditBadgeProps) {
  const reportShown = useEffectEvent(() => {
    void trackEvent(ZelkEventType.SUCCESS, {
      code: TravelTrackingEvents.AIRLINE_CREDIT_SHOWN,
      metadata: {
        screen: TravelTrackingScreens.FLIGHT_SEARCH,
        creditIds: availableAirlineCreditIds,
        ...(discountAmount !== undefined && { discountAmount }),
      },
    });
  });
  useEffect(() => reportShown(), []);
  return <Icon token="card-dollar-fill" size="content-xs" color={CONTEXT_COLOR} />;
}

const LEGEND = [
  { icon: 'card-dollar-fill', text: travelStrings.AIRLINE_CREDIT },
  { icon: 'lightning-fill', text: travelStrings.DIRECT_BOOK },
];

export const FlightsIconLegend = () => (
  <Box gap="between-sm" style={styles.legend}>
    {LEGEND.map(({ icon, text }) => (
      <Box key={icon} gap="between-2xs" style={styles.legendItem}>
        <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
        <Body.Xs color={SECONDARY_COLOR} style={{ flexShrink: 1 }}>
          {text}
        </Body.Xs>
      </Box>
    ))}
  </Box>
);

const LoadingFlightCard = () => (
  <Box bg="element/background/surface" radius="radius-lg" style={styles.loadingCard}>
    <View style={styles.loadingText}>
      <Skeleton width="70%" height={18} />
      <Skeleton width="50%" height={14} />
      <Skeleton width="40%" height={12} />
    </View>
    <Skeleton width={64} height={20} />
  </Box>
);

const LOADING_CARDS = [1, 2, 3, 4, 5, 6];

export const FlightsLoadingView = () => (
  <LoadingState label="Searching for flights">
    <View style={styles.loading}>
      {LOADING_CARDS.map((card) => (
        <LoadingFlightCard key={card} />
      ))}
    </View>
  </LoadingState>
);

interface NoResultsProps {
  hasForeignFaresOnly?: boolean;
  /** Given if the filters may be what leaves no flight. */
  onClearFilters?: () => void;
}

export const FlightNoResultsView = ({ hasForeignFaresOnly = false, onClearFilters }: NoResultsProps) => (
  <View style={styles.empty}>
    <Icon token="plane-takeoff-regular" size="content-4xl" color="element/foreground/contour/outline" />
    <Heading.Sm color={SECONDARY_COLOR}>
      {hasForeignFaresOnly ? 'These flights can’t be booked here' : travelStrings.NO_FLIGHTS_FOUND}
    </Heading.Sm>
    <Body.Md color={SECONDARY_COLOR} style={styles.centered}>
      {hasForeignFaresOnly
        ? 'The airlines charge in another currency, and we can only take US dollars. Try different dates or nearby airports.'
        : travelStrings.FLIGHT_NO_RESULTS_DESC}
    </Body.Md>
    {onClearFilters && <Button content="Clear filters" size="small" onPress={onClearFilters} style={styles.button} />}
  </View>
);

const styles = StyleSheet.create({
  mixed: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingVertical: 2 },
  legend: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap' },
  legendItem: { flexDirection: 'row', flexShrink: 1, alignItems: 'center' },
  loading: { flex: 1, gap: 16 },
  loadingCard: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 124, padding: 16 },
  loadingText: { flex: 1, gap: 10 },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 40 },
  centered: { textAlign: 'center' },
  button: { alignSelf: 'center' },
});
