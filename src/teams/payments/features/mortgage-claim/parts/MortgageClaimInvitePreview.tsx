import { UWM_CUSTOMER_CARE_PHONE } from '@core/features/mortgage/constants';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import type { IconToken } from '@kit/icons/icon-token';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { InnMortgageEvents, trackInnMortgageClick } from '../../mortgage/events';
import {
  CLAIM_FAILED,
  formatClaimTooEarlyDate,
  getClaimTooEarlyDateFromSignupClaim,
  isClaimTooEarlySignupClaim,
  isNextEligibleDateReached,
} from '../rules';
import { buildClaimTooEarlyHeading, CLAIM_TOO_EARLY_DESCRIPTION } from '../texts';
import type { useClaimBlockStatus } from '../use-claim-status';
import { useLoanMatchContinue } from '../use-loan-match';
import { MortgageClaimEligiblePreview } from './MortgageClaimEligiblePreview';

interface BannerProps {
  /** More actions. */
  children?: ReactNode;
}

const Banner = ({ icon, title, text, children }: BannerProps & { icon: IconToken; title: string; text: string }) => (
  <Card layout="balanced" shadowMode="xSmallBottom">
    <Box gap="between-md">
      <Thumbnail icon={icon} />
      <Heading.Md>{title}</Heading.Md>
      <Secondary.Sm>{text}</Secondary.Sm>
      {children}
    </Box>
  </Card>
);

export const MortgageClaimTooEarlyBanner = ({ date, children }: BannerProps & { date: string | null }) => (
  <Banner
    icon="hourglass-regular"
    title={buildClaimTooEarlyHeading(formatClaimTooEarlyDate(date))}
    text={CLAIM_TOO_EARLY_DESCRIPTION}
  >
    {children}
  </Banner>
);

type Status = ReturnType<typeof useClaimBlockStatus>;

/** The device's day can run ahead of the servicer's, so only the service says when a block has ended. */
const CheckAgainButton = ({ status: { nextEligibleDate, isFetching, refetch } }: { status: Status }) =>
  useClock(() => isNextEligibleDateReached(nextEligibleDate)) && (
    <Button
      content="Check again"
      color="secondary"
      size="large"
      behavior="fill"
      isLoading={isFetching}
      onPress={() => void refetch()}
    />
  );

export function MortgageClaimFailureBanner({ status, children }: BannerProps & { status: Status }) {
  const { isContinuing, continueToConnect } = useLoanMatchContinue();
  const help = `Need help? Call UWM at ${UWM_CUSTOMER_CARE_PHONE}.`;
  if (status.isBlocked) {
    const date = formatClaimTooEarlyDate(status.nextEligibleDate);
    return (
      <Banner
        icon="lock-regular"
        title="We’ve paused access to keep your loan safe"
        text={`There were too many attempts. You can try again ${date ? `on ${date}, Eastern time` : 'soon'}. ${help}`}
      >
        <CheckAgainButton status={status} />
        {children}
      </Banner>
    );
  }
  return (
    <Banner
      icon="warning-circle-regular"
      title="We couldn’t verify your loan"
      text={`Make sure your information exactly matches your mortgage documents. ${help}`}
    >
      <Button content="Try again" size="large" behavior="fill" isLoading={isContinuing} onPress={continueToConnect} />
      {children}
    </Banner>
  );
}

/** Where the member's claim stands, and how claiming works. */
export default function MortgageClaimInvitePreview({ status, onDismiss }: { status: Status; onDismiss?: () => void }) {
  const { lastAttemptStatus, lastAttemptErrorCode: code, nextEligibleDate } = status;
  const claim = { status: lastAttemptStatus, claimError: { code, nextEligibleDate } };
  const isTooEarly = isClaimTooEarlySignupClaim(claim);
  const isWaiting = isTooEarly && status.isBlocked;
  const isHeldUp = !isWaiting && (status.isBlocked || (!isTooEarly && lastAttemptStatus === CLAIM_FAILED));

  function dismiss() {
    trackInnMortgageClick(InnMortgageEvents.CLICK_DISMISS_CLAIM, { source: 'invite-preview' });
    onDismiss?.();
  }
  const dismissButton = onDismiss && <Button content="Dismiss" treatment="ghost" behavior="fill" onPress={dismiss} />;

  return (
    <Box gap="between-2xl" testID="mortgage-claim">
      {isWaiting && (
        <MortgageClaimTooEarlyBanner date={getClaimTooEarlyDateFromSignupClaim(claim)}>
          <CheckAgainButton status={status} />
          {dismissButton}
        </MortgageClaimTooEarlyBanner>
      )}
      {isHeldUp && <MortgageClaimFailureBanner status={status}>{dismissButton}</MortgageClaimFailureBanner>}
      <MortgageClaimEligiblePreview canClaim={!isWaiting && !isHeldUp} />
      {!isWaiting && !isHeldUp && dismissButton}
    </Box>
  );
}
