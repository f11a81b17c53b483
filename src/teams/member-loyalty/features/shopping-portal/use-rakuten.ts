import { useIsFocused } from '@react-navigation/native';
import { useGetAffiliateAccountQuery } from './requests';
import { isLinkingInProgressStatus } from './rules';

/** `shopOnRakuten` lists the partner's current offers. */
const rakutenLinks = { shopOnRakuten: '/shop/portal' };

const LINKING_POLL_MS = 5000;

/** The member's partner account, which they may also change on the partner's pages, and those pages. */
export function useRakutenContext() {
  const account = useGetAffiliateAccountQuery(undefined, { refetchOnMountOrArgChange: 60, refetchOnFocus: true });
  return { rakutenLinks, account };
}

/** Follows a link that is under way until it is settled. */
export function useFollowLinking() {
  const { account } = useRakutenContext();
  const isFollowed = useIsFocused() && isLinkingInProgressStatus(account.data?.accountLinkStatus);
  useGetAffiliateAccountQuery(undefined, {
    pollingInterval: isFollowed ? LINKING_POLL_MS : 0,
    skipPollingIfUnfocused: true,
  });
}
