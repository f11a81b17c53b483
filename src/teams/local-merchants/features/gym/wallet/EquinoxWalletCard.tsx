import { useAuth } from '@core/features/auth/selectors';
import { useEquinoxMemberStatus } from '@core/features/gym/member-status';
import { MembershipPass, useMembershipStatusText } from '../parts/MembershipPass';

/** The gym's slide in the wallet's carousel. */
export function EquinoxWalletCard({ holder }: { holder?: string }) {
  const { isLinked, isMemberDetailsSettled, hasFailed, memberDetails } = useEquinoxMemberStatus(
    useAuth().isAuthenticated,
  );
  const info = memberDetails?.equinoxMembershipInfo;
  const isUnconnected = isMemberDetailsSettled && !hasFailed && !isLinked;
  const status = useMembershipStatusText(info);
  return (
    <MembershipPass
      status={isUnconnected ? 'Not connected yet' : status}
      info={isLinked ? info : undefined}
      holder={holder}
    />
  );
}
