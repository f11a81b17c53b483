/*
 * Holds a map of the ids that were shown or hidden by hand, and works out the newest id again on
 * each render. An answer that is no longer the newest therefore falls back to its entry in the
 * map.
 */
import { useState } from 'react';

/** The newest answer always shows its feedback control; an earlier one shows it when the member asks. */
export function useMessageFeedbackVisibility(eligibleIds: string[], withholdLatest = false, resetKey?: string | null) {
  const [shown, setShown] = useState({ resetKey, byId: {} as Record<string, boolean> });
  // Set while rendering, so React renders again with the empty map before the former key's choices
  // reach the screen.
  if (shown.resetKey !== resetKey) setShown({ resetKey, byId: {} });
  const mostRecentEligibleId = eligibleIds.at(-1) ?? null;

  const update = (id: string, next: (isShown: boolean) => boolean) => {
    if (id === mostRecentEligibleId) return;
    setShown((held) => ({ ...held, byId: { ...held.byId, [id]: next(held.byId[id] === true) } }));
  };

  return {
    mostRecentEligibleId,
    isVisible: (id: string) => (id === mostRecentEligibleId && !withholdLatest) || shown.byId[id] === true,
    toggle: (id: string) => update(id, (isShown) => !isShown),
    show: (id: string) => update(id, () => true),
    hide: (id: string) => update(id, () => false),
  };
}
