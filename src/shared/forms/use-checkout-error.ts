import { useEffect, useRef, useState } from 'react';
import type { CodeFieldHandle } from '../card-entry/SecurityCodeField';

interface Choices {
  /** The card that pays: "declined" says nothing about another one. Where bank accounts can pay too, the key of the method. */
  cardId?: number | string;
  /**
   * What else may be refused and is put right on the page, such as the travelers. Only what the member chooses: an amount that
   * is read again after a refusal would take the reason away.
   */
  details: unknown;
}

/**
 * The message at a checkout's button. A press with something missing (`unmet`) says so until it is there; a refusal stays
 * until the next press, or until the member chooses something else.
 */
export function useCheckoutError(unmet: string | undefined, { cardId, details }: Choices = { details: undefined }) {
  const present = { cardId, details: JSON.stringify(details) };
  const [refusal, setRefusal] = useState<Partial<typeof present> & { text?: string }>({});
  const [wasUnmet, setWasUnmet] = useState(false);
  const codeField = useRef<CodeFieldHandle>(null);
  // Whoever chose something else while the answer was on its way hears of the refusal, too.
  const latest = useRef(present);
  useEffect(() => {
    latest.current = present;
  });
  const setError = (text?: string) => setRefusal({ text, ...latest.current });
  // Without a card, the refused one is gone, which the refusal may be about.
  const isOfOtherCard = cardId !== undefined && cardId !== refusal.cardId;
  const isOfOtherChoice = isOfOtherCard || present.details !== refusal.details;
  return {
    /** Once nothing is missing anymore, a refusal that was set since the press shows. */
    error: (wasUnmet ? unmet : undefined) ?? (isOfOtherChoice ? undefined : refusal.text),
    setError,
    /** For the card's security code: a press that finds it missing leads there. */
    codeField,
    /** Begins a press. Returns whether it may go on. */
    begin(): boolean {
      setError(undefined);
      setWasUnmet(unmet !== undefined);
      if (unmet !== undefined) codeField.current?.leadToMissingCode();
      return unmet === undefined;
    },
  };
}
