import { describeMember } from '@core/features/auth/member-claims';
import { secureTokenStore } from './secure-token-store';

/** Whether an ID token belongs to somebody other than the signed-in member. One that names nobody doesn't. */
export function isOfOtherMember(idToken: string | undefined): boolean {
  const signedIn = describeMember(secureTokenStore.getIdToken()).zelkMemberId;
  const next = describeMember(idToken).zelkMemberId;
  return Boolean(signedIn && next && signedIn !== next);
}
