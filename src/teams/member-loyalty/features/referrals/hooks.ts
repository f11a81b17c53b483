/*
 * Gives the referral screens their view of the loyalty store and a handler for sharing an
 * invitation. Missing store values become plain defaults here, so callers can compare and
 * calculate without checking for null.
 */
import { shareLink } from '@app/shared/links/share-link';
import {
  overallReferralCountSelector,
  referralCodeSelector,
  referralCodeStatusSelector,
  referralIntervalProgressSelector,
  referralIntervalSelector,
  referralLinkSelector,
  referralProgramStatusSelector,
  referralTotalPointsEarnedSelector,
} from '@core/features/loyalty/selectors';
import { useShallowEqualSelector } from '@core/features/store/hooks';
import { SegmentEventType, trackEvent } from '@core/services/analytics/session-analytics';
import { resolveServiceUrl } from '@platform/http/service-origin';

const SHARE_DELAY_MS = 250;

export function useReferrals() {
  // The selector builds a new object on each run. Comparing it shallowly is what spares a
  // component from rendering again when no field has changed. A missing status reads as ACTIVE,
  // and only SUSPENDED sets isSuspendedCode.
  return useShallowEqualSelector((state) => ({
    referralCode: referralCodeSelector(state) ?? '',
    referralLink: resolveServiceUrl(referralLinkSelector(state) ?? ''),
    referralInterval: referralIntervalSelector(state) ?? 0,
    referralIntervalProgress: referralIntervalProgressSelector(state) ?? 0,
    overallReferralCount: overallReferralCountSelector(state) ?? 0,
    totalPointsEarned: referralTotalPointsEarnedSelector(state) ?? 0,
    referralProgramStatus: referralProgramStatusSelector(state) ?? 'ACTIVE',
    referralCodeStatus: referralCodeStatusSelector(state) ?? 'ACTIVE',
    isSuspendedCode: referralCodeStatusSelector(state) === 'SUSPENDED',
  }));
}

export function useShareLinkWith3rdParty({ link, segementCode }: { link: string; segementCode: string }) {
  function share() {
    void trackEvent(SegmentEventType.ACTION, { code: segementCode });
    void shareLink({ title: 'Join me on Zelk', text: link });
  }
  // Tracking and sharing both happen 250 ms after the press, with the link from the render that
  // was pressed.
  return { onShare: () => void setTimeout(share, SHARE_DELAY_MS) };
}
