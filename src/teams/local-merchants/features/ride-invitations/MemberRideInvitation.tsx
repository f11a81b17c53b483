import { getFormDraftKey } from '@core/features/rides/form-drafts';
import type { BookingHandle } from '@core/features/rides/types';
import type { ReactNode } from 'react';
import type { RideInvitationOffer } from './invitation-offer';
import { MemberRideForm } from './MemberRideForm';
import { BlacklaneScrollViewHeader, LyftScrollViewHeader } from './parts/headers';
import type { RidePartner } from './payment/payment-breakdown';
import { DEFAULT_HEADER_TITLE } from './texts';

interface Props {
  partner: RidePartner;
  invitation: RideInvitationOffer;
  onGoBack: () => void;
  onBooked: (booking: BookingHandle) => void;
}

interface PageProps {
  onGoBack: () => void;
  footer?: ReactNode;
  children?: ReactNode;
}

const HEADERS = {
  lyft: (page: PageProps) => <LyftScrollViewHeader {...page} title={DEFAULT_HEADER_TITLE} />,
  blacklane: (page: PageProps) => <BlacklaneScrollViewHeader {...page} title={DEFAULT_HEADER_TITLE} />,
};

/** Books the ride that a merchant pays for, in whole or in part. */
export function MemberRideInvitation({ partner, invitation, ...props }: Props) {
  const { provider, rideshareOfferCode, reservation } = invitation.data;
  return (
    <MemberRideForm
      {...props}
      partner={partner}
      Header={HEADERS[partner]}
      config={invitation.getConfig()}
      offer={invitation.offer}
      rideshareOfferCode={rideshareOfferCode}
      reservation={reservation}
      defaultPickupTime={invitation.getDefaultPickupTime()}
      formKey={getFormDraftKey({ provider, rideshareOfferCode })}
      source="INVITE"
    />
  );
}
