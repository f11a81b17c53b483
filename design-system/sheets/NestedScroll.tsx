import { type ReactElement, use } from 'react';
import { GestureDetector, type PanGesture, useNativeGesture } from 'react-native-gesture-handler';
import { SheetContext } from './core/sheet-context';

interface NestedScrollProps {
  /** False while all of it is in sight: the finger then drags the sheet as it does elsewhere. */
  isNeeded?: boolean;
  children: ReactElement;
}

/**
 * Wrap what scrolls by itself inside a sheet, such as a long list of limited height or a wheel of times. The sheet would
 * take its finger otherwise. Outside sheets it changes nothing.
 */
export function NestedScroll({ isNeeded = true, children }: NestedScrollProps) {
  const sheet = use(SheetContext);
  if (!sheet) return children;
  return (
    <HoldingSheet pan={sheet.pan} isNeeded={isNeeded}>
      {children}
    </HoldingSheet>
  );
}

function HoldingSheet({ pan, isNeeded, children }: Required<NestedScrollProps> & { pan: PanGesture }) {
  const scroll = useNativeGesture({ enabled: isNeeded, block: pan });
  return <GestureDetector gesture={scroll}>{children}</GestureDetector>;
}
