import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { getRideBookingState } from '@travel/blacklane/booking';
import type { BlacklaneBooking } from '@travel/blacklane/types';
import { isPendingBladeBooking } from '@travel/blade/bookings';
import type { BladeReservation } from '@travel/blade/types';
import { formatBookedTime } from '@travel/dates';
import type { HotelBookingRecord } from '@travel/hotels/types';
import {
  getBladeTimelineNodeDetails,
  getFlightTimelineNodeDetails,
  getHotelTimelineNodeDetails,
  getRideTimelineNodeDetails,
} from '@travel/itinerary/node-texts';
import { travelStrings } from '@travel/texts/travel';
import type { ItineraryItem, TripFlightBooking } from '@travel/trips/types';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { FlightBooking, HotelBooking } from '../../../parts/booking-cards';
import { TimelineNode, TimelineNodeWrapper } from '../../../parts/timeline';
import { toRecommendationParams } from '../../advisor/parts/RecommendationCard';
import { useBlacklaneSearchSheetContent } from '../../chauffeur/content';
import { RideRoute } from '../../chauffeur/parts/route';
import { ActivityNode } from './ActivityNode';
import { RouteStations } from './RouteStations';

interface OpenBookingProps {
  /** Of a booking that the member hasn't made yet. */
  onOpenProposal?: () => void;
}

const RECORDS: Partial<Record<string, string>> = {
  FLIGHT: 'Flight',
  HOTEL: 'Hotel stay',
  BLADE: 'Helicopter flight',
  BLACKLANE: 'Chauffeur ride',
};

/** An entry that came without its record. */
const BareNode = ({ item: { type, datetime } }: { item: ItineraryItem }) => (
  <TimelineNode time={formatBookedTime(datetime, 'h:mm A')} title={RECORDS[type] ?? 'Planned'} />
);

export function FlightNode({ flight, onOpenProposal }: OpenBookingProps & { flight: TripFlightBooking }) {
  const details = getFlightTimelineNodeDetails(flight);
  if (!details) return null;
  return (
    <TimelineNode
      time={details.departureTimeWithTimezone}
      title={details.title}
      content={<FlightBooking booking={flight} isPressable showBookedStatus={false} onOpenProposal={onOpenProposal} />}
    />
  );
}

export function HotelNode({ hotel, onOpenProposal }: OpenBookingProps & { hotel: HotelBookingRecord }) {
  const { time, title } = getHotelTimelineNodeDetails(hotel);
  return (
    <TimelineNode
      time={time}
      title={title}
      content={<HotelBooking booking={hotel} isPressable showBookedStatus={false} onOpenProposal={onOpenProposal} />}
    />
  );
}

interface RouteCardProps {
  onPress?: () => void;
  children: ReactNode;
}

function RouteCard({ onPress, children }: RouteCardProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <PressTarget
      role="button"
      isInteractive={onPress !== undefined}
      onPress={onPress}
      style={styles.card}
      pressedStyle={styles.pressed}
    >
      {children}
    </PressTarget>
  );
}

const PendingBadge = () => (
  <Badge content={travelStrings.PENDING} leftIcon="hourglass-fill" size="small" color="secondary" />
);

export function BladeNode({ blade }: { blade: BladeReservation }) {
  const { navigateTo } = useZelkNavigation();
  const { title, departureTimeWithTimezone, arrivalTimeWithTimezone } = getBladeTimelineNodeDetails(blade);
  const { bladeOrderId, originStationName, originStationCode, destinationStationName, destinationStationCode } = blade;
  return (
    <TimelineNode
      time={departureTimeWithTimezone}
      arrivalTime={arrivalTimeWithTimezone}
      title={title}
      content={
        <RouteCard onPress={bladeOrderId ? () => navigateTo('BladeBooking', { bladeOrderId }) : undefined}>
          <View style={styles.record}>
            {isPendingBladeBooking(blade) && <PendingBadge />}
            <RouteStations
              stations={[
                { icon: 'plane-takeoff-regular', text: originStationName || originStationCode || '' },
                { icon: 'plane-landing-regular', text: destinationStationName || destinationStationCode || '' },
              ]}
            />
          </View>
        </RouteCard>
      }
    />
  );
}

function BlacklaneNode({ ride }: { ride: BlacklaneBooking }) {
  const { navigateTo } = useZelkNavigation();
  const { blacklaneLogoUrl } = useBlacklaneSearchSheetContent();
  const { time, title } = getRideTimelineNodeDetails(ride);
  return (
    <TimelineNode
      time={time}
      title={title}
      content={
        <RouteCard onPress={() => navigateTo('BlacklaneTripDetails', { bookingId: ride.bookingId })}>
          {blacklaneLogoUrl && <Thumbnail variant="image" size="sm" src={blacklaneLogoUrl} />}
          <View style={styles.record}>
            {getRideBookingState(ride) === 'pending' && <PendingBadge />}
            <RideRoute pickup={ride.pickupLocation} dropoff={ride.dropoffLocation} duration={ride.duration} />
          </View>
        </RouteCard>
      }
    />
  );
}

function NodeContent({ item, tripId }: { item: ItineraryItem; tripId: string }) {
  const { navigateTo } = useZelkNavigation();
  const { status, flightBooking, hotelBooking, bladeBooking, blacklaneBooking, activity } = item;
  const onOpenProposal =
    status === 'RECOMMENDED' ? () => navigateTo('TripRecommendation', toRecommendationParams(tripId, item)) : undefined;
  if (flightBooking?.slices?.[0]?.segments[0])
    return <FlightNode flight={flightBooking} onOpenProposal={onOpenProposal} />;
  if (hotelBooking) return <HotelNode hotel={hotelBooking} onOpenProposal={onOpenProposal} />;
  if (bladeBooking) return <BladeNode blade={bladeBooking} />;
  if (blacklaneBooking) return <BlacklaneNode ride={blacklaneBooking} />;
  if (activity) return <ActivityNode item={item} activity={activity} tripId={tripId} />;
  return <BareNode item={item} />;
}

export const ItineraryNode = (props: { item: ItineraryItem; tripId: string }) => (
  <TimelineNodeWrapper item={props.item}>
    <NodeContent {...props} />
  </TimelineNodeWrapper>
);

const styles = StyleSheet.create({ record: { flex: 1, gap: 8 } });

const themedStyles = createThemedStyleSheet({
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  pressed: { opacity: 0.8 },
});
