/*
 * Lays the update message over its children while the store reports a mandatory update. The
 * children stay mounted at the same place in the tree in both states, so React keeps their state;
 * only the cover comes and goes.
 */
import { useBlockingUpdate } from '@core/features/app-config/selectors';
import { keepOut } from '@platform/focus';
import { type ComponentRef, type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { UpgradeGateContent } from './UpgradeGateContent';

/** Covers a screen while an update that it needs is downloaded. What lies beneath keeps what the member has typed. */
export function ScreenUpdateGate({ children }: { children: ReactNode }) {
  const isCovered = useBlockingUpdate() === 'mandatoryUpdate';
  const content = useRef<ComponentRef<typeof View>>(null);
  // What keepOut returns becomes the effect's cleanup, so the content is released when the cover
  // goes or the gate unmounts.
  useEffect(() => (isCovered && content.current ? keepOut(content.current) : undefined), [isCovered]);
  return (
    <>
      <View
        ref={content}
        style={styles.screen}
        pointerEvents={isCovered ? 'none' : 'auto'}
        aria-hidden={isCovered || undefined}
        importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
      >
        {children}
      </View>
      {isCovered && (
        <View style={StyleSheet.absoluteFill}>
          <UpgradeGateContent blocking />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
