import { useSafeNavigation } from '@app/teams/local-merchants/features/car-service/accessors';
import { useAuthTabShellLoading } from '@app/teams/platform/features/auth/use-token-refresh-state';
import { useAuth } from '@core/features/auth/selectors';
import { useAuthAwareRideShareOffer } from '@core/features/rides/fares';
import type { BookingHandle } from '@core/features/rides/types';
import { Button } from '@kit/controls/buttons/Button';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { useState } from 'react';
import { RideInvitationOffer } from './invitation-offer';
import { MemberRideInvitation } from './MemberRideInvitation';
import { BookedRide } from './parts/BookedRide';
import { OfferDetails, ReservationDetails } from './parts/display';
import { RideInvitationEmptyState, RideInvitationSignInState, RideInvitationState } from './parts/states';
import { INVITATION_MESSAGES } from './texts';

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
  const isRestoringSession = useAuthTabShellLoading();
  const [booked, setBooked] = useState<BookingHandle>();
  const { data, error, isFetching, refetch } = useAuthAwareRideShareOffer(
    { rideshareOfferCode },
    { isAuthenticated, skip: !rideshareOfferCode || isRestoringSession },
  );

  if (!rideshareOfferCode)
    return <RideInvitationEmptyState message={INVITATION_MESSAGES.missing} onGoBack={onGoBack} />;
  if (!data) {
    if (isFetching || !error) return <ScreenLoading />;
    if (error.status === 404) {
      return <RideInvitationEmptyState isError message={INVITATION_MESSAGES.notFound} onGoBack={onGoBack} />;
    }
    return (
      <RideInvitationEmptyState isError message={INVITATION_MESSAGES.failed} onGoBack={onGoBack}>
        <Button content="Try again" color="secondary" behavior="fill" size="large" onPress={() => void refetch()} />
      </RideInvitationEmptyState>
    );
  }

  const invitation = new RideInvitationOffer(data);
  const { offer } = invitation;
  const partner = PARTNERS.find((known) => known === data.provider);
  const common = { provider: data.provider, onGoBack };
  if (!partner) return <RideInvitationState {...common} message={INVITATION_MESSAGES.unsupported} />;

  const bookingHandle = booked ?? data.booking;
  if (bookingHandle) return <BookedRide partner={partner} bookingHandle={bookingHandle} onGoBack={onGoBack} />;

  const obstacle = findObstacle(invitation);
  if (obstacle) return <RideInvitationState {...common} message={obstacle} />;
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
  return <MemberRideInvitation partner={partner} invitation={invitation} onGoBack={onGoBack} onBooked={setBooked} />;
}
