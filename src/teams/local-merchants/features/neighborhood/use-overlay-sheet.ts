import type { SheetHandle } from '@kit/sheets/core/types';
import { useEffect, useRef, useState } from 'react';

/** The props of a sheet that follows `isOpen`. `onDismissed` hears only of closings that the member made. */
export function useOverlaySheet(isOpen: boolean, openIndex: number, onDismissed: () => void) {
  const ref = useRef<SheetHandle>(null);
  const [index] = useState(isOpen ? openIndex : -1);
  useEffect(() => {
    if (isOpen) ref.current?.snapToIndex(openIndex);
    else ref.current?.close();
  }, [isOpen, openIndex]);
  return { ref, index, onClosed: () => isOpen && onDismissed() };
}
