/*
 * Chooses which tiles a block shows and moves the choice on between visits. The tiles shown are
 * stored under a key, and the next rotation starts after the first of them that still applies. The
 * hook keeps its rotation in state, so saving it doesn't move the tiles on screen.
 */
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { useEffect, useState } from 'react';

export const DO_MORE_ITEM_IDS = ['balance-transfer', 'knot', 'referral'] as const;
export type DoMoreItemId = (typeof DO_MORE_ITEM_IDS)[number];
export const DO_MORE_MAX_VISIBLE = 2;

export const getDoMoreStorageKey = (key: string) => `zelk-do-more-last-shown:${key}`;

/** Starts one past the first of the last shown tiles that still applies. */
export function rotateDoMoreItemOrder<Id>(itemIds: readonly Id[], lastShown: readonly unknown[]): Id[] {
  // Of a, b, c after b, c this finds b, so the order becomes c, a, b. If none is found, indexOf
  // gives -1, start is 0 and the order stays.
  const first = lastShown.find((id) => itemIds.includes(id as Id));
  const start = itemIds.indexOf(first as Id) + 1;
  return [...itemIds.slice(start), ...itemIds.slice(0, start)];
}

export const selectRotatedDoMoreItems = <Id>(
  itemIds: readonly Id[],
  lastShown: readonly unknown[],
  max = DO_MORE_MAX_VISIBLE,
) => rotateDoMoreItemOrder(itemIds, lastShown).slice(0, max);

function rotate(itemIds: readonly DoMoreItemId[], key: string) {
  const stored = zelkStorage.getObject(getDoMoreStorageKey(key));
  // Anything stored that isn't a list counts as nothing shown yet.
  const lastShown = Array.isArray(stored) ? stored : [];
  return {
    visibleIds: selectRotatedDoMoreItems(itemIds, lastShown),
    rotatedIds: rotateDoMoreItemOrder(itemIds, lastShown),
  };
}

/** Moves on by one tile each time the caller mounts, or its list or key changes. */
export function useRotatedVisibleItems(itemIds: readonly DoMoreItemId[], key: string, { shouldPersist = true } = {}) {
  const input = [key, ...itemIds].join();
  const [rotation, setRotation] = useState(() => ({ input, ...rotate(itemIds, key) }));
  // Setting state while rendering makes React render again before effects run, so the outdated
  // tiles aren't saved.
  if (rotation.input !== input) setRotation({ input, ...rotate(itemIds, key) });
  const { visibleIds, rotatedIds } = rotation;
  useEffect(() => {
    if (shouldPersist && visibleIds.length > 0) zelkStorage.setObject(getDoMoreStorageKey(key), visibleIds);
  }, [visibleIds, key, shouldPersist]);
  return { visibleIds, rotatedIds };
}
