import { type ReactNode, use, useEffect, useId, useState, useSyncExternalStore } from 'react';
import { Modal, useWindowDimensions } from 'react-native';
import { useSheetOverlay } from '../../sheets/overlay/SheetOverlayHost';
import { ModalHeightContext } from '../../surfaces/insets/screen-presentation';
import type { MenuFrame } from './menu-frame';

export function useMenuFrame(): MenuFrame {
  const window = useWindowDimensions();
  const sheet = useSheetOverlay();
  const modalHeight = use(ModalHeightContext) ?? window.height;
  if (!sheet) return { width: window.width, height: window.height, top: window.height - modalHeight };
  return { ...sheet.bounds, host: sheet.hostRef.current };
}

interface MenuLayerProps {
  onClose: () => void;
  children: ReactNode;
}

/** A phone draws sheets above its modal layer, so a menu that opens in a sheet is drawn by the sheet. */
export function MenuLayer({ onClose, children }: MenuLayerProps) {
  const isInSheet = useSheetOverlay() !== undefined;
  if (isInSheet) return <SheetMenuLayer onClose={onClose}>{children}</SheetMenuLayer>;
  return (
    <Modal transparent visible animationType="none" onRequestClose={onClose}>
      {children}
    </Modal>
  );
}

function createRelay() {
  let content: ReactNode;
  const readers = new Set<() => void>();
  return {
    read: () => content,
    write(next: ReactNode) {
      content = next;
      for (const read of readers) read();
    },
    subscribe(reader: () => void) {
      readers.add(reader);
      return () => readers.delete(reader);
    },
  };
}

function Relayed({ relay }: { relay: ReturnType<typeof createRelay> }) {
  return useSyncExternalStore(relay.subscribe, relay.read);
}

/** The sheet is given one lasting node, so that a redraw of the menu doesn't redraw the sheet. */
function SheetMenuLayer({ onClose, children }: MenuLayerProps) {
  const key = useId();
  const [relay] = useState(createRelay);
  const sheet = useSheetOverlay();
  const [openedAt] = useState(sheet?.closeSignal);
  const setOverlay = sheet?.setOverlay;

  useEffect(() => relay.write(children), [relay, children]);
  useEffect(() => {
    setOverlay?.(key, <Relayed relay={relay} />);
    return () => setOverlay?.(key);
    // The sheet's function does the same whichever of its redraws it comes from.
  }, [key, relay]);
  useEffect(() => {
    if (sheet?.closeSignal !== openedAt) onClose();
  }, [sheet?.closeSignal, openedAt, onClose]);
  return null;
}
