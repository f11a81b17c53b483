import { useAppDispatch } from '@core/features/store/hooks';
import { transferPartnersApi } from '@core/features/transfer-partners/requests';
import type { Membership } from '@core/features/transfer-partners/types';
import { useTransferPartnerMembership } from '@core/features/transfer-partners/use-partners';
import { isAbortError } from '@core/services/errors/error-checks';
import { format } from '@core/services/errors/zelk-error';
import { isPlainRefusal } from '@core/services/submission/outcome';

export const LINK_FAILED = 'We couldn’t link your account. Please try again.';

interface LinkAnswer {
  data?: Partial<Membership>;
  error?: unknown;
}

/** Waits for a request that links an account. After a lost response, the memberships say whether it was linked. */
export function useSettledLink(lpId: string) {
  const dispatch = useAppDispatch();
  const { membership: before } = useTransferPartnerMembership(lpId);
  return async (request: PromiseLike<LinkAnswer>): Promise<LinkAnswer> => {
    const answer = await request;
    if (!answer.error) return answer;
    const { status, code } = format(answer.error);
    if (isAbortError(answer.error) || isPlainRefusal(status, code)) return answer;
    const memberships = await dispatch(
      transferPartnersApi.endpoints.getAllLoyaltyMemberships.initiate(undefined, {
        forceRefetch: true,
        subscribe: false,
      }),
    );
    const membership = memberships.data?.[lpId];
    // An account that is linked anew for its missing number was there before. Others may do without one.
    const isNew = membership?.isRegistered && !before?.isRegistered;
    return membership?.memberId || isNew ? { data: membership } : answer;
  };
}

/** With an account number, the partner's page explains a link that is still pending. */
export const isLinkMissing = (membership?: Partial<Membership>) =>
  membership?.isRegistered === false && !membership.memberId;
