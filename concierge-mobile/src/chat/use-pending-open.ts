import { useAppDispatch } from '@core/features/store/hooks';
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';
import { restoreDraft } from '../composer/drafts';
import { useResolveConciergeCtx } from '../hooks/use-resolve-concierge-ctx';
import { useConciergeFeature } from '../provider/callbacks';
import { useConciergeToast } from '../provider/host-contexts';
import type { ConciergeThunk } from '../service/api';
import type { SendResult } from '../service/chat-actions';
import { isWaitingForAnswer, selectMessagesData } from '../service/conversations-api';
import { watchSession } from '../service/memory';
import {
  clearActivePickup,
  clearPendingConciergeOpen,
  draftOf,
  dropSuggestion,
  selectConcierge,
  selectPendingConciergeOpenParams,
  setActivePickup,
  setCurrentConversation,
  setInputValue,
} from '../state';
import type { ConciergeOpenParams } from '../types';

type Send = (text: string, options: { source?: string }) => Promise<SendResult>;

function canTakeMessage(state: unknown) {
  const id = selectConcierge(state).currentConversationId;
  return !id || (selectMessagesData(state, id)?.status !== 'closed' && !isWaitingForAnswer(state, id));
}

/** Whether the composer holds the member's own words, which a suggestion would replace. */
function isWriting(state: unknown) {
  const concierge = selectConcierge(state);
  const { value, isSuggestion } = draftOf(concierge, concierge.currentConversationId);
  return value.trim() !== '' && !isSuggestion;
}

export const applyOpenParams =
  (params: ConciergeOpenParams, send: Send): ConciergeThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // They are applied once, however often the effect runs: a message must not go out twice.
    if (!selectConcierge(getState()).pendingOpenParams) return;
    dispatch(clearPendingConciergeOpen());

    const { conversationId, shouldOpenNewConversation, pickup, initialMessage, source } = params;
    const isSuggestion = initialMessage?.shouldSend === false;
    const needsNewChat =
      shouldOpenNewConversation ||
      ((pickup || initialMessage) && !canTakeMessage(getState())) ||
      (isSuggestion && isWriting(getState()));
    if (conversationId) dispatch(setCurrentConversation(conversationId));
    else if (needsNewChat) dispatch(setCurrentConversation(null));
    dispatch(pickup ? setActivePickup(pickup) : clearActivePickup());

    const { message = '', shouldSend } = initialMessage ?? {};
    if (message && !shouldSend) return void dispatch(setInputValue({ value: message, isSuggestion: true }));
    dispatch(dropSuggestion());
    if (!message) return;
    const isSameSession = watchSession();
    const { chatNumber } = selectConcierge(getState());
    if ((await send(message, { source })).ok || !isSameSession()) return;
    const current = selectConcierge(getState());
    if (current.chatNumber === chatNumber) dispatch(restoreDraft(current.currentConversationId, message));
  };

const withoutLink = ({ ctx: _ctx, conversationId: _id, ...params }: ConciergeOpenParams): ConciergeOpenParams => params;

/** Acts on what the chat was opened with. `onApply` lets the screen close whatever covers the conversation. */
export function usePendingOpen(send: Send, onApply: () => void): void {
  const dispatch = useAppDispatch();
  const toast = useConciergeToast();
  const stored = useSelector(selectPendingConciergeOpenParams);
  const followsLinks = useConciergeFeature('deeplinks').config?.enabled;
  // Only links name a conversation or a context.
  const pending = stored && !followsLinks ? withoutLink(stored) : stored;

  function apply(params: ConciergeOpenParams) {
    onApply();
    void dispatch(applyOpenParams(params, send));
  }

  const applyPending = useEffectEvent(apply);
  useEffect(() => {
    if (pending && !pending.ctx) applyPending(pending);
  }, [pending]);

  useResolveConciergeCtx({
    ctxId: pending?.ctx,
    // A link can fill the composer, but never sends in the member's name.
    onResolved: ({ pickup, initialMessage: message }) =>
      apply({
        ...pending,
        shouldOpenNewConversation: true,
        pickup: pickup && { pickup },
        initialMessage: message ? { message, shouldSend: false } : undefined,
      }),
    onError({ message }) {
      toast.show(message, 'error');
      apply({ ...pending });
    },
  });
}
