import { useEffect, useRef } from 'react';
import { SheetCore } from './core/SheetCore';
import type { SheetHandle, SheetProps } from './core/types';

export interface SheetDialogProps
  extends Pick<
    SheetProps,
    | 'toolbar'
    | 'actionRails'
    | 'enableScroll'
    | 'chromeOverlayFrost'
    | 'chromeOverlayVariant'
    | 'contentContainerStyle'
    | 'usePortal'
    | 'children'
  > {
  show: boolean;
  /** Called when the member dismisses the dialog. */
  close: () => void;
  accessibilityLabel?: string;
  testID?: string;
}

/** A small card over the screen that asks one thing. */
export function SheetDialog({ show, close, ...props }: SheetDialogProps) {
  const ref = useRef<SheetHandle>(null);
  useEffect(() => {
    if (show) ref.current?.open();
    else ref.current?.close();
  }, [show]);

  // Once `show` is false the owner has closed it and needs no call.
  const closed = () => {
    if (show) close();
  };
  return <SheetCore {...props} ref={ref} isFloating grabber={false} onClosed={closed} />;
}
