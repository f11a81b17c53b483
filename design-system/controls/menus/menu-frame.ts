import type { HostInstance } from 'react-native';

/** The area that a menu may take: the window, or the sheet that it opens in. */
export interface MenuFrame {
  width: number;
  height: number;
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
      use({ x, y, width, height });
      return;
    }
    frame.host.measureInWindow((hostX, hostY) => use({ x: x - hostX, y: y - hostY, width, height }));
  });
}
