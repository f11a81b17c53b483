import { getFormDraftKey } from '@core/features/store/form-drafts';
import type { ReactNode } from 'react';
import type { RideInvitationOffer } from './invitation-offer';
import { MemberRideForm } from './MemberRideForm';
import type { PaidBooking } from './parts/BookedRide';
import { BlacklaneScrollViewHeader, LyftScrollViewHeader } from './parts/headers';
import type { RidePartner } from './payment/payment-breakdown';
import { DEFAULT_HEADER_TITLE } from './texts';

interface Props {
  partner: RidePartner;
  invitation: RideInvitationOffer;
  onGoBack: () => void;
  onBooked: (booking: PaidBooking) => void;
  /** Above the form. */
  children?: ReactNode;
}

interface PageProps {
  title?: string;
  onGoBack: () => void;
  footer?: ReactNode;
  children?: ReactNode;
}

const HEADERS = {
  lyft: ({ title = DEFAULT_HEADER_TITLE, ...page }: PageProps) => <LyftScrollViewHeader {...page} title={title} />,
  blacklane: ({ title = DEFAULT_HEADER_TITLE, ...page }: PageProps) => (
    <BlacklaneScrollViewHeader {...page} title={title} />
  ),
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
