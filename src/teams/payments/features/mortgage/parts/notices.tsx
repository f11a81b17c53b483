/*
 * Renders messages about the loan or the service: an error card, a notice with a button, and an
 * outage banner. The first two can add the servicer's phone number, in which case the message
 * becomes a link that places the call. None of them keeps state, so loading and retrying are up to
 * the caller.
 */
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Body, Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { UWM_PHONE } from '../texts';
import { callServicer } from '../use-loan';

/**
 * The press target wraps the whole text, so a tap on the message calls too, not just one on the
 * number.
 */
const MessageWithPhone = ({ message }: { message: string }) => (
  <PressTarget role="link" onPress={callServicer}>
    <Secondary.Sm>
      {message}
      <Body.Sm color="action/foreground/content/primary">{UWM_PHONE}</Body.Sm>
    </Secondary.Sm>
  </PressTarget>
);

interface ErrorProps {
  heading: string;
  message: string;
  showPhoneNumber?: boolean;
  /** A way to try again. */
  children?: ReactNode;
}

/**
 * The alert role lets assistive technology announce the error when it appears. JSX puts no space
 * between the message and the number, so one is added to the message here.
 */
export const ErrorContent = ({ heading, message, showPhoneNumber = false, children }: ErrorProps) => (
  <Card layout="dense">
    <Box gap="between-sm" role="alert">
      <Heading.Xs>{heading}</Heading.Xs>
      {showPhoneNumber ? <MessageWithPhone message={`${message} `} /> : <Secondary.Sm>{message}</Secondary.Sm>}
      {children}
    </Box>
  </Card>
);

interface NoticeProps {
  message: string;
  buttonLabel: string;
  shouldShowPhoneNumber: boolean;
  isLoading: boolean;
  onViewDetails: () => void;
}

/**
 * The caller owns `isLoading` and has to reset it once the details are ready.
 */
export const LoanStatusNotice = ({
  message,
  buttonLabel,
  shouldShowPhoneNumber,
  isLoading,
  onViewDetails,
}: NoticeProps) => (
  <Box gap="between-sm">
    <Heading.Xs>Important Notice</Heading.Xs>
    {shouldShowPhoneNumber ? <MessageWithPhone message={message} /> : <Secondary.Sm>{message}</Secondary.Sm>}
    <Button
      content={buttonLabel}
      color="secondary"
      size="medium"
      behavior="fill"
      isLoading={isLoading}
      onPress={onViewDetails}
    />
  </Box>
);

export const MortgageOutageBanner = ({ message }: { message: string }) => (
  <NotificationBanner type="warning" leftIconName="warning-regular" description={message} />
);
