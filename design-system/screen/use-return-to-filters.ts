import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';

interface List {
  scrollToIndex(to: { index: number; animated: boolean }): unknown;
}

interface RowsInSight {
  viewableItems: { index?: number | null }[];
}

/**
 * For a list whose sticky row holds its filters: what another choice leaves is shown from there on, if the member has
 * scrolled past it. Gives the list's `onViewableItemsChanged`.
 */
export function useReturnToFilters(list: RefObject<List | null>, filterKey: string | undefined, stickyRow = 0) {
  const firstRow = useRef(0);
  const [noteRows] = useState(() => ({ viewableItems: [first] }: RowsInSight) => {
    firstRow.current = first?.index ?? 0;
  });
  const showFirstResults = useEffectEvent(() => {
    // With the row above, since a browser's list doesn't know where a sticky one lies.
    const index = Math.max(stickyRow - 1, 0);
    if (firstRow.current > stickyRow) void list.current?.scrollToIndex({ index, animated: false });
  });
  useEffect(() => showFirstResults(), [filterKey]);
  return noteRows;
}
