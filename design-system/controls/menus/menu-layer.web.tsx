import type { ReactNode } from 'react';
import { Modal, useWindowDimensions } from 'react-native';
import type { MenuFrame } from './menu-frame';

export function useMenuFrame(): MenuFrame {
  const { width, height } = useWindowDimensions();
  return { width, height };
}

/** The browser's layer lies above everything, sheets included. */
export function MenuLayer({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  return (
    <Modal transparent visible animationType="none" onRequestClose={onClose}>
      {children}
    </Modal>
  );
}
