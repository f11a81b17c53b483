import { useSafeNavigation } from '@app/teams/local-merchants/features/car-service/accessors';
import { FullScreenLoadingZelkBricks } from '@app/teams/local-merchants/features/car-service/parts/controls';
import { useAuth } from '@core/features/auth/selectors';
import { useAuthAwareRideShareOffer } from '@core/features/rides/fares';
import { keepInvitedRide, useInvitedRides } from '@core/features/rides/invited-rides';
import type { BookingHandle } from '@core/features/rides/types';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { useClock } from '@core/services/time/use-time';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { useEffect, useState } from 'react';
import { RideInvitationOffer } from './invitation-offer';
import { MemberRideInvitation } from './MemberRideInvitation';
import { BookedRide, CanceledRide, type PaidBooking } from './parts/BookedRide';
import { OfferDetails, ReservationDetails } from './parts/display';
import { RideInvitationEmptyState, RideInvitationSignInState, RideInvitationState } from './parts/states';
import { describeStart, INVITATION_MESSAGES } from './texts';

const PARTNERS = ['lyft', 'blacklane'] as const;

/** Why an invitation can't be booked, or nothing. */
function findObstacle({ status, isExpired }: RideInvitationOffer): string | undefined {
  if (status === 'redeemed' || status === 'reserved') return INVITATION_MESSAGES.redeemed;
  if (status === 'revoked') return INVITATION_MESSAGES.revoked;
  return isExpired ? INVITATION_MESSAGES.expired : undefined;
}

export function RideInvitation({ rideshareOfferCode = '' }: { rideshareOfferCode?: string }) {
  const { goBack: onGoBack } = useSafeNavigation();
  const { isAuthenticated } = useAuth();
  /** Kept after a cancellation, when the invitation can be used again, so that the member sees how the ride ended. */
  const [booked, setBooked] = useState<PaidBooking>();
  /** For an offer that doesn't name its ride, or no longer does since that was canceled. */
  const keptBooking = useInvitedRides()[rideshareOfferCode];
  const { data, error, isFetching, refetch } = useAuthAwareRideShareOffer(
    { rideshareOfferCode },
    { isAuthenticated, skip: !rideshareOfferCode },
  );

  const keepRide = (booking: BookingHandle) =>
    keepInvitedRide(rideshareOfferCode, { ...booking, isChauffeur: data?.provider === 'blacklane' });
  // The answer to the booking may have been lost, and the home feed leads only to rides that it knows of.
  const namedBooking = data?.booking;
  const isNews = namedBooking !== undefined && namedBooking.bookingId !== keptBooking?.bookingId;
  useEffect(() => {
    if (isNews) keepRide(namedBooking);
  }, [isNews]);

  const invitation = data && new RideInvitationOffer(data);
  // The form takes the place of this text when the time has come.
  const startText = useClock(() => (invitation?.beginsAtMs ? describeStart(invitation.beginsAtMs) : ''));
  // It may end while its form is open, and with it the price that the form shows.
  const obstacle = useClock(() => (invitation ? findObstacle(invitation) : undefined));

  if (!rideshareOfferCode)
    return <RideInvitationEmptyState message={INVITATION_MESSAGES.missing} onGoBack={onGoBack} />;
  if (!invitation) {
    if (isFetching || (!error && data === undefined)) return <FullScreenLoadingZelkBricks />;
    if (!error || isNotFound(error)) {
      return <RideInvitationEmptyState isError message={INVITATION_MESSAGES.notFound} onGoBack={onGoBack} />;
    }
    return (
      <RideInvitationEmptyState
        isError
        message={getErrorMessage(error, INVITATION_MESSAGES.failed)}
        onGoBack={onGoBack}
      >
        <RetryButton color="secondary" behavior="fill" size="large" onRetry={refetch} />
      </RideInvitationEmptyState>
    );
  }

  const { offer } = invitation;
  const partner = PARTNERS.find((known) => known === data.provider);
  const common = { provider: data.provider, onGoBack };
  if (!partner) return <RideInvitationState {...common} message={INVITATION_MESSAGES.unsupported} />;

  const isUsed = obstacle === INVITATION_MESSAGES.redeemed;
  const booking = data.booking ?? (isUsed && isAuthenticated ? keptBooking : undefined);
  if (booking && !booked) setBooked(booking);
  if (booked) return <BookedRide partner={partner} booking={booked} onGoBack={onGoBack} />;

  if (isUsed && !isAuthenticated) {
    return <RideInvitationSignInState {...common} isUsed rideshareOfferCode={rideshareOfferCode} message={obstacle} />;
  }
  const canceledRide = keptBooking && <CanceledRide partner={partner} bookingHandle={keptBooking} />;
  if (obstacle) {
    return (
      <RideInvitationState {...common} message={obstacle}>
        {canceledRide}
      </RideInvitationState>
    );
  }
  if (!isAuthenticated) {
    return (
      <RideInvitationSignInState
        {...common}
        rideshareOfferCode={rideshareOfferCode}
        message={INVITATION_MESSAGES.signIn}
      >
        {offer && <OfferDetails title={offer.title} subtitle={offer.description} />}
        {data.reservation && <ReservationDetails reservation={data.reservation} />}
      </RideInvitationSignInState>
    );
  }
  if (startText) return <RideInvitationState {...common} message={startText} />;

  function keepBooking(made: PaidBooking) {
    keepRide(made);
    setBooked(made);
  }
  return (
    <MemberRideInvitation
      // Once the reservation is moved, the form starts over with the pickup time that goes with it.
      key={data.reservation?.reservationTime}
      partner={partner}
      invitation={invitation}
      onGoBack={onGoBack}
      onBooked={keepBooking}
    >
      {canceledRide}
    </MemberRideInvitation>
  );
}
