import { useRef } from 'react';

interface Save<Stored, Shown, Terms> {
  /** What the service holds now; undefined if there is nothing, such as an autopay that is off. */
  stored: Stored | undefined;
  /** What the form began with; undefined if the member sets it up. */
  shown: Shown | undefined;
  /** What the member wants to save. */
  terms: Terms;
}

/**
 * For a form whose save replaces the whole of something, such as an autopay. It tells whether another device has set it up,
 * changed or removed it since the form began. If so, the form saves nothing and starts over from what is stored.
 */
export function useChangeCheck<Stored, Shown, Terms>(isSame: (stored: Stored, known: Shown | Terms) => boolean) {
  /** What the form has saved or tried to. It may be stored, by a press whose response was lost. */
  const sent = useRef<Terms[]>([]);
  return function hasChanged({ stored, shown, terms }: Save<Stored, Shown, Terms>): boolean {
    const known = [terms, ...sent.current, ...(shown ? [shown] : [])];
    const isChange = stored ? !known.some((one) => isSame(stored, one)) : shown !== undefined;
    if (!isChange) sent.current.push(terms);
    return isChange;
  };
}
