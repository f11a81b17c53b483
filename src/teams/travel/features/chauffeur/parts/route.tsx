import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { getLocationName } from '@travel/blacklane/booking';
import type { BlacklaneBookingLocation } from '@travel/blacklane/types';
import { StyleSheet, View } from 'react-native';

interface Station {
  icon: IconToken;
  title: string;
  note?: string;
}

/** An address by its first part, over the rest of it; an airport by its code. */
function toStation(icon: IconToken, location: BlacklaneBookingLocation): Station {
  if (location.airportIata) {
    return { icon: 'airplane-tilt-regular', title: `${location.airportIata} Airport`, note: location.address ?? '' };
  }
  const [title = '', ...rest] = getLocationName(location).split(', ');
  return { icon, title, note: rest.join(', ') };
}

/** "3 hours" */
export function formatHours(seconds: number): string {
  const hours = Math.round(seconds / 360) / 10;
  return `${hours} ${hours === 1 ? 'hour' : 'hours'}`;
}

interface Props {
  pickup: BlacklaneBookingLocation;
  dropoff?: BlacklaneBookingLocation | null;
  /** In seconds, of a ride by the hour. */
  duration?: number | null;
}

/** Where a ride goes, from top to bottom. */
export function RideRoute({ pickup, dropoff, duration }: Props) {
  const stations: Station[] = [
    toStation('map-pin-regular', pickup),
    dropoff
      ? toStation('flag-regular', dropoff)
      : {
          icon: 'clock-regular',
          // Without it, nobody knows whether the ride is by the hour.
          title: duration ? formatHours(duration) : '',
          note: 'Your chauffeur stays with you',
        },
  ].filter((station): station is Station => station.title !== '');
  return (
    <View>
      {stations.map(({ icon, title, note }, index) => (
        <Box key={icon + title} flexDirection="row" gap="between-md">
          <View style={styles.icons}>
            <Icon token={icon} size="content-sm" color={SECONDARY_COLOR} />
            {index < stations.length - 1 && (
              <Box bg="element/foreground/contour/outline-alternate" style={styles.line} />
            )}
          </View>
          <View style={[styles.text, index < stations.length - 1 && styles.spaced]}>
            <Strong.Xxs mask>{title}</Strong.Xxs>
            {Boolean(note) && <Secondary.Xs mask>{note}</Secondary.Xs>}
          </View>
        </Box>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  icons: { alignItems: 'center', gap: 4 },
  line: { flex: 1, width: 1, minHeight: 12, marginBottom: 4 },
  text: { flex: 1, gap: 1 },
  spaced: { paddingBottom: 16 },
});
