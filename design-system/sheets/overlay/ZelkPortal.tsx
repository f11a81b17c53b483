import { appKeys } from '@platform/key-value/keys';
import { useZelkBoolean } from '@platform/key-value/zelk-storage';
import { Portal } from '@platform/portal';
import { windowOverlay as WindowOverlay } from '@platform/window-overlay';
import { useIsSystemViewOpen } from '@platform/window-overlay/system-views';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useScreenInFront } from '../core/use-screen-in-front';

interface ZelkPortalProps {
  /** True on every phone but iPhones, whose own window overlay lies above native screens too. */
  usePortal?: boolean;
  children?: ReactNode;
}

/** Draws its children above the screen that holds them. */
export function ZelkPortal({ usePortal = !WindowOverlay, children }: ZelkPortalProps) {
  const [isOverlayOff] = useZelkBoolean(appKeys.DISABLE_FULL_WINDOW_OVERLAY);
  if (usePortal || isOverlayOff || !WindowOverlay) {
    return (
      <Portal>
        <View pointerEvents="box-none" style={styles.fill}>
          {children}
        </View>
      </Portal>
    );
  }
  return <Overlay isModal={false}>{children}</Overlay>;
}

interface OverlayProps {
  /** Keeps a screen reader from everything beneath. */
  isModal?: boolean;
  children?: ReactNode;
}

/** Above every native screen of an iPhone, but out of the way of what the system shows. */
function Overlay({ isModal = false, children }: OverlayProps) {
  const isCovered = useIsSystemViewOpen();
  if (!WindowOverlay) return null;
  return (
    <WindowOverlay unstable_accessibilityContainerViewIsModal={isModal && !isCovered}>
      <GestureHandlerRootView
        pointerEvents={isCovered ? 'none' : 'box-none'}
        style={[styles.fill, isCovered && styles.unseen]}
      >
        {children}
      </GestureHandlerRootView>
    </WindowOverlay>
  );
}

/** The window overlay of iPhones, or the portal where there is none. */
export function IOSOverlayWrapper({ isModal = true, children }: OverlayProps) {
  // It stays when its screen is covered by another, and must not keep a screen reader from that one.
  const holdsReader = useScreenInFront() && isModal;
  const [isOverlayOff] = useZelkBoolean(appKeys.DISABLE_FULL_WINDOW_OVERLAY);
  if (!WindowOverlay || isOverlayOff) return <Portal isModal={holdsReader}>{children}</Portal>;
  return <Overlay isModal={holdsReader}>{children}</Overlay>;
}

const InPlace = ({ children }: OverlayProps) => children;

/** What a sheet's tree is wrapped in: a layer above the screens, or nothing. */
export function getSheetWrapper(isAboveScreens: boolean) {
  if (!isAboveScreens) return InPlace;
  return WindowOverlay ? IOSOverlayWrapper : Portal;
}

const styles = StyleSheet.create({ fill: { flex: 1 }, unseen: { opacity: 0 } });
