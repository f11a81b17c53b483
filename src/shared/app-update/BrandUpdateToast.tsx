import { isBelowVersion } from '@core/features/app-config/rules';
import { getAppVersion } from '@core/services/config/platform-facts';
import { goToAppStore } from '@core/services/links/app-store';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { ToastView } from '@kit/toasts/ToastView';
import { Label } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BrandUpdateConfig } from './rules';

/** Stays over its screen until it is closed, and shows again on the next visit or for a newer minimum. */
export function BrandUpdateToast({ screenName, config }: { screenName: string; config: BrandUpdateConfig }) {
  const { top } = useZelkSafeInsets();
  const [closedVersion, setClosedVersion] = useState<string>();
  const { minAppVersion, updateMessage } = config;
  if (closedVersion === minAppVersion || !isBelowVersion(getAppVersion, minAppVersion)) return null;

  return (
    <View style={[styles.overlay, { top: top + HEADER_CLEARANCE }]} testID={`brand-update-${screenName}`}>
      <ToastView
        type="warning"
        title={updateMessage}
        rightElement={<Label.Sm>Update</Label.Sm>}
        onPress={() => void goToAppStore()}
        showClose
        onClose={() => setClosedVersion(minAppVersion)}
      />
    </View>
  );
}

/** Leaves the screen's back button free. */
const HEADER_CLEARANCE = 64;

const styles = StyleSheet.create({
  overlay: { position: 'absolute', left: 16, right: 16 },
});
