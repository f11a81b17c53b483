import { type RefObject, useRef, useState } from 'react';
import type { SheetHandle } from '../core/types';

export interface CoreSheetController {
  ref: RefObject<SheetHandle | null>;
  open: () => void;
  close: () => void;
  /** What code asked for last. A sheet that the member drags closed tells it through `onClosed`. */
  isOpen: boolean;
}

/** `useZelkSheet` with `isOpen`, for an owner that has to know it. */
export function useCoreSheet(startsOpen = false): CoreSheetController {
  const ref = useRef<SheetHandle>(null);
  const [isOpen, setIsOpen] = useState(startsOpen);
  const [operations] = useState(() => ({
    open: () => {
      setIsOpen(true);
      ref.current?.expand();
    },
    close: () => {
      ref.current?.close();
      setIsOpen(false);
    },
  }));
  return { ref, ...operations, isOpen };
}
