import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { CoreImage } from '@kit/images/CoreImage';
import { Divider } from '@kit/layout/Divider';
import { Secondary, Strong, UsualPrice } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { formatTravelTime } from '@travel/dates';
import type { FlightOffer } from '@travel/flights/types';
import { getHotelBookingDetails } from '@travel/hotels/stays';
import type { ActivityRecommendation, FlightRecommendation, HotelRecommendation } from '@travel/trips/recommendations';
import {
  getFlightRecDetails,
  getHotelRecDetails,
  type RecommendedSliceDisplay,
} from '@travel/trips/recommendations-details';
import { type ItineraryItem, RecommendationReviewState } from '@travel/trips/types';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { FlightRecContent, IconLine } from '../../../parts/booking-cards';
import { CarrierImage } from '../../../parts/CarrierImage';

export function StateBadge({
  state,
  isPreferred = false,
}: {
  state?: RecommendationReviewState;
  isPreferred?: boolean;
}) {
  if (state === RecommendationReviewState.USER_ACCEPTED) {
    return <Badge content="Accepted" leftIcon="check-bold" size="small" color="success" />;
  }
  if (state === RecommendationReviewState.USER_REJECTED) {
    return <Badge content="Declined" size="small" color="secondary" />;
  }
  return isPreferred ? <Badge content="Advisor’s pick" size="small" color="context" /> : null;
}

interface CostProps {
  total: string;
  /** The usual price, struck through. */
  publicTotal?: string;
  note: string | null;
  points: string;
}

function Cost({ total, publicTotal, note, points }: CostProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.cost}>
      {publicTotal && <UsualPrice>{publicTotal}</UsualPrice>}
      {total ? <Strong.Xs tabular>{total}</Strong.Xs> : null}
      {note && (
        <Secondary.Xs tabular style={styles.note}>
          {note}
        </Secondary.Xs>
      )}
      {points ? <Secondary.Xs tabular>{points}</Secondary.Xs> : null}
    </View>
  );
}

interface CardProps {
  onPress?: () => void;
  /** Buttons or a status along the card's foot, outside of what a press opens. */
  footer?: ReactNode;
  children: ReactNode;
}

function Card({ onPress, footer, children }: CardProps) {
  const styles = useThemedStyles(themedStyles);
  return (
    <View style={styles.card}>
      {onPress ? (
        <PressTarget role="button" onPress={onPress} pressedStyle={styles.pressed}>
          {children}
        </PressTarget>
      ) : (
        children
      )}
      {footer && <View style={styles.footer}>{footer}</View>}
    </View>
  );
}

type RecCardProps<Recommendation> = Pick<CardProps, 'onPress' | 'footer'> & {
  recommendation: Recommendation;
  isPreferred?: boolean;
};

export function HotelRecCard({ recommendation, isPreferred, ...card }: RecCardProps<HotelRecommendation>) {
  const styles = useThemedStyles(themedStyles);
  const { hotelDetails, stayDetails } = recommendation.quoteDetails;
  const { checkInDate, checkOutDate } = stayDetails;
  const [room] = hotelDetails.rooms ?? [];
  const details = getHotelRecDetails(hotelDetails, room, room?.rates[0], checkInDate, checkOutDate);
  const { datesText, nightsText } = getHotelBookingDetails(checkInDate, checkOutDate);
  return (
    <Card {...card}>
      <View style={styles.cover}>
        <CoreImage source={{ uri: details.hotelImage }} style={styles.image} alt="" />
        <View style={styles.badge}>
          <StateBadge state={recommendation.state} isPreferred={isPreferred} />
        </View>
      </View>
      <View style={styles.main}>
        <Strong.Xs>{details.hotelName}</Strong.Xs>
        <IconLine icon="star-regular">
          {[
            hotelDetails.rating ? `${hotelDetails.rating}-star hotel` : 'Hotel',
            hotelDetails.neighborhood || details.locationLongCountryName,
          ]
            .filter(Boolean)
            .join(' • ')}
        </IconLine>
        <IconLine icon="calendar-blank-regular">
          {datesText} • {nightsText}
        </IconLine>
      </View>
      <Divider />
      {/* A card that takes a press is one stop as a whole. */}
      <View accessible={!card.onPress} style={styles.bottom}>
        <CoreImage source={{ uri: details.roomImage }} style={styles.thumbnail} alt="" />
        <View style={styles.column}>
          <Strong.Xxs>{details.roomName}</Strong.Xxs>
          <Secondary.Xs>{details.bedText}</Secondary.Xs>
        </View>
        <Cost
          total={details.totalCost}
          publicTotal={details.showStrikethrough ? details.totalCostPublic : undefined}
          note={details.perNightPriceText}
          points={details.costText}
        />
      </View>
    </Card>
  );
}

const toLeg = (details: RecommendedSliceDisplay) => ({
  ...details,
  flightNumber: details.flightNumber ?? '',
  marketingCabinClass: undefined,
  dayBoundaryIndicator: details.dayBoundaryIndicator ?? 0,
});

export function FlightRecLegs({ offer }: { offer: FlightOffer }) {
  const { outboundDetails, inboundDetails } = getFlightRecDetails(offer);
  return (
    <>
      {outboundDetails && <FlightRecContent details={toLeg(outboundDetails)} showTripType={Boolean(inboundDetails)} />}
      {inboundDetails && <FlightRecContent details={toLeg(inboundDetails)} isRoundTrip showTripType />}
    </>
  );
}

export function FlightRecCard({ recommendation, isPreferred, ...card }: RecCardProps<FlightRecommendation>) {
  const styles = useThemedStyles(themedStyles);
  const { state, offerDetails } = recommendation;
  const details = getFlightRecDetails(offerDetails);
  return (
    <Card {...card}>
      <View style={styles.main}>
        {(isPreferred || state !== RecommendationReviewState.USER_REVIEW) && (
          <View style={styles.inlineBadge}>
            <StateBadge state={state} isPreferred={isPreferred} />
          </View>
        )}
        <FlightRecLegs offer={offerDetails} />
      </View>
      <Divider />
      <View accessible={!card.onPress} style={styles.bottom}>
        <View style={styles.logo}>
          <CarrierImage url={offerDetails.owner.logoSymbolUrl} width={32} height={32} />
        </View>
        <View style={styles.column}>
          <Strong.Xxs>{offerDetails.owner.name}</Strong.Xxs>
          <Secondary.Xs>{details.cabinAndSeatsText}</Secondary.Xs>
        </View>
        <Cost
          total={details.costCash}
          note={details.passengerCount > 1 ? details.perPassengerCostText || null : null}
          points={details.costText}
        />
      </View>
    </Card>
  );
}

interface ActivityCardProps extends Omit<RecCardProps<ActivityRecommendation>, 'recommendation'> {
  item: ItineraryItem & { activityRecommendation: ActivityRecommendation };
}

export function ActivityRecCard({ item, isPreferred, ...card }: ActivityCardProps) {
  const styles = useThemedStyles(themedStyles);
  const { activityRecommendation, activity, datetime } = item;
  const { title = '', imageUrl } = activityRecommendation.activityDetails;
  const { state } = activityRecommendation;
  const badge = <StateBadge state={state} isPreferred={isPreferred} />;
  const hasBadge = isPreferred || state !== RecommendationReviewState.USER_REVIEW;
  return (
    <Card {...card}>
      {imageUrl ? (
        <View style={styles.cover}>
          <CoreImage source={{ uri: imageUrl }} style={styles.image} alt="" />
          <View style={styles.badge}>{badge}</View>
        </View>
      ) : null}
      <View style={styles.main}>
        {!imageUrl && hasBadge && <View style={styles.inlineBadge}>{badge}</View>}
        <Strong.Xs>{title}</Strong.Xs>
        {datetime !== '' && (
          <IconLine icon="calendar-blank-regular">{formatTravelTime(datetime, DAY_AND_TIME)}</IconLine>
        )}
        {activity?.location?.name && <IconLine icon="map-pin-regular">{activity.location.name}</IconLine>}
        {activity?.description && <Secondary.Sm>{activity.description}</Secondary.Sm>}
      </View>
    </Card>
  );
}

const themedStyles = createThemedStyleSheet({
  card: {
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'theme:element/foreground/contour/divider',
    backgroundColor: 'theme:element/background/surface',
  },
  pressed: { opacity: 0.85 },
  cover: { height: 152, backgroundColor: 'theme:element/background/container-high' },
  image: { width: '100%', height: '100%' },
  badge: { position: 'absolute', top: 12, right: 12 },
  inlineBadge: { flexDirection: 'row' },
  main: { gap: 8, padding: 16 },
  /** The cost moves to a line of its own where the names need the room. */
  bottom: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12, padding: 16 },
  thumbnail: { width: 44, height: 44, borderRadius: 10 },
  logo: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: '#FFFFFF',
  },
  column: { flex: 1, minWidth: 104, gap: 2 },
  note: { textAlign: 'right' },
  cost: { flexShrink: 1, alignItems: 'flex-end', marginLeft: 'auto' },
  footer: { paddingHorizontal: 16, paddingBottom: 16 },
});
