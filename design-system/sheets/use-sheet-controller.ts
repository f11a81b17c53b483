import { type RefObject, useRef, useState } from 'react';
import type { SheetHandle } from './core/types';

export interface SheetController {
  ref: RefObject<SheetHandle | null>;
  open: () => void;
  close: () => void;
}

/** Opens and closes a sheet from code. Before the sheet has mounted both do nothing. */
export function useZelkSheet(): SheetController {
  const ref = useRef<SheetHandle>(null);
  const [controller] = useState<SheetController>(() => ({
    ref,
    open: () => ref.current?.present?.(),
    close: () => ref.current?.close(),
  }));
  return controller;
}

export const useNativeSheet = useZelkSheet;
