import { useAuth } from '@core/features/auth/selectors';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { getLyftLinkingStatus, lyftLinkApi, useGetLyftStatusQuery } from '@core/features/rides/link-requests';
import { rideshareSelector, setRideshareModalState } from '@core/features/rides/link-state';
import { useAppDispatch } from '@core/features/store/hooks';
import { isLoyaltyMemberSelector, selectUserPhoneNumber } from '@core/features/user/selectors';
import { useAppState } from '@core/services/utilities/use-app-state';
import { useRef } from 'react';
import { useSelector, useStore } from 'react-redux';
import { openLyftCash } from './lyft-app';
import { openRideshareSheet } from './sheet-handle';

/** Reads the link anew, for the linking sheet and the cached query alike. Undefined when that fails. */
export function useRefreshLyftLink() {
  const dispatch = useAppDispatch();
  return async (): Promise<boolean | undefined> => {
    const status = await dispatch(getLyftLinkingStatus())
      .unwrap()
      .catch(() => undefined);
    // Not `upsertQueryData`, which makes every block that shows the link load again.
    if (status) dispatch(lyftLinkApi.util.updateQueryData('getLyftStatus', undefined, () => status));
    return status?.isLinked;
  };
}

/** Opens the linking sheet on what the member can do now. A request that waits for the Lyft app stays open. */
export function useOpenLyftLinking() {
  const store = useStore();
  return () => {
    const { lyft, modalState } = rideshareSelector(store.getState() as never);
    const isLinked = lyft.connectionStatus === 'LINKED';
    if (isLinked) store.dispatch(setRideshareModalState('LINKED'));
    else if (modalState !== 'PENDING') store.dispatch(setRideshareModalState('UNLINKED'));
    openRideshareSheet();
  };
}

/** The link of a signed-in loyalty member. Nobody else has one. */
export function useLyftStatus() {
  const { isAuthenticated } = useAuth();
  const isLoyaltyMember = useSelector(isLoyaltyMemberSelector);
  const isMember = isAuthenticated && Boolean(isLoyaltyMember);
  // Whoever was asked by Lyft itself links the account there, without our button that leads to it.
  const query = useGetLyftStatusQuery(undefined, {
    skip: !isMember,
    refetchOnMountOrArgChange: 60,
    refetchOnFocus: true,
  });
  return { isMember, ...query };
}

/** Turns points into Lyft Cash, in the Lyft app. */
export function useLyftRedeemCash({ onNeedsLink }: { onNeedsLink?: () => void } = {}) {
  const { isAuthenticated } = useAuth();
  const phoneNumber = useSelector(selectUserPhoneNumber);
  const loyalty = useLoyaltyUser();
  const { availablePoints: points, invalidateAvailablePoints } = loyalty;
  const { data, isLoading, isFetching, isError } = useLyftStatus();
  const isLinked = data?.isLinked ?? false;
  const isVisiting = useRef(false);
  useAppState(() => {
    if (!isVisiting.current) return;
    isVisiting.current = false;
    invalidateAvailablePoints();
  });

  return {
    isLinked,
    points,
    isLoading: isFetching || loyalty.loadingLoyaltyUser,
    /** Whether the link or the points couldn't be read. */
    hasFailed: isError || (!loyalty.loyaltyUser && loyalty.hasLoyaltyUserBasicError),
    shouldShowRedeemCash: isAuthenticated && points > 0 && Boolean(data) && !isLoading && !isFetching && !isError,
    async handleRedeemCashPress() {
      if (!isLinked) return onNeedsLink?.();
      isVisiting.current = true;
      await openLyftCash(phoneNumber);
      // A simulated visit is over by now; a real one ends when the app comes back to the front.
      invalidateAvailablePoints();
    },
  };
}
