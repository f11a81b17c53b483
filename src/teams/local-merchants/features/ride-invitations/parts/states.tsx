import type { ComponentProps, ReactNode } from 'react';
import { BookRide, SignIn } from './actions';
import {
  BlacklaneScrollViewHeader,
  DEFAULT_HEADER_MIN_HEIGHT,
  DefaultScrollViewHeader,
  LyftScrollViewHeader,
} from './headers';

interface Props {
  provider?: string;
  message: string;
  isError?: boolean;
  onGoBack: () => void;
  children?: ReactNode;
}

function Header({ provider, message, isError, ...frame }: Props) {
  if (provider === 'blacklane') return <BlacklaneScrollViewHeader {...frame} title={message} />;
  if (provider === 'lyft') return <LyftScrollViewHeader {...frame} title={message} />;
  return <DefaultScrollViewHeader {...frame} title={message} isError={isError} minHeight={DEFAULT_HEADER_MIN_HEIGHT} />;
}

/** An invitation that can't be booked, and why. */
export const RideInvitationState = ({ isError = false, children, ...props }: Props) => (
  <Header {...props} isError={isError}>
    {children}
    <BookRide />
  </Header>
);

export const RideInvitationSignInState = ({
  rideshareOfferCode,
  isUsed,
  children,
  ...props
}: Props & ComponentProps<typeof SignIn>) => (
  <Header {...props}>
    {children}
    <SignIn rideshareOfferCode={rideshareOfferCode} isUsed={isUsed} />
  </Header>
);

/** There is no invitation to show. */
export const RideInvitationEmptyState = (props: Omit<Props, 'provider'>) => <RideInvitationState {...props} />;
