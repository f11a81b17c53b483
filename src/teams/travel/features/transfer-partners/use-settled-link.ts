import type { AppDispatch } from '@core/features/store/create-store';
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

const { endpoints, util } = transferPartnersApi;

const reloadMemberships = () =>
  endpoints.getAllLoyaltyMemberships.initiate(undefined, { forceRefetch: true, subscribe: false });

/**
 * Resolves once the partner's page knows a newly linked account, which it would offer to link again until then. Without a
 * connection, it shows what the link itself has told.
 */
export const showLinked =
  (lpId: string, linked?: Partial<Membership>) =>
  async (dispatch: AppDispatch): Promise<void> => {
    const { isError } = await dispatch(reloadMemberships());
    if (!isError || isLinkMissing(linked)) return;
    const membership = { isRegistered: true, ...linked };
    dispatch(
      util.updateQueryData('getAllLoyaltyMemberships', undefined, (known) => ({ ...known, [lpId]: membership })),
    );
  };

/** Waits for a request that links an account. After a lost response, the memberships say whether it was linked. */
export function useSettledLink(lpId: string) {
  const dispatch = useAppDispatch();
  const { membership: before, status: statusBefore } = useTransferPartnerMembership(lpId);
  const isBeforeKnown = statusBefore !== 'loading' && statusBefore !== 'error';
  return async (request: PromiseLike<LinkAnswer>): Promise<LinkAnswer> => {
    const answer = await request;
    const { status, code } = format(answer.error);
    if (answer.error && (isAbortError(answer.error) || isPlainRefusal(status, code))) return answer;
    if (!answer.error) {
      await dispatch(showLinked(lpId, answer.data));
      return answer;
    }
    const memberships = await dispatch(reloadMemberships());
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
