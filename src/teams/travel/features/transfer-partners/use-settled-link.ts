import { useAppDispatch } from '@core/features/store/hooks';
import { transferPartnersApi } from '@core/features/transfer-partners/requests';
import type { Membership } from '@core/features/transfer-partners/types';
import { useTransferPartnerMembership } from '@core/features/transfer-partners/use-partners';
import { isAbortError } from '@core/services/errors/error-checks';
import { format } from '@core/services/errors/zelk-error';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { shallowEqual } from 'react-redux';

export const LINK_FAILED = 'We couldn’t link your account. Please try again.';

interface LinkAnswer {
  data?: Partial<Membership>;
  error?: unknown;
}

/** Resolves once the partner's page knows a newly linked account, which it would offer to link again until then. */
export const reloadMemberships = () =>
  transferPartnersApi.endpoints.getAllLoyaltyMemberships.initiate(undefined, { forceRefetch: true, subscribe: false });

/** Waits for a request that links an account. After a lost response, the memberships say whether it was linked. */
export function useSettledLink(lpId: string) {
  const dispatch = useAppDispatch();
  const { membership: before, status: statusBefore } = useTransferPartnerMembership(lpId);
  const isBeforeKnown = statusBefore !== 'loading' && statusBefore !== 'error';
  return async (request: PromiseLike<LinkAnswer>): Promise<LinkAnswer> => {
    const answer = await request;
    const { status, code } = format(answer.error);
    if (answer.error && (isAbortError(answer.error) || isPlainRefusal(status, code))) return answer;
    const memberships = await dispatch(reloadMemberships());
    if (!answer.error) return answer;
    const membership = memberships.data?.[lpId];
    if (!membership?.memberId && !membership?.isRegistered) return answer;
    // An account that is linked anew was there before, with or without a number. Where nobody knows, only a number counts.
    const isNew = isBeforeKnown ? !shallowEqual(membership, before) : Boolean(membership.memberId);
    return isNew ? { data: membership } : answer;
  };
}

/** With an account number, the partner's page explains a link that is still pending. */
export const isLinkMissing = (membership?: Partial<Membership>) =>
  membership?.isRegistered === false && !membership.memberId;
