import { useGetMemberDetailsQuery } from './requests';
import { getEquinoxLinkStatusVariant } from './rules';
import type { EquinoxMemberStatus } from './sign-up-state';

/**
 * For a surface that needs no sign-up flow. A guest has no account, which settles it; `isAuthenticated` is undefined while
 * the session is being restored.
 */
export function useEquinoxMemberStatus(isAuthenticated: boolean | undefined, isNeeded = true): EquinoxMemberStatus {
  const skip = !isAuthenticated || !isNeeded;
  // The membership also changes at the partner and in other windows.
  const { currentData, isError, error, refetch } = useGetMemberDetailsQuery(undefined, { skip, refetchOnFocus: true });
  const memberDetails = skip ? undefined : currentData;
  const linkStatusVariant = getEquinoxLinkStatusVariant(
    memberDetails?.linkStatus,
    memberDetails?.equinoxMembershipInfo?.membershipStatus,
  );
  const hasFailed = !skip && isError && !memberDetails;
  return {
    memberDetails,
    linkStatusVariant,
    isMemberDetailsSettled: isAuthenticated ? Boolean(memberDetails) || hasFailed : isAuthenticated === false,
    hasFailed,
    error,
    isLinked: linkStatusVariant === 'linked',
    async readAgain() {
      if (skip) return undefined;
      // After a failure, `data` is still the earlier answer.
      const answer = await refetch();
      return answer.isError ? undefined : answer.data;
    },
  };
}
