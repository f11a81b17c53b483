import { createContext, type ReactNode, useContext, useState } from 'react';
import { makeMutable, type SharedValue } from './bar-motion';

/** Values of the UI thread: any home tab's list writes them, the tab bar follows them. */
export interface SheetControl {
  tabBarScrollY: SharedValue<number>;
  tabBarScrollMaxY: SharedValue<number>;
  tabBarScrollEnded: SharedValue<number>;
}

const SheetControlContext = createContext<SheetControl | undefined>(undefined);

export function SheetControlProvider({ children }: { children: ReactNode }) {
  const [control] = useState<SheetControl>(() => ({
    tabBarScrollY: makeMutable(0),
    tabBarScrollMaxY: makeMutable(Number.POSITIVE_INFINITY),
    tabBarScrollEnded: makeMutable(0),
  }));
  return <SheetControlContext value={control}>{children}</SheetControlContext>;
}

export const useOptionalSheetControl = () => useContext(SheetControlContext);

export function useSheetControl(): SheetControl {
  const control = useContext(SheetControlContext);
  if (!control) throw new Error('useSheetControl must be used within SheetControlProvider');
  return control;
}
