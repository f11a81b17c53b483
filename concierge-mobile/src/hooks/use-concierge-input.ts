import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import { draftOf, selectConcierge, setInputValue } from '../state';

const SAVE_DELAY_MS = 50;

/** The composer's text. It stays out of the store while the member types, and is saved as a draft when they pause. */
export function useConciergeInput() {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const [input] = useState(() => createInput(() => selectConcierge(store.getState()), dispatch));
  const [value, showValue] = useState(input.initialValue);

  useEffect(() => {
    input.open(showValue);
    const unsubscribe = store.subscribe(input.followStore);
    return () => {
      unsubscribe();
      input.close();
    };
  }, [input, store]);

  return { value, setValue: input.setValue };
}

function createInput(
  getState: () => ReturnType<typeof selectConcierge>,
  dispatch: (action: ReturnType<typeof setInputValue>) => void,
) {
  let { currentConversationId: target, chatNumber } = getState();
  let text = draftOf(getState(), target).value;
  let isConfigured = Boolean(getState().config);
  let timer: ReturnType<typeof setTimeout> | undefined;
  let show: (text: string) => void = () => {};

  function save(conversationId: string | null, value: string) {
    clearTimeout(timer);
    dispatch(setInputValue({ conversationId, value, noForceUpdate: true }));
  }

  function replaceText(next: string) {
    clearTimeout(timer);
    text = next;
    show(next);
  }

  function followStore() {
    const state = getState();
    const [previous, previousChat, typed, wasConfigured] = [target, chatNumber, text, isConfigured];
    ({ currentConversationId: target, chatNumber } = state);
    isConfigured = Boolean(state.config);
    // A reset must not leave one member's words for the next.
    if (wasConfigured && !isConfigured) return replaceText('');

    const draft = draftOf(state, target);
    if (chatNumber !== previousChat) {
      replaceText(draft.value);
      if (draftOf(state, previous).hasConsumed) save(previous, typed);
    }
    if (draftOf(getState(), target).hasConsumed) return;
    replaceText(draft.value);
    save(target, text);
  }

  return {
    initialValue: text,
    followStore,
    open(onChange: typeof show) {
      show = onChange;
      // A composer that closed since this one first rendered may have saved newer text.
      ({ currentConversationId: target, chatNumber } = getState());
      replaceText(draftOf(getState(), target).value);
      followStore();
    },
    setValue(next: string) {
      replaceText(next);
      timer = setTimeout(() => {
        followStore();
        if (text === next) save(target, next);
      }, SAVE_DELAY_MS);
    },
    close() {
      followStore();
      clearTimeout(timer);
      if (text) save(target, text);
    },
  };
}
