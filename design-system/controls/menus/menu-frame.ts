import type { HostInstance } from 'react-native';

/** The area that a menu may take: the window, or the sheet that it opens in. */
export interface MenuFrame {
  width: number;
  height: number;
  /** How far below the window's top the place lies from which anchors are measured. */
  top?: number;
  host?: HostInstance | null;
}

export interface AnchorBox {
  x: number;
  y: number;
  width: number;
  height: number;
}

export function measureAnchor(anchor: HostInstance, frame: MenuFrame, use: (box: AnchorBox) => void) {
  anchor.measureInWindow((x, y, width, height) => {
    if (!frame.host) {
      use({ x, y: y + (frame.top ?? 0), width, height });
      return;
    }
    frame.host.measureInWindow((hostX, hostY) => use({ x: x - hostX, y: y - hostY, width, height }));
  });
}
