import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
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
import { FlightBooking, HotelBooking } from '../../../parts/booking-cards';
import { TimelineNode, TimelineNodeWrapper } from '../../../parts/timeline';
import { toRecommendationParams } from '../../advisor/parts/RecommendationCard';
import { useBlacklaneSearchSheetContent } from '../../chauffeur/content';
import { ActivityNode } from './ActivityNode';
import { RideCard, TransferCard } from './route-cards';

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

const PendingBadge = () => (
  <Badge content={travelStrings.PENDING} leftIcon="hourglass-fill" size="small" color="secondary" />
);

export function BladeNode({ blade }: { blade: BladeReservation }) {
  const { title, departureTimeWithTimezone, arrivalTimeWithTimezone } = getBladeTimelineNodeDetails(blade);
  return (
    <TimelineNode
      time={departureTimeWithTimezone}
      arrivalTime={arrivalTimeWithTimezone}
      title={title}
      content={<TransferCard transfer={blade} badge={isPendingBladeBooking(blade) && <PendingBadge />} />}
    />
  );
}

function BlacklaneNode({ ride }: { ride: BlacklaneBooking }) {
  const { blacklaneLogoUrl } = useBlacklaneSearchSheetContent();
  const { time, title } = getRideTimelineNodeDetails(ride);
  const isPending = getRideBookingState(ride) === 'pending';
  return (
    <TimelineNode
      time={time}
      title={title}
      content={<RideCard ride={ride} logoUrl={blacklaneLogoUrl ?? undefined} badge={isPending && <PendingBadge />} />}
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
