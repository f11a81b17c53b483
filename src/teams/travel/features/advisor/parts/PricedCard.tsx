import { useVisibility } from '@app/shared/offers/use-visibility';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatDate } from '@core/services/time/date-pattern';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { type RefreshedPrice, withRefreshedPrice } from '@travel/trips/recommendations-proposal';
import type { ItineraryItem } from '@travel/trips/types';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useRec } from '../use-rec';
import { RecommendationCard } from './RecommendationCard';

function PriceStatus({ isFresh, checkedAt, isRefreshing, hasError, error, refresh }: ReturnType<typeof useRec>) {
  if (isRefreshing) {
    return (
      <View style={styles.status}>
        <ActivityIndicator size="small" />
        <Secondary.Xs>Checking today’s price…</Secondary.Xs>
      </View>
    );
  }
  if (!hasError) {
    // The card stays open for hours.
    const status = isFresh ? `Price checked at ${formatDate(new Date(checkedAt), 'h:mm A')}` : '';
    return <Secondary.Xs style={styles.centered}>{status}</Secondary.Xs>;
  }
  return (
    <Box style={styles.status}>
      <Secondary.Xs role="alert" style={{ flexShrink: 1 }}>
        {getErrorMessage(error, 'We couldn’t check today’s price.')}
      </Secondary.Xs>
      <ButtonLink content="Try again" onPress={refresh} />
    </Box>
  );
}

interface Props {
  tripId: string;
  item: ItineraryItem;
  isPreferred?: boolean;
  onPress?: () => void;
  /** For totals that the price is a part of. */
  onPriced?: (recommendationId: string, price: RefreshedPrice) => void;
  footer?: ReactNode;
}

/** A flight or hotel that asks for its current price once it is on screen. */
export function PricedCard({ tripId, item, onPriced, footer, ...card }: Props) {
  const { flightRecommendation, hotelRecommendation } = item;
  const [hasBeenSeen, setHasBeenSeen] = useState(false);
  const view = useVisibility((percent) => percent > 0 && setHasBeenSeen(true));
  const recId = (flightRecommendation ?? hotelRecommendation)?.id ?? '';
  const rec = useRec({ tripId, recId, type: flightRecommendation ? 'flight' : 'hotel', skip: !hasBeenSeen });
  const { refreshedFlight, refreshedHotel } = rec;
  const price = { flightRecommendation: refreshedFlight, hotelRecommendation: refreshedHotel };
  const report = useEffectEvent(() => onPriced?.(recId, price));
  useEffect(() => {
    if (refreshedFlight || refreshedHotel) report();
  }, [refreshedFlight, refreshedHotel]);
  return (
    <View ref={view}>
      <RecommendationCard
        {...card}
        item={withRefreshedPrice(item, price)}
        footer={
          <Box gap="between-sm">
            <PriceStatus {...rec} />
            {footer}
          </Box>
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  status: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, minHeight: 24 },
  centered: { textAlign: 'center', minHeight: 24 },
});
