import { isAwaitedInVain, isChauffeurAwaitedInVain } from '@app/teams/local-merchants/features/car-service/accessors';
import { BlacklaneRideStatus, LyftRideStatus } from '@app/teams/local-merchants/features/ride-status/entries';
import { useChauffeurBooking } from '@app/teams/local-merchants/features/ride-status/use-chauffeur-booking';
import { useRide } from '@app/teams/local-merchants/features/ride-status/use-ride';
import { useCheckRideStatus } from '@core/features/rides/check-ride';
import { useGetLyftConciergeUserBookingsQuery } from '@core/features/rides/requests';
import { getHeaderType } from '@core/features/rides/rideshare-status';
import { isBlacklaneCancelStatus, isBookingVoid } from '@core/features/rides/rules';
import type { BookingHandle } from '@core/features/rides/types';
import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ValueLine } from '@kit/screen/rows';
import { Card } from '@kit/surfaces/cards/Card';
import { useEffect } from 'react';
import type { RidePartner } from '../payment/payment-breakdown';
import { getScheduledRideSubtitle, toPickupDate } from '../texts';
import { CardMessage } from './display';
import { BlacklaneScrollViewHeader, LyftScrollViewHeader } from './headers';
import { PriceLines, type RidePayment } from './PriceLines';

/** `payment` is known right after booking. */
export type PaidBooking = BookingHandle & { payment?: RidePayment };

interface StatusProps {
  bookingHandle: BookingHandle;
  payment?: RidePayment;
}

interface PaidProps extends Pick<StatusProps, 'payment'> {
  cents?: Cents;
  isRefunded: boolean;
}

/** Nothing for a ride that a merchant paid in full. The price may have been paid with points and Zelk Cash too. */
function Paid({ cents, payment, isRefunded }: PaidProps) {
  if (payment && !isRefunded) return <PriceLines {...payment} />;
  return cents ? (
    <ValueLine label={isRefunded ? 'Refunded the way you paid' : 'You paid'} value={formatCents(cents)} />
  ) : null;
}

/** The ride as the member's list has it, which is read again whenever the status card finds another status. */
function useListedRide(handle: BookingHandle) {
  const { data, refetch } = useGetLyftConciergeUserBookingsQuery();
  const ride = data?.bookings.find(({ bookingId }) => bookingId === handle.bookingId);
  const status = useCheckRideStatus(handle);
  const isOutdated = ride !== undefined && status !== undefined && ride.lyftRideStatus !== status;
  useEffect(() => {
    if (isOutdated) void refetch();
  }, [isOutdated, status]);
  return ride;
}

function LyftPaid({ bookingHandle, payment }: StatusProps) {
  const ride = useListedRide(bookingHandle);
  return <Paid cents={ride?.priceCents} payment={payment} isRefunded={ride?.paymentStatus === 'REFUNDED'} />;
}

/** What came back for a canceled ride. */
export function LyftRefund({ bookingHandle }: Pick<StatusProps, 'bookingHandle'>) {
  const ride = useListedRide(bookingHandle);
  return ride?.paymentStatus === 'REFUNDED' ? <Paid cents={ride.priceCents} isRefunded /> : null;
}

function BlacklanePaid({ bookingHandle, payment }: StatusProps) {
  const { booking } = useChauffeurBooking(bookingHandle);
  const isRefunded =
    isBookingVoid(booking?.status) || isBlacklaneCancelStatus(booking?.rideDetails?.blacklaneRideStatus);
  return <Paid cents={booking?.bookingDetails.priceCents} payment={payment} isRefunded={isRefunded} />;
}

/** When the car of a planned ride comes. */
function ScheduleLine({ bookingHandle }: StatusProps) {
  const ride = useListedRide(bookingHandle);
  const pickupTimeMs = ride?.lyftRideStatus === 'scheduled' && ride.pickupTimeMs;
  const title = useClock(
    () => (pickupTimeMs && getScheduledRideSubtitle({ pickupDate: toPickupDate(pickupTimeMs) })) || '',
  );
  return title ? <CardMessage icon="calendar-check-regular" title={title} /> : null;
}

export const LyftInvitationRideStatus = (props: StatusProps) => (
  <>
    <ScheduleLine {...props} />
    <Card shadowMode="xSmallBottom">
      <LyftRideStatus {...props} />
    </Card>
    <LyftPaid {...props} />
  </>
);

export const BlacklaneInvitationRideStatus = (props: StatusProps) => (
  <>
    <Card shadowMode="xSmallBottom">
      <BlacklaneRideStatus {...props} />
    </Card>
    <BlacklanePaid {...props} />
  </>
);

function CanceledLyftRide({ bookingHandle }: StatusProps) {
  const ride = useListedRide(bookingHandle);
  const { status } = useRide(bookingHandle);
  const isAwaited = useClock(() => ride !== undefined && isAwaitedInVain(ride));
  const isLost = status.kind === 'ride' && getHeaderType({ rideDetails: status.ride }) === 'error';
  return isAwaited && isLost ? <LyftInvitationRideStatus bookingHandle={bookingHandle} /> : null;
}

function CanceledBlacklaneRide({ bookingHandle }: StatusProps) {
  const { booking } = useChauffeurBooking(bookingHandle);
  const isLost = useClock(() => booking !== undefined && isChauffeurAwaitedInVain(booking));
  return isLost ? <BlacklaneInvitationRideStatus bookingHandle={bookingHandle} /> : null;
}

/**
 * The ride that was booked with an invitation before, if its driver canceled, for as long as the home feed tells it. The
 * invitation can then be used again.
 */
export const CanceledRide = ({ partner, ...props }: StatusProps & { partner: RidePartner }) =>
  partner === 'lyft' ? <CanceledLyftRide {...props} /> : <CanceledBlacklaneRide {...props} />;

const VIEWS = {
  lyft: { Header: LyftScrollViewHeader, Status: LyftInvitationRideStatus },
  blacklane: { Header: BlacklaneScrollViewHeader, Status: BlacklaneInvitationRideStatus },
};

interface Props {
  partner: RidePartner;
  booking: PaidBooking;
  onGoBack: () => void;
}

/** Follows a ride that is booked. */
export function BookedRide({ partner, booking, onGoBack }: Props) {
  const { payment, ...bookingHandle } = booking;
  const { Header, Status } = VIEWS[partner];
  return (
    <Header
      title="Your ride"
      onGoBack={onGoBack}
      footer={<Button content="Done" size="large" behavior="fill" onPress={onGoBack} />}
    >
      <Status bookingHandle={bookingHandle} payment={payment} />
    </Header>
  );
}
