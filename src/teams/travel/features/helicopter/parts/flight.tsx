import { CoreImage } from '@kit/images/CoreImage';
import { Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import type { BladeReservation } from '@travel/blade/types';
import { formatPlaceTime, joinTimes } from '@travel/dates';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useBladeContent } from '../content';

/** What a flight and a booking have in common. */
export type Leg = Pick<
  BladeReservation,
  | 'departureDatetime'
  | 'arrivalDatetime'
  | 'originTimeZone'
  | 'destinationTimeZone'
  | 'originStationName'
  | 'originStationCode'
  | 'destinationStationName'
  | 'destinationStationCode'
>;

/** "2:30 PM – 2:38 PM", each on the clocks of its station; without a zone, on the other's, which is minutes away. */
export function getFlightTimes({ departureDatetime, arrivalDatetime, originTimeZone, destinationTimeZone }: Leg) {
  const departure = formatPlaceTime(departureDatetime, originTimeZone ?? destinationTimeZone, 'h:mm A');
  const arrival = formatPlaceTime(arrivalDatetime, destinationTimeZone ?? originTimeZone, 'h:mm A');
  return joinTimes(departure, arrival);
}

export const getFlightDay = ({ departureDatetime, originTimeZone, destinationTimeZone }: Leg, pattern = 'ddd, MMM D') =>
  formatPlaceTime(departureDatetime, originTimeZone ?? destinationTimeZone, pattern);

/** The two stations, one above the other and joined by a line. */
export function Stations({ leg }: { leg: Leg }) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.stations}>
      <View style={styles.connector}>
        <View style={styles.dot} />
        <View style={styles.line} />
        <View style={styles.dot} />
      </View>
      <View style={styles.names}>
        <Secondary.Sm>{leg.originStationName || leg.originStationCode}</Secondary.Sm>
        <Secondary.Sm>{leg.destinationStationName || leg.destinationStationCode}</Secondary.Sm>
      </View>
    </View>
  );
}

export function HelicopterPicture({ size }: { size: number }) {
  const { helicopterUrl } = useBladeContent();
  const side = { width: size, height: size, borderRadius: 10 };
  return helicopterUrl ? <CoreImage source={{ uri: helicopterUrl }} style={side} alt="" /> : <View style={side} />;
}

/** A flight in short, as the fare sheet shows it. */
export function BladeFlightSnippet({ leg, children }: { leg: Leg; children?: ReactNode }) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.snippet}>
      <HelicopterPicture size={48} />
      <View style={styles.fill}>
        <Strong.Xs tabular>{getFlightTimes(leg)}</Strong.Xs>
        <Stations leg={leg} />
        {children}
      </View>
    </View>
  );
}

const themedStyles = createThemedStyleSheet({
  fill: { flex: 1, gap: 6 },
  stations: { flexDirection: 'row', gap: 10 },
  connector: { width: 6, alignItems: 'center', paddingVertical: 7 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: 'theme:element/foreground/contour/outline' },
  line: { flex: 1, width: 1, backgroundColor: 'theme:element/foreground/contour/outline' },
  names: { flex: 1, gap: 4 },
  snippet: {
    flexDirection: 'row',
    gap: 12,
    padding: 16,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: 'theme:element/foreground/contour/divider',
  },
});
