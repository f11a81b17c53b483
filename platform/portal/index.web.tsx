import { createContext, useContext, useState } from 'react';
import { createPortal } from 'react-dom';
import { StyleSheet, View } from 'react-native';
import type { PortalBackgroundProps, PortalHostProps, PortalProps } from './types';

const HostContext = createContext<HTMLElement | null>(null);

/** Draws what portals beneath it send, above its children. */
export function PortalHost({ children }: PortalHostProps) {
  const [layer, setLayer] = useState<HTMLElement | null>(null);
  return (
    <HostContext value={layer}>
      {children}
      <View
        ref={(view) => setLayer(view as unknown as HTMLElement | null)}
        pointerEvents="box-none"
        style={StyleSheet.absoluteFill}
      />
    </HostContext>
  );
}

/** A layer that holds the focus keeps it, and screen readers, from everything else; see ../focus. */
export const PortalBackground = ({ children }: PortalBackgroundProps) => children;

/** Without a host above it, what it holds is drawn over the whole page. */
export function Portal({ children }: PortalProps) {
  const layer = useContext(HostContext);
  if (layer) return createPortal(children, layer);
  return createPortal(
    <View pointerEvents="box-none" style={styles.page}>
      {children}
    </View>,
    document.body,
  );
}

const styles = StyleSheet.create({
  page: { position: 'fixed' as 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
});
