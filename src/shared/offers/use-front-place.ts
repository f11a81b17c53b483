import { useState } from 'react';
import { findPlace } from './find-place';

/**
 * The place of the card that is in front of a stack of `count`, and a function that turns to another. The card that the
 * member has turned to stays in front when the list changes: `keys` tell the cards apart.
 */
export function useFrontPlace(count: number, keys: readonly string[]) {
  const [wanted, turnTo] = useState(0);
  const [formerKeys, setFormerKeys] = useState(keys);
  if (keys.join() !== formerKeys.join()) {
    setFormerKeys(keys);
    if (wanted > 0) turnTo(findPlace(keys, formerKeys, formerKeys[wanted] ?? ''));
  }
  return [Math.max(0, Math.min(wanted, count - 1)), turnTo] as const;
}
