import { useGetMemberDetailsQuery } from './requests';
import { getEquinoxLinkStatusVariant } from './rules';
import type { EquinoxMemberStatus } from './sign-up-state';

/** For a surface that needs no sign-up flow. A guest has no account, which settles it. */
export function useEquinoxMemberStatus(isAuthenticated: boolean, isNeeded = true): EquinoxMemberStatus {
  const skip = !isAuthenticated || !isNeeded;
  const { currentData, isError, refetch } = useGetMemberDetailsQuery(undefined, { skip });
  const memberDetails = skip ? undefined : currentData;
  const linkStatusVariant = getEquinoxLinkStatusVariant(
    memberDetails?.linkStatus,
    memberDetails?.equinoxMembershipInfo?.membershipStatus,
  );
  const hasFailed = !skip && isError && !memberDetails;
  return {
    memberDetails,
    linkStatusVariant,
    isMemberDetailsSettled: !isAuthenticated || Boolean(memberDetails) || hasFailed,
    hasFailed,
    isLinked: linkStatusVariant === 'linked',
    readAgain: async () => (skip ? undefined : (await refetch()).data),
  };
}
