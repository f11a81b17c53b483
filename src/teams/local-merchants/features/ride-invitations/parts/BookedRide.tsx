import { BlacklaneRideStatus, LyftRideStatus } from '@app/teams/local-merchants/features/ride-status/entries';
import { useGetLyftConciergeUserBookingsQuery } from '@core/features/rides/requests';
import type { BookingHandle } from '@core/features/rides/types';
import { TimezoneAwareDateUtils } from '@core/services/time/timezone-aware-date';
import { getDeviceZone } from '@core/services/time/zone-offset';
import { Button } from '@kit/controls/buttons/Button';
import { Card } from '@kit/surfaces/cards/Card';
import type { RidePartner } from '../payment/payment-breakdown';
import { getScheduledRideSubtitle } from '../texts';
import { CardMessage } from './display';
import { BlacklaneScrollViewHeader, LyftScrollViewHeader } from './headers';

interface StatusProps {
  bookingHandle: BookingHandle;
}

/** When the car of a planned ride comes. */
function ScheduleLine({ bookingHandle }: StatusProps) {
  const { data } = useGetLyftConciergeUserBookingsQuery();
  const ride = data?.bookings.find(({ bookingId }) => bookingId === bookingHandle.bookingId);
  if (ride?.lyftRideStatus !== 'scheduled' || !ride.pickupTimeMs) return null;
  const dateTime = new Date(ride.pickupTimeMs).toISOString();
  const pickupDate = new TimezoneAwareDateUtils({ dateTime, timezone: getDeviceZone() });
  return <CardMessage icon="calendar-check-regular" title={getScheduledRideSubtitle({ pickupDate }) ?? ''} />;
}

export const LyftInvitationRideStatus = (props: StatusProps) => (
  <>
    <ScheduleLine {...props} />
    <Card shadowMode="xSmallBottom">
      <LyftRideStatus {...props} />
    </Card>
  </>
);

export const BlacklaneInvitationRideStatus = (props: StatusProps) => (
  <Card shadowMode="xSmallBottom">
    <BlacklaneRideStatus {...props} />
  </Card>
);

const VIEWS = {
  lyft: { Header: LyftScrollViewHeader, Status: LyftInvitationRideStatus },
  blacklane: { Header: BlacklaneScrollViewHeader, Status: BlacklaneInvitationRideStatus },
};

interface Props extends StatusProps {
  partner: RidePartner;
  onGoBack: () => void;
}

/** Follows a ride that is booked. */
export function BookedRide({ partner, bookingHandle, onGoBack }: Props) {
  const { Header, Status } = VIEWS[partner];
  return (
    <Header
      title="Your ride"
      onGoBack={onGoBack}
      footer={<Button content="Done" size="large" behavior="fill" onPress={onGoBack} />}
    >
      <Status bookingHandle={bookingHandle} />
    </Header>
  );
}
