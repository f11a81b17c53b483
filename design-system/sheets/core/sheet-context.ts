import { createContext, useContext } from 'react';
import type { PanGesture } from 'react-native-gesture-handler';
import type { SharedValue } from 'react-native-reanimated';

export interface SheetSurroundings {
  pan: PanGesture;
  scrolled: SharedValue<number>;
  isHeld: SharedValue<boolean>;
  /** False while the sheet itself still has a way up. */
  canScroll: boolean;
  /** How much of the sheet's foot is out of sight, in points. */
  hiddenFoot: number;
  close: () => void;
}

export const SheetContext = createContext<SheetSurroundings | undefined>(undefined);

/** True for what is drawn inside a bottom sheet. */
export const useInsideBottomSheet = () => useContext(SheetContext) !== undefined;
