import { useState } from 'react';

/**
 * The message at a checkout's button. A press with something missing (`unmet`) says so until it is there; a refusal stays
 * until the next press, or until the member chooses another card: "declined" says nothing about that one. Where bank accounts
 * can pay too, `cardId` is the key of the method.
 */
export function useCheckoutError(unmet: string | undefined, cardId?: number | string) {
  const [refusal, setRefusal] = useState<{ text?: string; cardId?: number | string }>({});
  const [wasUnmet, setWasUnmet] = useState(false);
  const setError = (text?: string) => setRefusal({ text, cardId });
  // Without a card, the refused one is gone, which the refusal may be about.
  const isOfOtherCard = refusal.cardId !== undefined && cardId !== undefined && cardId !== refusal.cardId;
  return {
    /** Once nothing is missing anymore, a refusal that was set since the press shows. */
    error: (wasUnmet ? unmet : undefined) ?? (isOfOtherCard ? undefined : refusal.text),
    setError,
    /** Begins a press. Returns whether it may go on. */
    begin(): boolean {
      setError(undefined);
      setWasUnmet(unmet !== undefined);
      return unmet === undefined;
    },
  };
}
