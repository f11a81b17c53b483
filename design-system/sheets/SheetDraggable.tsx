import { SheetCore, type SheetCoreProps } from './core/SheetCore';

export interface SheetDraggableProps extends Omit<SheetCoreProps, 'hasScrim' | 'onScrimPress' | 'scrimFromIndex'> {
  /** The handle lies over the content and takes no room of its own. */
  absoluteHeader?: boolean;
  /** The resting height that a press on the backdrop brings the sheet back to; up to there the backdrop stays away. */
  backdropSnapToIndex?: number;
  onBackdropPress?: () => void;
  /** Without it there is a backdrop when it has something to do. */
  noBackdrop?: boolean;
}

/** A sheet that shares the screen with what lies behind it and is drawn up over it. */
export function SheetDraggable({
  absoluteHeader = false,
  backdropSnapToIndex,
  onBackdropPress,
  noBackdrop = backdropSnapToIndex === undefined && onBackdropPress === undefined,
  ...props
}: SheetDraggableProps) {
  return (
    <SheetCore
      {...props}
      isHandleAbsolute={absoluteHeader}
      isInline
      hasScrim={!noBackdrop}
      scrimFromIndex={backdropSnapToIndex}
      onScrimPress={(sheet) => {
        if (onBackdropPress) onBackdropPress();
        if (backdropSnapToIndex !== undefined) sheet.snapToIndex(backdropSnapToIndex);
        else if (!onBackdropPress) sheet.close();
      }}
    />
  );
}

/** A sheet that always shows its head above the screen's foot and opens when it is drawn up. */
export function SheetPeeking(props: SheetCoreProps) {
  return <SheetCore snapPoints={[120, '90%']} index={0} dismissible={false} {...props} isInline />;
}
