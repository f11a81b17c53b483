import { trackEvent, ZelkEventType } from '@core/services/analytics/product-analytics';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { TravelTrackingEvents } from '@travel/events';
import type { TripTabs } from '@travel/trips/types';
import { useEffect } from 'react';
import { Dimensions, StyleSheet } from 'react-native';
import { EXPANDED_HEADER_HEIGHT } from './headers';

const HEIGHT = Dimensions.get('screen').height - EXPANDED_HEADER_HEIGHT - 100;

/** Takes the place of a tab whose content crashed. */
export function TabFallback({ tab }: { tab: TripTabs }) {
  useEffect(() => {
    void trackEvent(ZelkEventType.ERROR, { code: TravelTrackingEvents.TRIP_TAB_ERROR, metadata: { tab } });
  }, [tab]);
  return (
    <Box role="alert" style={styles.box}>
      <Body.Sm color={SECONDARY_COLOR}>Oops something went wrong!</Body.Sm>
      <Body.Sm color={SECONDARY_COLOR}>Please try again later.</Body.Sm>
    </Box>
  );
}

const styles = StyleSheet.create({ box: { height: HEIGHT, alignItems: 'center', justifyContent: 'center' } });
