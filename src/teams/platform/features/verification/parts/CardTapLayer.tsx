import { CardTapListeningView } from '@app/teams/platform/features/card-tap/CardTapListeningView';
import type { useCardTapScan } from '@app/teams/platform/features/card-tap/use-card-tap-scan';
import { AnimatedView } from '@kit/motion/AnimatedView';
import { useScreenInFront } from '@kit/sheets/core/use-screen-in-front';
import { IOSOverlayWrapper } from '@kit/sheets/overlay/ZelkPortal';
import { useCloseRequest } from '@platform/close-request/use-close-request';
import { holdFocus } from '@platform/focus';
import { type ComponentRef, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  scan: Pick<ReturnType<typeof useCardTapScan>, 'status' | 'cancelScan'>;
}

/** Covers the app while a card is read. A native modal would hide the messages about that card on Android. */
export const CardTapLayer = ({ scan }: Props) => (
  <IOSOverlayWrapper>
    <Cover scan={scan} />
  </IOSOverlayWrapper>
);

function Cover({ scan: { status, cancelScan } }: Props) {
  const dialog = useRef<ComponentRef<typeof View>>(null);
  const isInFront = useScreenInFront();
  useCloseRequest(true, cancelScan);
  useEffect(() => {
    // It would cover the screen that a notification has just opened. A card that was read is checked to the end.
    if (!isInFront && status === 'listening') cancelScan();
  }, [isInFront, status]);
  useEffect(() => (dialog.current ? holdFocus(dialog.current, dialog.current) : undefined), []);
  return (
    <AnimatedView style={StyleSheet.absoluteFill}>
      <View
        ref={dialog}
        role="dialog"
        aria-modal
        aria-label="Tap your Zelk card"
        accessibilityViewIsModal
        onAccessibilityEscape={cancelScan}
        tabIndex={-1}
        style={styles.dialog}
      >
        <CardTapListeningView onCancel={cancelScan} verifying={status === 'verifying'} />
      </View>
    </AnimatedView>
  );
}

const styles = StyleSheet.create({ dialog: { flex: 1, outlineWidth: 0 } });
