import { useInterval } from '@core/services/utilities/use-interval';
import { useIsFocused } from '@react-navigation/native';
import { useGetAffiliateAccountQuery } from './requests';
import { isLinkingInProgressStatus } from './rules';

/** `shopOnRakuten` lists the partner's current offers. */
const rakutenLinks = { shopOnRakuten: '/shop/portal' };

const LINKING_POLL_MS = 5000;

/** The member's partner account and the partner's pages. */
export function useRakutenContext() {
  const account = useGetAffiliateAccountQuery(undefined, { refetchOnMountOrArgChange: 60 });
  return { rakutenLinks, account };
}

/** Follows a link that is under way until it is settled. */
export function useFollowLinking() {
  const { account } = useRakutenContext();
  const isFollowed = useIsFocused() && isLinkingInProgressStatus(account.data?.accountLinkStatus);
  useInterval(() => void account.refetch(), isFollowed ? LINKING_POLL_MS : null);
}
