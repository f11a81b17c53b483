import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import type { BlacklaneBooking } from '@travel/blacklane/types';
import type { BladeReservation } from '@travel/blade/types';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { RideRoute } from '../../chauffeur/parts/route';
import { RouteStations } from './RouteStations';

interface LookProps {
  logoUrl?: string;
  /** Says what the booking has come to, unless it is simply booked. */
  badge?: ReactNode;
}

interface RouteCardProps extends LookProps {
  /** Opens the booking. */
  onPress?: () => void;
  /** The route. */
  children: ReactNode;
}

function RouteCard({ logoUrl, badge, onPress, children }: RouteCardProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <PressTarget
      role="button"
      isInteractive={onPress !== undefined}
      onPress={onPress}
      style={styles.card}
      pressedStyle={styles.pressed}
    >
      {logoUrl && <Thumbnail variant="image" size="sm" src={logoUrl} style={styles.logo} />}
      <View style={styles.route}>{children}</View>
      {badge}
    </PressTarget>
  );
}

export function TransferCard({ transfer, ...look }: LookProps & { transfer: BladeReservation }) {
  const { navigateTo } = useZelkNavigation();
  const { bladeOrderId, originStationName, originStationCode, destinationStationName, destinationStationCode } =
    transfer;
  return (
    <RouteCard {...look} onPress={bladeOrderId ? () => navigateTo('BladeBooking', { bladeOrderId }) : undefined}>
      <RouteStations
        stations={[
          { icon: 'plane-takeoff-regular', text: originStationName || originStationCode || '' },
          { icon: 'plane-landing-regular', text: destinationStationName || destinationStationCode || '' },
        ]}
      />
    </RouteCard>
  );
}

export function RideCard({ ride, ...look }: LookProps & { ride: BlacklaneBooking }) {
  const { navigateTo } = useZelkNavigation();
  const { bookingId, pickupLocation, dropoffLocation, duration } = ride;
  return (
    <RouteCard {...look} onPress={() => navigateTo('BlacklaneTripDetails', { bookingId })}>
      <RideRoute pickup={pickupLocation} dropoff={dropoffLocation} duration={duration} />
    </RouteCard>
  );
}

const themedStyles = createThemedStyleSheet({
  /** On a narrow phone the badge goes under the route. */
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  logo: { alignSelf: 'flex-start' },
  route: { flex: 1, minWidth: 150 },
  pressed: { opacity: 0.8 },
});
