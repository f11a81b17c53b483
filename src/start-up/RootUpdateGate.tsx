import { UpgradeGateContent } from '@app/teams/platform/features/updates/UpgradeGateContent';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { holdFocus } from '@platform/focus';
import { TopLayer } from '@platform/top-layer';
import { type ComponentRef, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

/** Covers the whole app, sheets and modals too: this version may not be used any more, by touch or otherwise. */
export function RootUpdateGate({ blocking }: { blocking: boolean }) {
  const { backgroundPrimary } = useZelkTheme();
  const cover = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => (cover.current ? holdFocus(cover.current, cover.current) : undefined), []);
  return (
    <TopLayer isModal>
      <View
        ref={cover}
        tabIndex={-1}
        accessibilityViewIsModal
        style={[styles.cover, { backgroundColor: backgroundPrimary }]}
      >
        <UpgradeGateContent blocking={blocking} />
      </View>
    </TopLayer>
  );
}

const styles = StyleSheet.create({ cover: { ...StyleSheet.absoluteFill, outlineWidth: 0 } });
