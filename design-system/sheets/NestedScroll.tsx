import { type ReactElement, use } from 'react';
import { GestureDetector, type PanGesture, useNativeGesture } from 'react-native-gesture-handler';
import { SheetContext } from './core/sheet-context';

/**
 * Wrap what scrolls by itself inside a sheet, such as a long list of limited height or a wheel of times. The sheet would
 * take its finger otherwise. Outside sheets it changes nothing.
 */
export function NestedScroll({ children }: { children: ReactElement }) {
  const sheet = use(SheetContext);
  return sheet ? <HoldingSheet pan={sheet.pan}>{children}</HoldingSheet> : children;
}

function HoldingSheet({ pan, children }: { pan: PanGesture; children: ReactElement }) {
  const scroll = useNativeGesture({ block: pan });
  return <GestureDetector gesture={scroll}>{children}</GestureDetector>;
}
