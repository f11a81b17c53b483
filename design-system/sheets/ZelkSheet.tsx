import { SheetCore, type SheetCoreProps } from './core/SheetCore';

export interface ZelkSheetProps extends SheetCoreProps {
  /** "Draggable" shows the bar at the top edge; every sheet can be dragged. */
  variant?: 'Draggable' | (string & {});
}

/** A bottom sheet above the screens, opened through the controller of `useZelkSheet`. */
export function ZelkSheet({ variant, grabber = variant === 'Draggable', ...props }: ZelkSheetProps) {
  return <SheetCore {...props} grabber={grabber} />;
}

export function ZelkSheetDraggable(props: ZelkSheetProps) {
  return <ZelkSheet variant="Draggable" grabber {...props} />;
}

/** The same sheet under the names of its other controller, `useNativeSheet`. */
export const NativeSheet = ZelkSheet;
export const NativeSheetDraggable = ZelkSheetDraggable;
