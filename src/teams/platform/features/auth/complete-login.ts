import { hasCopiesOfOtherMember, isOfOtherMember } from '@app/teams/platform/features/session/other-member';
import { sessionManager } from '@app/teams/platform/features/session/session-manager';
import { learnClock } from '@app/teams/platform/features/session/token-clock';
import { tokenManager } from '@app/teams/platform/features/session/token-manager';
import { getZelkUser } from '@core/features/auth/actions';
import { getUser } from '@core/features/auth/get-user';
import { getUserInfoFromToken } from '@core/features/auth/member-claims';
import { decodeTokenPayload } from '@core/features/auth/token-payload';
import type { TokenSet } from '@core/features/auth/types';
import { clearAuthMobile } from '@core/features/auth-mobile/state';
import { getStore } from '@core/features/store/current-store';
import { retryRefusedToGuest } from '@core/features/store/reload-queries';
import { alias, identify, trackEvent } from '@core/services/analytics/session-analytics';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { crashReporting } from '@platform/crash-reporting';
import { seonAltVerification } from './alternate-verification/seon-alt-verification';
import { makeRoomForAnotherMember } from './logout';

/** What was cached before the member came belongs to nobody. */
const STALE = [
  ZelkApiSliceTags.USER_PROFILE,
  ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS,
  ZelkApiSliceTags.LOYALTY_CREDITS,
  ZelkApiSliceTags.ZELK_CASH,
];

/** The fraud check may still be clearing its cookies; a request before that would take them for the member's. */
async function refreshMemberData(): Promise<void> {
  await seonAltVerification.waitForPendingCleanup();
  sessionManager.invalidate();
  const store = getStore();
  void store.dispatch(getUser());
  store.dispatch(zelkApiSlice.util.invalidateTags(STALE));
  retryRefusedToGuest(store);
}

function readMemberId(idToken: string): string | undefined {
  try {
    const { zelkMemberId } = decodeTokenPayload(idToken);
    if (zelkMemberId) return String(zelkMemberId);
    crashReporting.captureMessage('completeLogin: missing zelkMemberId in idToken', {
      level: 'warning',
      tags: { context: 'completeLogin' },
    });
  } catch (error) {
    crashReporting.captureException(error, { tags: { context: 'completeLogin.jwtDecode' } });
  }
  return undefined;
}

/** Turns the token pair of any sign-in step into a signed-in app. The screen that called moves on by itself. */
export function completeLogin(tokens: Required<TokenSet>): void {
  if (isOfOtherMember(tokens.idToken) || hasCopiesOfOtherMember(tokens.idToken)) makeRoomForAnotherMember();
  learnClock(tokens.accessToken);
  tokenManager.storeTokens(tokens);
  const { dispatch } = getStore();
  // A form that an open page shows from now on is filled in with the member's name as it mounts.
  dispatch(getZelkUser(getUserInfoFromToken(tokens.idToken)));
  // A code that was sent on the way in has nothing to do with the member's next one.
  dispatch(clearAuthMobile());
  void refreshMemberData();
  const memberId = readMemberId(tokens.idToken);
  if (!memberId) return;
  alias(memberId);
  identify(memberId);
  trackEvent('User logged in');
}
