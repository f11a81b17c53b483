import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useUser } from '@core/features/user/use-user';
import { useContentQuery } from '@core/services/content/use-content-query';
import { useSelector } from 'react-redux';
import { TRANSFER_PARTNER_QUERY } from './content';
import { useGetAllLoyaltyMembershipsQuery, useGetTransferPartnersQuery } from './requests';
import { doesAccountNameMatch, sortLinkedFirst, withAllNames } from './rules';

/** A partner with everything that its page shows. Undefined while it loads, and when there is none. */
export function useTransferPartner(recordId = '') {
  const { data, ...query } = useContentQuery(TRANSFER_PARTNER_QUERY, { variables: { recordId }, useCache: true });
  return { ...query, partner: data?.loyaltyPartner ? withAllNames(data.loyaltyPartner) : undefined };
}

/** A partner may take days to confirm a link, and its account's balance changes there. */
const useMemberships = (isAuthenticated: boolean) =>
  useGetAllLoyaltyMembershipsQuery(undefined, {
    skip: !isAuthenticated,
    refetchOnMountOrArgChange: 30,
    refetchOnFocus: true,
  });

export function useSortedLinkedTransferPartners({ isAuthenticated }: { isAuthenticated: boolean }) {
  const partners = useGetTransferPartnersQuery();
  const memberships = useMemberships(isAuthenticated);
  return {
    sortedPartners: sortLinkedFirst(partners.currentData ?? [], memberships.currentData),
    memberships: memberships.currentData,
    isLoading: partners.isLoading,
    hasError: partners.isError,
    error: memberships.error ?? partners.error,
    membershipsLoading: memberships.isLoading,
    hasMembershipsError: memberships.isError,
    refetchPartners: partners.refetch,
    refetchMemberships: memberships.refetch,
  };
}

const BRITISH_AIRWAYS = '5030';

/** The last two before "linked" are accounts that don't fit: somebody else's, and one without a club membership. */
export type AccountStatus =
  'guest' | 'loading' | 'error' | 'unlinked' | 'pending' | 'name-mismatch' | 'no-club' | 'linked';

/** The member's account at one partner. Points can be transferred only while `status` is "linked". */
export function useTransferPartnerMembership(lpid: string) {
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  const { firstName, lastName } = useUser();
  const query = useMemberships(isAuthenticated);
  const membership = query.currentData?.[lpid];

  function getStatus(): AccountStatus {
    if (!isAuthenticated) return 'guest';
    if (!query.currentData) return query.isError ? 'error' : 'loading';
    if (!membership?.isRegistered) return membership?.memberId ? 'pending' : 'unlinked';
    // An airline account that never joined the club has no membership number.
    if (lpid === BRITISH_AIRWAYS && !membership.memberId) return 'no-club';
    const isSamePerson = doesAccountNameMatch({
      zelkFirstName: firstName,
      zelkLastName: lastName,
      partnerFirstName: membership.firstName,
      partnerLastName: membership.lastName,
    });
    return isSamePerson ? 'linked' : 'name-mismatch';
  }

  return { membership, status: getStatus(), error: query.error, isFetching: query.isFetching, refetch: query.refetch };
}
