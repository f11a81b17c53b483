import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { triggerHaptic } from '@platform/haptics';
import { useLayoutEffect, useRef, useState } from 'react';
import { Keyboard, Platform } from 'react-native';
import { useSelector, useStore } from 'react-redux';
import { useConciergeInput } from '../hooks/use-concierge-input';
import type { SendResult } from '../service/chat-actions';
import { watchSession } from '../service/memory';
import { selectConcierge, selectCurrentConversationId, setInputValue } from '../state';
import { clearSentDraft, restoreDraft } from './drafts';

/** Lets the emptied entry draw before the list grows. */
const SEND_DELAY_MS = 100;

export interface ComposerOptions {
  onSend: (text: string) => Promise<SendResult>;
  hasAttachments: boolean;
  inputSubmitDisabled?: boolean;
  isDisabled?: boolean;
  onPrepareSubmit?: () => void;
}

/** In a browser this would take the focus from someone who is typing. */
const dismissKeyboard = () => Platform.OS !== 'web' && Keyboard.dismiss();

export function useComposer({
  onSend,
  hasAttachments,
  inputSubmitDisabled,
  isDisabled,
  onPrepareSubmit,
}: ComposerOptions) {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const conversationId = useSelector(selectCurrentConversationId);
  const chatNumber = useSelector((state) => selectConcierge(state).chatNumber);
  const isOnScreen = () => selectConcierge(store.getState()).chatNumber === chatNumber;
  const { value, setValue } = useConciergeInput();
  const [isSending, setSending] = useState(false);
  const isInFlight = useRef(false);
  // The stored draft lags behind the typing.
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });

  async function sendFirstMessage(typed: string) {
    dispatch(setInputValue({ value: typed, noForceUpdate: true }));
    dismissKeyboard();
    const result = await onSend(typed.trim());
    const hasTyped = isOnScreen() && latest.current !== typed;
    if (result.ok && !hasTyped) dispatch(clearSentDraft(typed, result.conversationId));
  }

  async function sendNextMessage(text: string) {
    const isSameSession = watchSession();
    dispatch(setInputValue({ value: '' }));
    await new Promise((resolve) => setTimeout(resolve, SEND_DELAY_MS));
    if (!isSameSession()) return;
    dismissKeyboard();
    const result = isOnScreen() ? await onSend(text) : undefined;
    if (result?.ok || !isSameSession()) return;
    const typed = latest.current;
    // A conversation changes its id until the service has accepted its first message.
    if (!isOnScreen()) dispatch(restoreDraft(conversationId, text));
    else if (typed === '') dispatch(restoreDraft(selectCurrentConversationId(store.getState()), text));
    // The chat shows a message that was tried; one that has to wait exists only here.
    else if (result && !result.wasTried) dispatch(setInputValue({ value: `${text} ${typed}` }));
  }

  async function submit(typed: string) {
    if (inputSubmitDisabled || isDisabled || isInFlight.current || !(typed.trim() || hasAttachments)) return;
    isInFlight.current = true;
    setSending(true);
    triggerHaptic('impactLight');
    onPrepareSubmit?.();
    await (conversationId ? sendNextMessage(typed.trim()) : sendFirstMessage(typed)).finally(() => {
      isInFlight.current = false;
      setSending(false);
    });
  }

  const canSubmit = !(inputSubmitDisabled || isDisabled || isSending) && (value.trim() !== '' || hasAttachments);
  return { value, setValue, submit, canSubmit };
}
