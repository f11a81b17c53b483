import { createContext, type ReactNode, useContext, useState } from 'react';
import { makeMutable, type SharedValue } from './bar-motion';

export interface SheetControl {
  /** Closes whatever covers the neighborhood sheet and brings that sheet back. */
  openNeighborhoodSheet(): void;
  /** For the Nearby tab, which owns the sheet. Returns what stops listening. */
  onOpenNeighborhoodSheet(listener: () => void): () => void;
  /** Values of the UI thread: any home tab's list writes them, the tab bar follows them. */
  tabBarScrollY: SharedValue<number>;
  tabBarScrollMaxY: SharedValue<number>;
  tabBarScrollEnded: SharedValue<number>;
}

const SheetControlContext = createContext<SheetControl | undefined>(undefined);

function createSheetControl(): SheetControl {
  const listeners = new Set<() => void>();
  return {
    openNeighborhoodSheet() {
      for (const listener of listeners) listener();
    },
    onOpenNeighborhoodSheet(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    tabBarScrollY: makeMutable(0),
    tabBarScrollMaxY: makeMutable(Number.POSITIVE_INFINITY),
    tabBarScrollEnded: makeMutable(0),
  };
}

export function SheetControlProvider({ children }: { children: ReactNode }) {
  const [control] = useState(createSheetControl);
  return <SheetControlContext value={control}>{children}</SheetControlContext>;
}

export const useOptionalSheetControl = () => useContext(SheetControlContext);

export function useSheetControl(): SheetControl {
  const control = useContext(SheetControlContext);
  if (!control) throw new Error('useSheetControl must be used within SheetControlProvider');
  return control;
}
