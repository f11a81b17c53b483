/*
 * Keeps the wanted list (input) apart from the list on screen (shown), with one timer that
 * replaces the list and one that moves to its next line.
 */
import { useEffect, useState } from 'react';
import { THINKING_INDICATOR } from '../constants';

const { MIN_DISPLAY_MS, STATE_ROTATION_MIN_MS, STATE_ROTATION_MAX_MS } = THINKING_INDICATOR;

/**
 * Compares the texts, since a caller may pass a new array on each render, which would otherwise
 * set state without end.
 */
const isSameList = (a: string[], b: string[]) => a.length === b.length && a.every((text, index) => text === b[index]);

/** Steps through the status lines once, and gives each list time to be read before the next replaces it. */
export function useThinkingIndicatorStates(states: string[], { canStartCycling = true } = {}) {
  const [input, setInput] = useState(states);
  const [shown, setShown] = useState({ states, index: 0 });
  if (!isSameList(input, states)) {
    setInput(states);
    // An empty list has nothing to be read, so a change from or to one happens at once.
    if (states.length === 0 || shown.states.length === 0) setShown({ states, index: 0 });
  }

  const isReplacing = !isSameList(input, shown.states);
  useEffect(() => {
    if (!isReplacing) return;
    // Counted from the latest change of the input; another change starts the time anew.
    const timer = setTimeout(() => setShown({ states: input, index: 0 }), MIN_DISPLAY_MS);
    return () => clearTimeout(timer);
  }, [input, isReplacing]);

  useEffect(() => {
    // The last line stays, as nothing leads back to the first.
    if (!canStartCycling || shown.index >= shown.states.length - 1) return;
    const delay = STATE_ROTATION_MIN_MS + Math.random() * (STATE_ROTATION_MAX_MS - STATE_ROTATION_MIN_MS);
    const timer = setTimeout(
      () => setShown((held) => (held === shown ? { ...held, index: held.index + 1 } : held)),
      delay,
    );
    return () => clearTimeout(timer);
  }, [shown, canStartCycling]);

  return { displayedStates: shown.states, currentStateIndex: shown.index };
}
