import { useRef } from 'react';

interface AutopaySave<Stored, Shown, Terms> {
  /** The autopay as the service holds it now; undefined if it is off. */
  stored: Stored | undefined;
  /** The autopay that the form began with; undefined if the member turns it on. */
  shown: Shown | undefined;
  /** What the member wants to save. */
  terms: Terms;
}

/**
 * Tells whether another device has turned autopay on or off, or changed it, since the form began. A save replaces the whole
 * autopay, so every form that saves one asks this first. If so, it saves nothing and starts over from what is stored.
 */
export function useAutopayCheck<Stored, Shown, Terms>(isSame: (stored: Stored, known: Shown | Terms) => boolean) {
  /** What the form has saved or tried to. It may be stored, by a press whose response was lost. */
  const sent = useRef<Terms[]>([]);
  return function hasAutopayChanged({ stored, shown, terms }: AutopaySave<Stored, Shown, Terms>): boolean {
    const known = [terms, ...sent.current, ...(shown ? [shown] : [])];
    const hasChanged = stored ? !known.some((one) => isSame(stored, one)) : shown !== undefined;
    if (!hasChanged) sent.current.push(terms);
    return hasChanged;
  };
}
