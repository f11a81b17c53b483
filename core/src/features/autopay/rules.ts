interface AutopaySave<Stored, Shown, Terms> {
  /** The autopay as the service holds it now; undefined if it is off. */
  stored: Stored | undefined;
  /** The autopay that the form began with; undefined if the member turns it on. */
  shown: Shown | undefined;
  /** What the member wants to save. */
  terms: Terms;
  isSame: (stored: Stored, known: Shown | Terms) => boolean;
}

/**
 * Whether another device has turned autopay on or off, or changed it, since the form began. A save replaces the whole
 * autopay, so every form that saves one asks this first. If so, it saves nothing and starts over from what is stored.
 */
export function hasAutopayChanged<Stored, Shown, Terms>(save: AutopaySave<Stored, Shown, Terms>) {
  const { stored, shown, terms, isSame } = save;
  if (!stored) return shown !== undefined;
  // The terms may be stored already, by a press whose response was lost.
  return !isSame(stored, terms) && !(shown && isSame(stored, shown));
}
