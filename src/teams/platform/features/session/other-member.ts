import { describeMember } from '@core/features/auth/member-claims';
import { userKeys } from '@platform/key-value/keys';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { secureTokenStore } from './secure-token-store';

/** A token may write an id as a number, which the device keeps as text. */
const differ = (known: unknown, next: unknown) => Boolean(known && next && String(known) !== String(next));

/**
 * Whether tokens belong to somebody other than the signed-in member. Those that name nobody don't. Some proofs bring an
 * access token alone, which names the member by its subject.
 */
export function isOfOtherMember(idToken: string | undefined, accessToken?: string): boolean {
  const stored = secureTokenStore;
  return (
    differ(describeMember(stored.getIdToken()).zelkMemberId, describeMember(idToken).zelkMemberId) ||
    differ(describeMember(stored.getAccessToken()).claims.sub, describeMember(accessToken).claims.sub)
  );
}

/**
 * Whether the device still has the searches, drafts and name of somebody else. A phone that was restored from a backup
 * has them without their session, which no backup holds.
 */
export const hasCopiesOfOtherMember = (idToken: string): boolean =>
  differ(zelkStorage.getString(userKeys.ZELK_MEMBER_ID), describeMember(idToken).zelkMemberId);
