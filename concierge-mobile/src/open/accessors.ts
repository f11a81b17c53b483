import { useAppDispatch } from '@core/features/store/hooks';
import { skipToken } from '@reduxjs/toolkit/query/react';
import { useEffect, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { useGetConciergeInfoQuery } from '../service/assistant-api';
import { selectConversationRow } from '../service/conversations-api';
import { selectConcierge, selectConciergeId, setChatOpen, setConversationVisible } from '../state';
import { useHasUnread } from '../unread';

export function useChatOpen() {
  const dispatch = useAppDispatch();
  // Effects depend on these, so they keep their identity.
  return useMemo(
    () => ({ open: () => void dispatch(setChatOpen(true)), close: () => void dispatch(setChatOpen(false)) }),
    [dispatch],
  );
}

/** The record also says whether the concierge is under maintenance, which doesn't last. In seconds. */
const FOLLOWS_MAINTENANCE = { refetchOnFocus: true, refetchOnMountOrArgChange: 30 };

export function useCachedConciergeInfo() {
  const conciergeId = useSelector(selectConciergeId);
  return useGetConciergeInfoQuery(conciergeId ? { conciergeId } : skipToken, FOLLOWS_MAINTENANCE).currentData ?? null;
}

export function useConciergeId(): [id: string | undefined, name: string | null] {
  return [useSelector(selectConciergeId) ?? undefined, useCachedConciergeInfo()?.name ?? null];
}

export const useConciergeName = () => useConciergeId()[1] || 'Concierge';

/** `shouldOpenToHistory`: the unread answers are in other conversations than the current one. */
export function useUnreadState() {
  const hasUnread = useHasUnread();
  const isCurrentUnread = useSelector((state) => {
    const id = selectConcierge(state).currentConversationId;
    return Boolean(id && selectConversationRow(state, id)?.hasUnread);
  });
  return { hasUnread, shouldOpenToHistory: hasUnread && !isCurrentUnread };
}

/** Answers that arrive while their conversation is visible count as read. */
export function useConversationVisibility(isVisible: boolean): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(setConversationVisible(isVisible));
    return () => void dispatch(setConversationVisible(false));
  }, [dispatch, isVisible]);
}
