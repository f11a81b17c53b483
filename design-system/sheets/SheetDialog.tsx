import { memo, type ReactNode, useEffect, useRef } from 'react';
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

interface ContentProps {
  isClosing: boolean;
  children: ReactNode;
}

/** Stays as it is while the dialog closes: the press that closes it often clears what it was about. */
const Content = memo(
  ({ children }: ContentProps) => children,
  (_, { isClosing }) => isClosing,
);

/** A small card over the screen that asks one thing. What it shows last stays until it has gone. */
export function SheetDialog({ show, close, actionRails, children, ...props }: SheetDialogProps) {
  const ref = useRef<SheetHandle>(null);
  useEffect(() => {
    if (show) ref.current?.open();
    else ref.current?.close();
  }, [show]);

  // Once `show` is false the owner has closed it and needs no call.
  const closed = () => {
    if (show) close();
  };
  return (
    <SheetCore
      {...props}
      ref={ref}
      isFloating
      grabber={false}
      actionRails={actionRails && <Content isClosing={!show}>{actionRails}</Content>}
      onClosed={closed}
    >
      <Content isClosing={!show}>{children}</Content>
    </SheetCore>
  );
}
