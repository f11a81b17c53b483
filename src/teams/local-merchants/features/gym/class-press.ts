import { EQUINOX_LINK_URL } from '@core/features/gym/constants';
import type { EquinoxMemberDetails } from '@core/features/gym/types';
import { resolveServiceUrl } from '@platform/http/service-origin';
import { openSystemLink } from '@platform/links';

/** For callers that have no link of the class itself. */
export const EQUINOX_FALLBACK_URL = EQUINOX_LINK_URL;

/** Opens a page in the partner's app, or the partner's website when no app takes the link. Never fails. */
export async function openEquinoxDeepLink(url: string): Promise<void> {
  try {
    await openSystemLink(resolveServiceUrl(url)).catch(() => openSystemLink(EQUINOX_LINK_URL));
  } catch (failure) {
    console.warn('The gym partner’s app could not be opened:', failure);
  }
}

const UNLINKED_MEMBERS = new Set(['PENDING', 'USER_UNLINKED', 'SINGLE_MEMBER_EMAIL_MATCHED', 'ACCESS_DENIED']);

/** Where a press on one of the partner's classes leads. */
export function getClassPressTarget(details: EquinoxMemberDetails | undefined): 'partner-app' | 'redirect' | 'signup' {
  const { linkStatus = '', equinoxMembershipInfo } = details ?? {};
  const status = equinoxMembershipInfo?.membershipStatus;
  const isCancelled = status === 'CANCELED' || status === 'CANCELLED';
  if (isCancelled && (linkStatus === 'USER_LINKED' || linkStatus === 'USER_UNLINKED')) return 'signup';
  if (linkStatus === 'USER_LINKED') return 'partner-app';
  if (UNLINKED_MEMBERS.has(linkStatus)) return 'redirect';
  return linkStatus === 'MULTIPLE_MEMBER_EMAIL_MATCHED' && status === 'ACTIVE' ? 'redirect' : 'signup';
}
