import { MINUTE_MS } from '@core/services/time/durations';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Body } from '@kit/typography/families';
import { formatTravelTime, readBookedTime } from '@travel/dates';
import { formatIncludedServices, type IncludedServices } from '@travel/flights/included-services';
import { getCarrierTextForSegment, getPitStopTextForSegment, getStringFromDuration } from '@travel/flights/slice-texts';
import { type FormattedSlice, getSegmentDetailsForSlice, type Layover } from '@travel/flights/slices';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/** Both times are at the same airport, or at two in the same city, so their difference is the wait. */
function getWaitText({ arrivalTime, departureTime }: Layover): string {
  if (!arrivalTime) return 'Change planes';
  const minutes = Math.round(
    (readBookedTime(departureTime).getTime() - readBookedTime(arrivalTime).getTime()) / MINUTE_MS,
  );
  return getStringFromDuration({ days: 0, hours: Math.floor(minutes / 60), minutes: minutes % 60 });
}

interface TimelineProps {
  slice: FormattedSlice;
  hideCabin?: boolean;
  /** What stands under a flight, such as its seats. */
  renderExtras?: (segmentId: string) => ReactNode;
}

/** Every flight and connection of one direction. */
export function SliceTimeline({ slice, hideCabin, renderExtras }: TimelineProps) {
  const styles = useThemedStyles(themedStyles);
  const { segments, layovers } = getSegmentDetailsForSlice(slice);
  return (
    <View style={styles.timeline}>
      {segments.map((segment, index) => {
        const layover = layovers[index];
        const extras = renderExtras?.(segment.segmentId);
        return (
          <View key={segment.segmentId} style={styles.timeline}>
            <View style={styles.segment}>
              <View style={styles.rail} />
              <View style={styles.stops}>
                <Stop time={segment.times.departure} place={segment.origin} />
                <View>
                  <Secondary.Xs>{getStringFromDuration(segment.duration)}</Secondary.Xs>
                  <Secondary.Xs>{getCarrierTextForSegment(segment, hideCabin)}</Secondary.Xs>
                  {getPitStopTextForSegment(segment)?.map((text) => (
                    <Secondary.Xs key={text}>{text}</Secondary.Xs>
                  ))}
                </View>
                <Stop time={segment.times.arrival} place={segment.destination} />
              </View>
            </View>
            {extras && <View style={styles.extras}>{extras}</View>}
            {layover && (
              <Box bg="element/background/container-low" radius="radius-sm" style={styles.layover}>
                <Icon token="clock-regular" size="content-xs" color={SECONDARY_COLOR} />
                <Secondary.Xs style={layout.fill}>
                  {getWaitText(layover)} in {layover.cityName || layover.airportCode}
                  {layover.airportChange && ` • Change to ${layover.airportChange.departureAirportName}`}
                </Secondary.Xs>
              </Box>
            )}
          </View>
        );
      })}
    </View>
  );
}

interface StopProps {
  time: string;
  place: { iataCode: string; airportName: string; terminal?: string | null };
}

const Stop = ({ time, place: { iataCode, airportName, terminal } }: StopProps) => (
  <View>
    <Strong.Xxs tabular>{[formatTravelTime(time, 'h:mm A'), iataCode].filter(Boolean).join(' • ')}</Strong.Xxs>
    <Secondary.Xs>{[airportName, terminal && `Terminal ${terminal}`].filter(Boolean).join(', ')}</Secondary.Xs>
  </View>
);

/** What a fare includes and what it doesn't. */
export const FlightNgsIncludedServices = ({
  includedServices,
  styles: style,
}: {
  includedServices?: IncludedServices;
  styles?: StyleProp<ViewStyle>;
}) => (
  <View style={[layout.services, style]}>
    {formatIncludedServices(includedServices).map(({ text, icon, isEnabled, showAsDisabled }) => (
      <View key={text} style={layout.service}>
        <View style={showAsDisabled && layout.dimmed}>
          <Icon token={isEnabled ? icon : 'x-circle-fill'} size="content-sm" color={SECONDARY_COLOR} />
        </View>
        <Body.Sm color={SECONDARY_COLOR} style={layout.fill}>
          {text}
        </Body.Sm>
      </View>
    ))}
  </View>
);

const layout = StyleSheet.create({
  services: { gap: 8 },
  service: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  /** The icon alone: a dimmed text would be too faint to read. */
  dimmed: { opacity: 0.6 },
  fill: { flex: 1 },
});

const themedStyles = createThemedStyleSheet({
  timeline: { gap: 12 },
  segment: { flexDirection: 'row', gap: 12 },
  rail: { width: 2, borderRadius: 1, backgroundColor: 'theme:visual/accent/accent-context' },
  stops: { flex: 1, gap: 10 },
  /** In line with the texts beside the rail. */
  extras: { paddingLeft: 14 },
  layover: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 10 },
});
