/*
 * Draws the button of a Vellora offer and decides what a press does. `useOfferAction` gathers the
 * sign-in state, the account state, the offer's time window and the app version, and
 * `getOfferAction` turns them into one action. `VelloraOfferCta` then looks that action up in a
 * small table of detours; an action without an entry falls back to the caller's `onPress`. A taken
 * or blocked offer replaces the label and gives the button an `offReason`.
 */
import { isBelowVersion } from '@core/features/app-config/rules';
import { useAuth } from '@core/features/auth/selectors';
import type { VelloraOfferRecord } from '@core/features/member-day/types';
import { isLoyaltyMemberSelector } from '@core/features/user/selectors';
import { getAppVersion } from '@core/services/config/platform-facts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { toInstant } from '@core/services/time/date-time';
import { timeService } from '@core/services/time/time-service';
import { useClock, useTimestamp } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { useSelector } from 'react-redux';
import { formatCollaborationMonth, getOfferAction, type OfferAction } from '../rules';

/** What a press on the offer's button does now. Follows the offer's times. */
export function useOfferAction(offer: VelloraOfferRecord): OfferAction {
  const { isAuthenticated } = useAuth();
  const hasCompleteAccount = Boolean(useSelector(isLoyaltyMemberSelector));
  // The hook supplies a fresh time on its interval, so an offer can open or end while the screen
  // stays mounted. The window includes its start and excludes its end: at exactly `start` the
  // offer is enabled, at exactly `end` it is not. A missing bound leaves that side open.
  const now = useTimestamp({ every: 15_000 });
  const { offerType, enrollmentStartTime: start, enrollmentEndTime: end, minimumAppVersion } = offer;
  return getOfferAction(offerType, {
    isAuthenticated,
    hasCompleteAccount,
    isEnabled: (!start || toInstant(start) <= now) && (!end || now < toInstant(end)),
    needsNewerApp: Boolean(minimumAppVersion && isBelowVersion(getAppVersion, minimumAppVersion)),
  });
}

interface Props {
  offer: VelloraOfferRecord;
  /** The effect of the offer's own type. */
  onPress: () => void;
  content?: string;
  isLoading?: boolean;
  /** The member has taken the offer. */
  isTaken?: boolean;
}

export function VelloraOfferCta({ offer, onPress, content, isLoading, isTaken = false }: Props) {
  const { navigateTo } = useZelkNavigation();
  const action = useOfferAction(offer);
  const { enrollmentStartTime: start, slug } = offer;
  const label = content ?? offer.ctaText ?? 'Get this offer';

  const buttons: Partial<Record<OfferAction, { content: string; onPress: () => void }>> = {
    'sign-in': {
      content: 'Sign in to get this offer',
      onPress: () => navigateTo('LoginPrompt', { successParams: { screenName: 'VelloraOffer', params: { slug } } }),
    },
    'complete-account': { content: label, onPress: () => navigateTo('IncompleteAccount') },
    'update-app': { content: label, onPress: () => navigateTo('UpdateApp') },
  };
  const isBlocked = action === 'none';
  // `getOfferAction` answers 'none' only when the offer is not enabled, and here that means
  // outside its window. Knowing whether the start lies ahead is therefore enough to choose between
  // the two labels.
  const isUpcoming = useClock(() => Boolean(start && timeService.unixTimestamp < toInstant(start)));
  const blockedLabel = isUpcoming ? `Opens ${formatCollaborationMonth(start, 'MMMM D')}` : 'This offer has ended';
  // Taken outranks blocked, so an offer that was claimed and has since ended still reads
  // "Claimed". When neither holds this is false, and the action's own label shows.
  const offLabel = isTaken ? 'Claimed' : isBlocked && blockedLabel;
  return (
    <Button
      content={offLabel || (buttons[action]?.content ?? label)}
      leftIcon={isTaken ? 'check-bold' : undefined}
      size="large"
      behavior="fill"
      offReason={offLabel}
      isLoading={isLoading}
      onPress={buttons[action]?.onPress ?? onPress}
    />
  );
}
