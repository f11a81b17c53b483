import type { LiveHandle } from './types';

export interface LiveState<State> extends LiveHandle<State> {
  set(state: State): void;
}

/** A value with subscribers. After `release` it neither changes nor calls anyone. */
export function createLiveState<State>(initial: State, onRelease?: () => void): LiveState<State> {
  const subscribers = new Set<() => void>();
  let state = initial;
  let isReleased = false;
  return {
    getState: () => state,
    subscribe(onChange) {
      subscribers.add(onChange);
      return () => subscribers.delete(onChange);
    },
    set(next) {
      if (isReleased || next === state) return;
      state = next;
      for (const onChange of subscribers) onChange();
    },
    release() {
      isReleased = true;
      subscribers.clear();
      onRelease?.();
    },
  };
}
