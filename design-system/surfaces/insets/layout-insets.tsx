import { createContext, type ReactNode, useContext } from 'react';
import { useZelkSafeInsets } from './safe-insets';

export interface LayoutInsets {
  /** From the window's top edge to below the home tabs' floating toolbar. */
  headerInset: number;
  /** What home-tab content keeps free above the tab bar's foot. */
  bottomInset: number;
}

/** Height of the home tabs' floating toolbar. */
export const DYNAMIC_TOOLBAR_HEIGHT = 56;
/** The tab bar with the room around it. */
export const BOTTOM_TAB_CONTENT_INSET = 96;

export const LayoutInsetsContext = createContext<LayoutInsets | undefined>(undefined);

export function LayoutInsetsProvider({ children }: { children?: ReactNode }) {
  const { top } = useZelkSafeInsets();
  const insets = { headerInset: top + DYNAMIC_TOOLBAR_HEIGHT, bottomInset: BOTTOM_TAB_CONTENT_INSET };
  return <LayoutInsetsContext value={insets}>{children}</LayoutInsetsContext>;
}

export const useOptionalLayoutInsets = () => useContext(LayoutInsetsContext);

export function useLayoutInsets(): LayoutInsets {
  const insets = useOptionalLayoutInsets();
  if (!insets) throw new Error('useLayoutInsets must be used within LayoutInsetsProvider');
  return insets;
}
