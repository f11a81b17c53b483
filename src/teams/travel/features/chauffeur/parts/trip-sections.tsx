import { useGetBlacklaneAssetsQuery } from '@core/features/rides/requests';
import { getBlacklaneVehicleDetails } from '@core/features/rides/ride-types';
import { formatCardName } from '@core/features/wallet/method-names';
import { asDollars, type Cents } from '@core/services/format/money';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { openExternalLink } from '@core/services/links/open-link';
import { DAY_AND_TIME } from '@core/services/time/date-pattern';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Badge } from '@kit/controls/badges/Badge';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { Divider } from '@kit/layout/Divider';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Body, Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { formatAmount, formatPoints } from '@travel/amounts';
import { getRideBookingState, getRidePriceCents } from '@travel/blacklane/booking';
import type {
  BlacklaneBooking,
  BlacklaneBookingDetails,
  BlacklanePayment,
  BlacklaneRideStatusRecord,
} from '@travel/blacklane/types';
import { formatPlaceTime } from '@travel/dates';
import { blacklaneStrings } from '@travel/texts/ground-transport';
import { travelStrings } from '@travel/texts/travel';
import { StyleSheet, View } from 'react-native';
import { BookingReferenceNumber } from '../../../parts/BookingReferenceNumber';
import { PriceCard } from '../../travel-checkout/parts/booking-details';
import { useBlacklaneConfiguration } from '../content';
import { getStatusText } from '../status-text';
import { RideMap } from './RideMap';
import { getRideStepIndex, RideStepper } from './RideStepper';
import { RideRoute } from './route';
import { Capacity } from './VehicleClassSelector';

interface BookingProps {
  booking: BlacklaneBookingDetails;
}

interface RideProps {
  ride: BlacklaneRideStatusRecord;
}

const Meta = ({ icon, text }: { icon: IconToken; text: string }) => (
  <Box flexDirection="row" alignItems="center" gap="between-2xs" style={{ flexShrink: 1 }}>
    <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
    <Secondary.Sm style={{ flexShrink: 1 }}>{text}</Secondary.Sm>
  </Box>
);

/** Says that the ride was never booked. */
export const FailedBookingBanner = ({ booking }: BookingProps) => (
  <Box
    role="alert"
    flexDirection="row"
    alignItems="center"
    gap="between-md"
    p="padding-3xl"
    radius="radius-lg"
    bg="validation/background/error-container"
  >
    <Box radius="radius-max" bg="element/background/surface" style={styles.statusIcon}>
      <Icon token="warning-regular" size="content-xs" color="validation/foreground/content/error" />
    </Box>
    <Body.Sm color="validation/foreground/content/on-error-container" style={styles.text}>
      {travelStrings.BOOKING_FAILED_MESSAGE}{' '}
      {booking.payment?.refundedCents ? 'You got a full refund.' : travelStrings.PAID_BACK}
    </Body.Sm>
  </Box>
);

/** When the car comes, what is happening with the ride, and the number that the partner knows it by. */
export function TripHero({ booking, ride }: BookingProps & Partial<RideProps>) {
  const { title, text, isWaiting, isProblem } = getStatusText({ ...booking, ...ride });
  const goodIcon = isWaiting ? 'hourglass-regular' : 'check-bold';
  const vehicle = getBlacklaneVehicleDetails(booking.rideType);
  const atPickup = (pattern: string) => formatPlaceTime(booking.scheduledPickupTime, booking.pickupTimezone, pattern);
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box gap="between-md">
        <Box flexDirection="row" alignItems="center" gap="between-md">
          <CoreImage source={{ uri: vehicle.imageSrc }} alt="" style={styles.thumbnail} />
          <View style={styles.text}>
            <Strong.Xs>{vehicle.title}</Strong.Xs>
            <Box flexDirection="row" flexWrap="wrap" gap="between-sm">
              <Meta icon="calendar-regular" text={atPickup('ddd, MMM D, YYYY')} />
              <Meta icon="clock-regular" text={atPickup('h:mm A')} />
            </Box>
          </View>
        </Box>
        <Divider />
        <Box role="status" flexDirection="row" alignItems="center" gap="between-md">
          <Box
            radius="radius-max"
            bg={isProblem ? 'validation/background/error-container' : 'validation/background/success-container'}
            style={styles.statusIcon}
          >
            <Icon
              token={isProblem ? 'x-regular' : goodIcon}
              size="content-xs"
              color={isProblem ? 'validation/foreground/content/error' : 'validation/foreground/content/success'}
            />
          </Box>
          <View style={styles.text}>
            <Strong.Xs>{title}</Strong.Xs>
            {Boolean(text) && <Secondary.Sm>{text}</Secondary.Sm>}
          </View>
        </Box>
        {getRideBookingState(booking) !== 'failed' && (
          <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="between-sm">
            <Secondary.Sm>Booking reference</Secondary.Sm>
            <BookingReferenceNumber bookingRef={booking.bookingId} />
          </Box>
        )}
      </Box>
    </Card>
  );
}

export const TripItinerary = ({ booking }: BookingProps) => (
  <RowGroup title="Route">
    <Box gap="between-lg" py="padding-3xl">
      <Strong.Xs>{formatPlaceTime(booking.scheduledPickupTime, booking.pickupTimezone, DAY_AND_TIME)}</Strong.Xs>
      <RideRoute pickup={booking.pickupLocation} dropoff={booking.dropoffLocation} duration={booking.duration} />
    </Box>
  </RowGroup>
);

export function VehicleClassCard({ booking }: BookingProps) {
  const { title, subtitle, capacity, luggage, imageSrc } = getBlacklaneVehicleDetails(booking.rideType);
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box flexDirection="row" alignItems="center" gap="between-md">
        <CoreImage source={{ uri: imageSrc }} alt="" style={styles.vehicle} />
        <View style={styles.text}>
          <Strong.Xxs>{title}</Strong.Xxs>
          {subtitle !== '' && (
            <>
              <Secondary.Xs>{subtitle}</Secondary.Xs>
              <Capacity passengers={capacity} luggage={luggage} />
            </>
          )}
        </View>
      </Box>
    </Card>
  );
}

/** Where the car is and how far the ride has come. */
export function RideTrackingCard({ ride }: RideProps) {
  const step = getRideStepIndex(ride.blacklaneRideStatus);
  if (!step.visible) return null;
  return (
    <Box
      bg="element/background/surface"
      borderColor="element/foreground/contour/divider"
      radius="radius-lg"
      style={styles.tracking}
    >
      <RideMap ride={ride} />
      <Box p="padding-3xl">
        <RideStepper activeIndex={step.activeIndex} />
      </Box>
    </Box>
  );
}

/** Who drives, and how to know the car. */
export function ChauffeurCard({ ride }: RideProps) {
  const column = useTextColumn();
  const { chauffeur, vehicle } = ride;
  if (!chauffeur) return null;
  const { title, firstName, phone, imageUrl } = chauffeur;
  const name = firstName ? [title, firstName].filter(Boolean).join(' ') : 'Chauffeur';
  return (
    <Box gap="between-sm">
      <SectionHeading title="Your chauffeur" />
      <Card layout="dense" shadowMode="xSmallBottom">
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="between-md">
          {imageUrl && <CoreImage source={{ uri: imageUrl }} alt="" style={styles.photo} />}
          <View style={column}>
            <Strong.Xs>{name}</Strong.Xs>
            {vehicle && (
              <>
                <Secondary.Sm>{[vehicle.color, vehicle.model].filter(Boolean).join(' ')}</Secondary.Sm>
                {vehicle.plate && <Badge content={vehicle.plate} color="secondary" size="small" style={styles.plate} />}
              </>
            )}
          </View>
          {phone && (
            <Box flexDirection="row" gap="between-xs">
              <ButtonIcon
                icon="chat-circle-regular"
                color="secondary"
                accessibilityLabel={`Text ${name}`}
                onPress={() => void openExternalLink(`sms:${phone}`)}
              />
              <ButtonIcon
                icon="phone-regular"
                color="secondary"
                accessibilityLabel={`Call ${name}`}
                onPress={() => void openExternalLink(`tel:${phone}`)}
              />
            </Box>
          )}
        </Box>
      </Card>
    </Box>
  );
}

/** Where the passenger and the chauffeur meet; nothing when nobody says. */
export function MeetingPoint({ booking }: { booking: Pick<BlacklaneBooking, 'bookingDetails'> }) {
  const { currentData: assets, isLoading } = useGetBlacklaneAssetsQuery({});
  const configuration = useBlacklaneConfiguration();
  const text = assets?.meetAndGreet.full || configuration?.meetAndGreetFull || booking.bookingDetails.pickupSign;
  // The others may name another place to meet.
  if (useBriefWait(isLoading)) return <Skeleton width="100%" height={140} borderRadius={16} />;
  if (!text) return null;
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box flexDirection="row" gap="between-md">
        <Icon token="map-pin-fill" size="content-md" color="action/foreground/content/context" />
        <View style={styles.text}>
          <Heading.Xs weight="standard" color="action/foreground/content/context">
            {blacklaneStrings.MEETING_POINT}
          </Heading.Xs>
          <Body.Sm color="action/foreground/content/context">{text}</Body.Sm>
        </View>
      </Box>
    </Card>
  );
}

interface PassengerProps extends BookingProps {
  isOver: boolean;
}

export function PassengerCard({ booking, isOver }: PassengerProps) {
  const { firstName, lastName, phoneNumber } = booking.passengerDetails;
  const { airlineCode, flightNumber } = booking.bookingDetails;
  const name = [firstName, lastName].filter(Boolean).join(' ');
  // A flight that the passenger is driven to doesn't move the pickup.
  const isFollowed = !isOver && booking.pickupLocation.airportIata;
  if (!name) return null;
  return (
    <RowGroup title="Passenger">
      <ItemRow mask icon="user-regular" title={name} note={phoneNumber && formatPhoneNumberIntl(phoneNumber)} />
      {airlineCode && flightNumber && (
        <ItemRow
          icon="airplane-tilt-regular"
          title={`${airlineCode} ${flightNumber}`}
          note={isFollowed ? 'Your chauffeur follows this flight' : undefined}
        />
      )}
    </RowGroup>
  );
}

const toAmount = (cents: Cents | number, currency: string) => formatAmount(asDollars(cents / 100), currency);

interface PriceAndPaymentProps {
  price: NonNullable<BlacklaneBooking['price']>;
  payment: BlacklanePayment;
}

function PriceAndPayment({ price, payment }: PriceAndPaymentProps) {
  const amount = (cents: Cents | number) => toAmount(cents, price.currency);
  const { cardCents, cardBrand, cardLastFour = '', isZelkCard, refundedCents, taxCents = 0 } = payment;
  return (
    <>
      <PriceCard
        lines={[
          { label: 'Ride', value: amount(getRidePriceCents(price) - taxCents) },
          taxCents > 0 && { label: 'Taxes and fees', value: amount(taxCents) },
          payment.zelkCashCents > 0 && { label: 'Zelk Cash', value: amount(-payment.zelkCashCents) },
          payment.points > 0 && { label: formatPoints(payment.points), value: amount(-payment.pointsCents) },
        ]}
        total={{
          label: cardCents > 0 ? formatCardName(isZelkCard ? 'ZELK_CARD' : cardBrand, cardLastFour) : 'Paid by card',
          value: amount(cardCents),
        }}
      />
      {refundedCents > 0 && <Secondary.Sm>{amount(refundedCents)} was refunded the way you paid.</Secondary.Sm>}
    </>
  );
}

export function PaymentSummary({ booking: { price, payment } }: BookingProps) {
  if (!price) return null;
  return (
    <Box gap="between-sm">
      <SectionHeading title="Payment" />
      {payment ? (
        <PriceAndPayment price={price} payment={payment} />
      ) : (
        <PriceCard lines={[]} total={{ label: 'Ride', value: toAmount(getRidePriceCents(price), price.currency) }} />
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  text: { flex: 1, gap: 2 },
  statusIcon: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
  thumbnail: { width: 48, height: 48, borderRadius: 8 },
  vehicle: { width: 96, height: 60, borderRadius: 8 },
  tracking: { borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  photo: { width: 48, height: 48, borderRadius: 24 },
  plate: { alignSelf: 'flex-start', marginTop: 2 },
});
